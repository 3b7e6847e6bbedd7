#pragma once

#include <string_view>

/// A factor of one of the game's formulas; 1 when the table doesn't have it.
float getFormulaParamFactor(int formula, std::string_view parameter);
