#pragma once

#include "sample/server/answers/Session.h"

namespace practice {

/// What missions wait for, by its number in MissionInfo.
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

/// He accepts a mission.
void begin(Session& to, int mission);

/// The player has done something: missions that wait for it go on, and end with their awards. `what` is the stage that
/// he has cleared, the item that he has used, or the place to which he has called a reserve.
void noteDeed(Session& to, Deed deed, int times = 1, int what = 0);
/// The same for missions that wait for so many in the player's team, however they came there.
void noteTeam(Session& to);
/// He has seen the story to its end.
void noteStory(Session& to, int story);

}  // namespace practice
