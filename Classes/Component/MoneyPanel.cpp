#include "Component/MoneyPanel.h"

#include "Component/Follow.h"
#include "UserData/RZRoleUserData.h"

void addMoneyPanel(const Layout& page, Money money, engine::Point at, engine::Point anchor) {
    const bool isGold = money == Money::Gold;
    const Layout panel(page.picture("coin_panel.png", at, anchor));
    panel.picture(isGold ? "ico_g.png" : "ico_lmb.png", {0.04f, 0.5f}, {0, 0.5f})->setScale(0.7f);
    follow(panel.text("", {0.92f, 0.5f}, {.size = 25, .color = engine::kWhite, .anchor = {1, 0.5f}}),
           [isGold] { return isGold ? RZ::player().coin : RZ::player().unionDoller; });
}
