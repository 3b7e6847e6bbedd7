#pragma once

#include <string_view>

/// A factor of one of the game's formulas; 1 if it isn't in the table.
float getFormulaParamFactor(int formula, std::string_view parameter);
