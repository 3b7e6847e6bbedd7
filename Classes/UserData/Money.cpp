/*
 * Translates the currency numbers 1 and 2 into the enum and reads the matching balance from the
 * player's role.
 */
#include "UserData/Money.h"

#include "UserData/RZRoleUserData.h"

namespace RZ {

std::optional<Money> findMoney(int number) {
    constexpr int kGold = 1, kUnionDollers = 2;
    if (number == kGold) return Money::Gold;
    if (number == kUnionDollers) return Money::UnionDollers;
    return std::nullopt;
}

int getBalance(Money money) {
    switch (money) {
        case Money::Gold:
            return player().coin;
        case Money::UnionDollers:
            return player().unionDoller;
    }
    // Reached only by a value outside the enum.
    return 0;
}

}  // namespace RZ
