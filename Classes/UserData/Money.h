#pragma once

#include <optional>

/// The currencies: gold, and union dollars, which the player buys with real money.
enum class Money { Gold, UnionDollers };

namespace RZ {

/// The currency with this number in the server's messages and in the tables; `std::nullopt` for an unknown number.
std::optional<Money> findMoney(int number);

/// How much of the currency the player has.
int getBalance(Money money);

}  // namespace RZ
