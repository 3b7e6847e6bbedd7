#pragma once

#include "sample/server/world/Clock.h"

#include <map>
#include <set>
#include <vector>

namespace practice {

/// An area that the player has reached.
struct Area {
    int id = 0;
    int openStage = 1;
    bool isCleared = false;

    /// It lies on the towers, which are there for some hours a day.
    bool isOfEvent() const {
        constexpr int kLastOrdinary = 21010006;
        return id > kLastOrdinary;
    }
};

/// A team is out by itself, for a number of steps of three hours; 0 while it is at home.
struct Errand {
    int steps = 0;
    Clock::time_point end{};
};

/// The page with which the game opens, as its role's data number them. From the road, nobody can go home.
enum class FirstPage { Home, Map, Areas };

/// The player's way over the map of a stage. Points of the road have the numbers that the game gives them.
struct Journey {
    int stage = 0;
    int location = 0;
    int before = 0;                         ///< where he came from
    int lost = 0;                           ///< where he has just lost a fight
    int goal = 0;                           ///< of the walk under way
    int steps = 0;                          ///< that it takes, and has been paid for
    std::map<int, std::vector<int>> roads;  ///< where each point leads; empty until the game has told
    std::map<int, int> waiting;             ///< who or what waits where, by ZoneMapMonstersInfo
    int story = 0;                          ///< that is told at the goal
    std::set<int> toldStories;
    int woodenBoxes = 0;
    int goldenBoxes = 0;
};

}  // namespace practice
