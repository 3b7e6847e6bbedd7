#pragma once

#include <functional>

/// The experience that a card needs for the next level. 0 at the end of the table, and for growth classes other than 1
/// to 4.
int getUpgradeExp(int level, int growthClass);
/// The total experience that a card has collected when it reaches the level.
int getUpgradeExpTotal(int level, int growthClass);
/// The experience that a skill needs for the next level. Growth classes are 1 to 5.
int getSkillUpgradeExp(int level, int growthClass);

/// How many levels a card or skill gains if it has `exp` in its current level and gets `addedExp`. Stops at
/// `highestLevel`, and at the end of the table.
int levelsGained(int level, int highestLevel, int exp, int addedExp, const std::function<int(int level)>& expNeededAt);
