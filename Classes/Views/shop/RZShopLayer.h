#pragma once

#include "Component/Layout.h"
#include "UserData/RZShopUserData.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/shop/MysteryShop.h"

/// The shop's page, with a tab for the permanent offers and one for the black market.
class RZShopLayer : public RZBaseScene {
public:
    bool init() override;
    void build() override;

    // --- For the black market.
    using RZBaseLayer::ask;
    using RZBaseLayer::createButton;
    using RZBaseLayer::hear;
    engine::Node* panel() const { return background_.get(); }

private:
    enum class Tab { Offers, Mystery };

    void addFoot();
    void addRechargeButton();
    void show(Tab tab);
    void showOffers();
    void fillRow(const Layout& row, RZShopUserData* offer);
    void addDescription(const Layout& cell, const std::string& description, engine::Point corner);

    MysteryShop mysteryShop_{*this};
    RZControlButton* offersTab_ = nullptr;
    RZControlButton* mysteryTab_ = nullptr;
    engine::Ref<engine::Node> content_;  ///< content of the open tab
};
