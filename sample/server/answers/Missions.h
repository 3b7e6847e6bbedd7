#pragma once

#include "sample/server/answers/Session.h"

namespace practice {

/// The deeds that missions wait for, with their ids in MissionInfo.
enum class Deed {
    ClearStage = 1,
    WinFight,
    ReachLevel,
    TeachSkill = 5,
    Evolve,
    Feed,
    SetGem,
    UseItem,
    Catch,
    OpenChest,
    BringIn = 12,
    LookAtMap,
    FillTeam,
    Buy,
    Patrol,
    FightInArena,
    Reincarnate,
    Recruit = 42
};

/// Gives the player a mission, and tells the game.
void begin(Session& to, int mission);

/// To be called when the player has done something. Missions that wait for this deed make progress, and pay their
/// awards at the end. `what` is the stage that he has cleared, the item that he has used, or the place to which he has
/// called a reserve.
void noteDeed(Session& to, Deed deed, int times = 1, int what = 0);
/// Updates the missions that want the player to have something, such as a level or a full team. Called after each
/// answer.
void noteBelongings(Session& to);
/// Starts all of the player's daily missions again.
void renewDailyMissions(World& world, Player& player);
/// Tells a player who is in the game that yesterday's missions have ended.
void tellOfFailedMissions(Session& to);
/// Notes that the player has seen a story to its end, so that it isn't told again.
void noteStory(Session& to, int story);

}  // namespace practice
