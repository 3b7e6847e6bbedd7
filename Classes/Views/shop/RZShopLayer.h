#pragma once

#include "Component/Layout.h"
#include "UserData/RZMysteryShopUserData.h"
#include "UserData/RZShopUserData.h"
#include "Views/framework/RZBaseScene.h"

/// The shop with its two tabs: the offers that are always there, and the mystery shop, whose few things the server
/// chooses anew from time to time. Both show what the player's state has, and follow it.
class RZShopLayer : public RZBaseScene {
public:
    bool init() override;
    void build() override;

private:
    enum class Tab { Offers, Mystery };

    void addFoot();
    void addRechargeButton();

    void show(Tab tab);

    void showOffers();
    void fillRow(const Layout& row, RZShopUserData* offer);
    void addDescription(const Layout& plate, const std::string& description);

    // --- In RZMysteryShop.cpp.
    void showMysteryShop();
    void addHours(const Layout& page);
    void fillMysteryRow(const Layout& row, const RZMysteryShopUserData& entry);
    void buyInMysteryShop(int uid);
    void changeGoods();
    void askForGoods();
    void listenToMysteryShop();

    RZControlButton* offersTab_ = nullptr;
    RZControlButton* mysteryTab_ = nullptr;
    /// Between the tabs and the bar at the bottom; in fractions of the page.
    float top_ = 0, bottom_ = 0;
    engine::Ref<engine::Node> content_;  ///< of the tab
};
