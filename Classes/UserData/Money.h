#pragma once

#include <optional>

/// What the player pays with.
enum class Money { Gold, UnionDollers };

namespace RZ {

/// By the number that the server and the tables give it; nothing for a number that the game doesn't know.
std::optional<Money> findMoney(int number);

/// How much of it the player has.
int getBalance(Money money);

}  // namespace RZ
