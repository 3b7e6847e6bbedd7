#pragma once

#include "Component/Layout.h"
#include "UserData/Money.h"

/// The sprite frame with the currency's picture.
const char* coinFrameOf(Money money);

/// Position and size of the coin and the amount on a panel. Positions are fractions of the panel's width.
struct MoneyLook {
    float coinAt = 0.04f;
    float coinScale = 1;
    float amountEnd = 0.92f;
    const char* font = kTextFont;
    int size = 25;
};
/// Shows the player's balance on an existing panel.
void showMoney(const Layout& panel, Money money, const MoneyLook& look = {});

/// Adds a small panel to the page, which shows the player's balance.
void addMoneyPanel(const Layout& page, Money money, engine::Point at, engine::Point anchor = {0.5f, 0.5f});
