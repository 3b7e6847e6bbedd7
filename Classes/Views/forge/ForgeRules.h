#pragma once

#include "UserData/RZCardUserData.h"

#include <array>
#include <vector>

// What the forge asks and promises before the player agrees. The server decides; so that both come to the same numbers,
// these are counted as it counts: in single precision, and fractions are dropped at the same steps.

using CardsView = std::vector<const RZCardUserData*>;

/// What masters teach a card's skill.
int getSkillExp(const RZCardUserData& pupil, const CardsView& masters);
int getSkillPrice(const RZCardUserData& pupil, const CardsView& masters);

/// What others leave to a card.
int getEatenExp(const RZCardUserData& eater, const CardsView& eaten);
/// It costs more for each level that the card would then stand above the role.
int getEatPrice(const RZCardUserData& eater, const CardsView& eaten, int roleLevel);

int getEvolvePrice(const RZCardUserData& card);
/// Life, strength, defence, intelligence, agility and combat power that a card gains when it evolves with another. One
/// of the two may be missing yet.
std::array<int, 6> getEvolveGain(const RZCardUserData* card, const RZCardUserData* material);
/// The same line's card with a star more; null when there is none.
const RZCardPropInfoData* getNextRankCard(const RZCardPropInfoData& row);
/// The first five of these values, as a kind of card has them at a level.
std::array<int, 5> getBaseValues(const RZCardPropInfoData& row, int level);

/// What the player gets for the cards.
int getSellPrice(const CardsView& cards);
int getReincarnatePrice(const CardsView& cards);
