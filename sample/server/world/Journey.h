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

    /// Whether the area belongs to the event's map, the towers, which are open for some hours a day.
    bool isOfEvent() const {
        constexpr int kLastOrdinary = 21010006;
        return id > kLastOrdinary;
    }
};

/// A loot or patrol, on which a team goes without the player. `steps` is its length in steps of three hours; 0 while
/// the team is at home.
struct Errand {
    int steps = 0;
    Clock::time_point end{};
};

/// The page with which the game opens; the role's data holds its number. With Map or Areas, the home page stays locked
/// until the player has cleared a stage.
enum class FirstPage { Home, Map, Areas };

/// The player's way over the map of a stage. Points of the road have the ids that the game gives them.
struct Journey {
    int stage = 0;
    int location = 0;
    int cameFrom = 0;  ///< the point from which he came
    int lostAt = 0;    ///< the point at which he has just lost a fight; 0 for none
    int goal = 0;      ///< the point to which he is walking; 0 for none
    int steps = 0;     ///< length of the walk, for which he has paid with stamina
    /// The next points after each point; empty until the game has sent the road.
    std::map<int, std::vector<int>> roads;
    std::map<int, int> waiting;  ///< rows of ZoneMapMonstersInfo that wait on the road, by point
    int story = 0;               ///< id of the story that is told at the goal; 0 for none
    std::set<int> toldStories;
    int woodenBoxes = 0;
    int goldenBoxes = 0;
};

}  // namespace practice
