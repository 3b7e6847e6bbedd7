#pragma once

#include "sample/server/world/Clock.h"

#include <string>

namespace practice {

enum class MissionStatus { Accepted = 1, Finished, Failed };

struct Mission {
    std::string guid;
    int id = 0;
    MissionStatus status = MissionStatus::Accepted;
    int wanted = 1;
    int reached = 0;
    std::string toldStories;  ///< ids, each with a comma behind it
    Clock::time_point accepted = Clock::now();
    bool isRead = false;
};

}  // namespace practice
