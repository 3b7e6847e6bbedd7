#include "Component/MoneyPanel.h"

#include "Component/Follow.h"
#include "UserData/RZRoleUserData.h"

void showMoney(const Layout& panel, Money money, const MoneyLook& look) {
    const bool isGold = money == Money::Gold;
    auto* coin = panel.picture(isGold ? "ico_g.png" : "ico_lmb.png", {look.coinAt, 0.5f}, {0, 0.5f});
    coin->setScale(look.coinScale);
    follow(panel.text("", {look.amountEnd, 0.5f},
                      {.font = look.font,
                       .size = look.size,
                       .color = engine::kWhite,
                       .width = look.amountEnd - panel.on(coin, {1, 0}).x,
                       .anchor = {1, 0.5f}}),
           [isGold] { return isGold ? RZ::player().coin : RZ::player().unionDoller; });
}

void addMoneyPanel(const Layout& page, Money money, engine::Point at, engine::Point anchor) {
    showMoney(Layout(page.picture("coin_panel.png", at, anchor)), money, {.coinScale = 0.6f, .size = 18});
}
