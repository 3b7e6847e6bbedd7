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
/// The same for missions that want him to have something: a level, a team. Each answer ends with it.
void noteBelongings(Session& to);
/// Those of the day that he has had wait for their deeds again.
void renewDailyMissions(World& world, Player& player);
/// He has seen the story to its end.
void noteStory(Session& to, int story);

}  // namespace practice
