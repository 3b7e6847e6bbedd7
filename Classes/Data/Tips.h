#pragma once

#include <string>

/// A text of the game by its tip id; "???" when it has none.
std::string getLanguageText(int tipId);
