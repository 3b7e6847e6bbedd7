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
    int tip = 0;  ///< the text's number, when it has one
    std::string text;
    Ware ware;  ///< the report of a fight carries nothing, and tells the winner's combat power as the count
    bool isRead = false;
    std::optional<Clock::time_point> end = {};  ///< it goes then, with its gift
    std::optional<Rival> avenger;  ///< won a fight and may be called out for it; then this is its report
};

}  // namespace practice
