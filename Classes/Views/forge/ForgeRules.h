#pragma once

#include "UserData/RZCardUserData.h"

#include <array>
#include <vector>

// The prices and gains that the forge shows before the player agrees. The server decides them. To get the same numbers,
// these functions calculate as the server does: in single precision, dropping fractions at the same steps.

using CardsView = std::vector<const RZCardUserData*>;

/// The experience that drill masters give to the skill of `pupil`, which is null until the player has chosen a pupil.
int getSkillExp(const RZCardUserData* pupil, const CardsView& masters);
int getSkillPrice(const RZCardUserData& pupil, const CardsView& masters);

/// The experience that a card gets by eating others.
int getEatenExp(const RZCardUserData& eater, const CardsView& eaten);
/// The price for eating cards. It rises with each level by which the eater would then be above the player's own level.
int getEatPrice(const RZCardUserData& eater, const CardsView& eaten, int roleLevel);

int getEvolvePrice(const RZCardUserData& card);
/// Life, strength, defence, intelligence, agility and combat power that the card gains by evolving with `material`.
/// Both are null until the player has chosen them.
std::array<int, 6> getEvolveGain(const RZCardUserData* card, const RZCardUserData* material);
/// The card of the same line with one more star, or null.
const RZCardPropInfoData* getNextRankCard(const RZCardPropInfoData& row);
/// Life, strength, defence, intelligence and agility of a kind of card at a level.
std::array<int, 5> getBaseValues(const RZCardPropInfoData& row, int level);

/// The gold that the player gets for selling the cards.
int getSellPrice(const CardsView& cards);
int getReincarnatePrice(const CardsView& cards);
