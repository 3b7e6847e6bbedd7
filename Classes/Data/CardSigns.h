#pragma once

#include <string>

// Pictures and words for the codes in a card's table row. Empty for an unknown code, but professions above 5 have the
// signs of profession 5.

/// The frame for a rarity from 1 to 5, of cards and items.
std::string getRarityPicture(int rarity);
/// The word for a growth class from 1 to 4.
std::string getGrowthTypeName(int growthClass);
/// The word and the icon for a profession (the column CardType). A supporter has the signs of profession 1, but a
/// material (profession 7) keeps its icon.
std::string getProfessionName(bool isAssist, int profession);
std::string getProfessionIcon(bool isAssist, int profession);
