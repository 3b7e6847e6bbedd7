#pragma once

// What the game knows by its number in more than one place: rows of the tables, functions of buttons, and the words of
// the server and of the screens for a kind.

namespace Item {
constexpr int Beer = 30013201;  ///< restores stamina
constexpr int KnightOrder = 30013501;
constexpr int Coins = 30014401;
constexpr int TrainingPill = 30016001;
constexpr int AllianceCoins = 30017001;
/// `colour` goes from 0 to 4.
constexpr int gem(int colour) {
    return 30011101 + 100 * colour;
}
}  // namespace Item

namespace Card {
constexpr int FirstHero = 12010001;
constexpr int Unknown = 12010100;  ///< holds the place of one that nobody knows yet
}  // namespace Card

namespace Zone {
constexpr int Arena = 21013001;
}  // namespace Zone

namespace Function {
constexpr int Home = 70010001;
constexpr int FighterSwap = 70011005;
constexpr int Recruits = 70013001;
constexpr int Shop = 70013002;
constexpr int Forge = 70014000;
constexpr int Rivals = 70015004;
constexpr int Warehouse = 70015102;
}  // namespace Function

/// What an item is for.
namespace ItemType {
constexpr int Consumable = 3;
constexpr int Currency = 4;
constexpr int Key = 7;
constexpr int Fragment = 8;
constexpr int LockedBox = 9;
}  // namespace ItemType

/// What an item of a type is good for.
namespace ItemSubType {
// To be used.
constexpr int Heals = 1;
constexpr int GivesStamina = 2;
constexpr int GivesEnergy = 3;
constexpr int Revives = 4;
// Fragments. Those of cards have the card's picture.
constexpr int HeroCard = 1;
constexpr int Master = 2;
constexpr int MasterCard = 3;
}  // namespace ItemSubType

/// Missions that teach the player something on more than one screen.
namespace MissionId {
constexpr int Evolving = 60010008;
constexpr int Reserves = 60010010;
constexpr int Healing = 60060001;
constexpr int Skills = 60060013;
constexpr int Gems = 60060014;
}  // namespace MissionId

/// What a reward, a ware or an attachment is.
namespace ThingKind {
constexpr int Card = 1;
constexpr int Item = 2;
}  // namespace ThingKind

/// The numbers that the server keeps true one by one; times are in seconds left.
namespace Counter {
constexpr int LootingTime = 12;
constexpr int PatrolingTime = 13;
constexpr int WorldBossTime = 14;
constexpr int MainSceneType = 21;
}  // namespace Counter

/// What a popup closes with.
namespace Closing {
constexpr int Cancelled = 1;
constexpr int Confirmed = 10;
}  // namespace Closing
