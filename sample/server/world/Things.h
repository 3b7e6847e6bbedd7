#pragma once

#include "sample/server/world/Clock.h"

#include <optional>
#include <string>

namespace practice {

/// Items that rules name. Money is an item as well: what a player has of it lies in the bag.
namespace item {
constexpr int coin = 30014401, allianceCoin = 30017001, trainingPill = 30016001;
}

enum class Kind { Card = 1, Item = 2 };

/// So many of a card or an item: a reward, an attachment, goods.
struct Ware {
    Kind kind = Kind::Item;
    int id = 0;
    int count = 1;
};

struct Stack {
    std::string guid;
    int id = 0;  ///< of the item
    int count = 0;
};

/// What waits in the warehouse until it is taken.
struct Stored {
    std::string guid;
    Ware ware;
    std::optional<Clock::time_point> end = {};
};

/// Goods of the black market, which change with every visit.
struct Bargain {
    int id = 0;
    Ware ware;
    int price = 0;  ///< in alliance coins
    int left = 1;
};

}  // namespace practice
