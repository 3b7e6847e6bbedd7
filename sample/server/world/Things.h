#pragma once

#include "sample/server/world/Clock.h"

#include <optional>
#include <string>

namespace practice {

/// Items that the server's code needs by name. Money is an item too, and lies in the player's bag.
namespace item {
constexpr int coin = 30014401, allianceCoin = 30017001, trainingPill = 30016001;
}

enum class Kind { Card = 1, Item = 2 };

/// A card or an item, with its count: a reward, an attachment, goods.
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

/// A thing in the warehouse, where it waits until the player takes it out.
struct Stored {
    std::string guid;
    Ware ware;
    std::optional<Clock::time_point> end = {};
};

/// An article of the black market. The articles change each day, and when the player asks for new ones.
struct Bargain {
    int id = 0;
    Ware ware;
    int price = 0;  ///< in alliance coins
    int left = 1;
};

}  // namespace practice
