/*
 * Shows a coin picture with the player's balance beside it, either on a given panel or on a new
 * one with its own background. The amount is kept current through `follow`, which reads the
 * balance in each frame.
 */
#include "Component/MoneyPanel.h"

#include "Component/Follow.h"

const char* coinFrameOf(Money money) {
    switch (money) {
        case Money::Gold:
            return "ico_g.png";
        case Money::UnionDollers:
            return "ico_lmb.png";
    }
    return "";
}

void showMoney(const Layout& panel, Money money, const MoneyLook& look) {
    auto* coin = panel.picture(coinFrameOf(money), {look.coinAt, 0.5f}, {0, 0.5f});
    // Must come before the label, whose maximum width is measured from the scaled coin's right
    // edge.
    coin->setScale(look.coinScale);
    // The label starts empty, and `follow` fills it at once. With the coin ending at 0.3 and
    // `amountEnd` at 0.9, the amount may take 0.6 of the panel's width before it shrinks.
    follow(panel.text("", {look.amountEnd, 0.5f},
                      {.font = look.font,
                       .size = look.size,
                       .color = engine::kWhite,
                       .width = look.amountEnd - panel.on(coin, {1, 0}).x,
                       .anchor = {1, 0.5f}}),
           [money] { return RZ::getBalance(money); });
}

void addMoneyPanel(const Layout& page, Money money, engine::Point at, engine::Point anchor) {
    showMoney(Layout(page.picture("coin_panel.png", at, anchor)), money, {.coinScale = 0.6f, .size = 18});
}
