#pragma once

#include "Component/Layout.h"

enum class Money { Gold, UnionDollers };

/// How the coin and the amount stand on a panel; places are fractions of its width.
struct MoneyLook {
    float coinAt = 0.04f;
    float coinScale = 1;
    float amountEnd = 0.92f;
    const char* font = kTextFont;
    int size = 25;
};
/// How much of it the player has, on a panel that the page has put up for it.
void showMoney(const Layout& panel, Money money, const MoneyLook& look = {});

/// The same with a small panel of its own.
void addMoneyPanel(const Layout& page, Money money, engine::Point at, engine::Point anchor = {0.5f, 0.5f});
