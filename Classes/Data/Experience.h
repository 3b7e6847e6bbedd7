#pragma once

#include <functional>

/// What a card of a growth class needs to leave a level; 0 past the table's end and for another class than 1 to 4.
int getUpgradeExp(int level, int growthClass);
/// What it has gathered in all when it reaches the level.
int getUpgradeExpTotal(int level, int growthClass);
/// What a skill of a growth class, 1 to 5, needs to leave a level.
int getSkillUpgradeExp(int level, int growthClass);

/// How many levels something rises that has `exp` in its level and gains `addedExp`. Stops at the highest level, and
/// where the table says nothing more.
int levelsGained(int level, int highestLevel, int exp, int addedExp, const std::function<int(int level)>& needAt);
