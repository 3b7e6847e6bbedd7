#pragma once

// Ids that several files use: table rows, functions of buttons, and the server's counters. Don't include this file in
// headers, so that a new id recompiles only the files that need it.

namespace Item {
constexpr int Beer = 30013201;  ///< restores stamina
constexpr int KnightOrder = 30013501;
constexpr int Coins = 30014401;
constexpr int TrainingPill = 30016001;
constexpr int AllianceCoins = 30017001;
/// The id of the gem with this colour, from 0 to 4.
constexpr int gem(int colour) {
    return 30011101 + 100 * colour;
}
}  // namespace Item

namespace Card {
constexpr int FirstHero = 12010001;
constexpr int Unknown = 12010100;  ///< stands for a card that isn't known yet
}  // namespace Card

/// `funcID` of the two cards that the forge's lessons ask for.
namespace CardFunction {
constexpr int Hero = 70014101;
constexpr int Knight = 70014201;
}  // namespace CardFunction

namespace Zone {
constexpr int Arena = 21013001;
}  // namespace Zone

namespace Function {
constexpr int Return = 70010000;
constexpr int Home = 70010001;
constexpr int SetOut = 70010002;  ///< from the hub to the areas, or back to the stage
constexpr int Tools = 70010003;
constexpr int ChooseStage = 70010005;
constexpr int FighterSwap = 70011005;
constexpr int PickTeam = 70012003;
constexpr int ArrangeTeam = 70012004;
constexpr int Recruits = 70013001;
constexpr int Shop = 70013002;
constexpr int FirstDraw = 70013101;  ///< of a card, in the lesson about recruiting
constexpr int Forge = 70014000;
constexpr int Rivals = 70015004;
constexpr int Mail = 70015101;
constexpr int Warehouse = 70015102;
constexpr int Missions = 70016001;
}  // namespace Function

/// Missions whose lessons concern several screens.
namespace MissionId {
constexpr int Evolving = 60010008;
constexpr int Reserves = 60010010;
constexpr int Healing = 60060001;
constexpr int Skills = 60060013;
constexpr int Gems = 60060014;
}  // namespace MissionId

/// The tags of the numbers that the server updates one by one. Times are in seconds left.
namespace Counter {
constexpr int RivalsTime = 11;
constexpr int LootingTime = 12;
constexpr int PatrolingTime = 13;
constexpr int WorldBossTime = 14;
constexpr int MainSceneType = 21;
}  // namespace Counter
