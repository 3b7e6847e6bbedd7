#pragma once

namespace ItemType {
constexpr int Consumable = 3;
constexpr int Currency = 4;
constexpr int Key = 7;
constexpr int Fragment = 8;
constexpr int LockedBox = 9;
}  // namespace ItemType

/// What an item does. The same number means something else for each item type.
namespace ItemSubType {
// Consumables
constexpr int Heals = 1;
constexpr int GivesStamina = 2;
constexpr int GivesEnergy = 3;
constexpr int Revives = 4;
// Fragments. Fragments of cards (HeroCard and MasterCard) are displayed with the card's picture.
constexpr int HeroCard = 1;
constexpr int Master = 2;
constexpr int MasterCard = 3;
}  // namespace ItemSubType
