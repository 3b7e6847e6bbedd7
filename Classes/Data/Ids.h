#pragma once

// Rows of the tables, and functions of buttons, that the game knows by their numbers in more than one place.

namespace Item {
constexpr int Beer = 30013201;  ///< restores stamina
constexpr int KnightOrder = 30013501;
constexpr int Coins = 30014401;
constexpr int TrainingPill = 30016001;
/// `colour` goes from 0 to 4.
constexpr int gem(int colour) {
    return 30011101 + 100 * colour;
}
}  // namespace Item

namespace Card {
constexpr int FirstHero = 12010001;
constexpr int Unknown = 12010100;  ///< holds the place of one that nobody knows yet
}  // namespace Card

namespace Function {
constexpr int Home = 70010001;
constexpr int Shop = 70013002;
constexpr int Forge = 70014000;
constexpr int Rivals = 70015004;
constexpr int Warehouse = 70015102;
}  // namespace Function
