#pragma once

#include <string>

// How the codes of a card's row are shown. Empty for a code that has no sign.

/// The frame for a rarity, 1 to 5; items have it too.
std::string getRarityPicture(int rarity);
/// The word for a growth class, 1 to 4.
std::string getGrowthTypeName(int growthClass);
/// The word and the icon for a profession, which is a card's CardType; supporters have their own.
std::string getProfessionName(bool isAssist, int profession);
std::string getProfessionIcon(bool isAssist, int profession);
