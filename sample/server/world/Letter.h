#pragma once

#include "sample/server/world/Rival.h"
#include "sample/server/world/Things.h"

#include <optional>
#include <string>

namespace practice {

enum class Tab { Letters = 1, Gifts, Fights };

struct Letter {
    std::string guid;
    Tab tab = Tab::Letters;
    int tip = 0;  ///< id of the tip that is the letter's text; 0 for a letter with a `text`
    std::string text;
    Ware ware;  ///< the gift; in the report of a fight, its count is the winner's combat power
    bool isRead = false;
    std::optional<Clock::time_point> end = {};  ///< the letter and its gift disappear then
    /// The winner of a fight, whom the player may challenge. The letter is then the fight's report.
    std::optional<Rival> winner;
};

}  // namespace practice
