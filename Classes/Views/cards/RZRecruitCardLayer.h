#pragma once

#include "Component/Layout.h"
#include "UserData/RZDrawoffUserData.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/controls/ScrollView.h"

/// What a pool may give, card after card, and the buttons that draw from it. What was drawn comes through the portal.
class RZRecruitCardLayer : public RZBaseLayer {
public:
    explicit RZRecruitCardLayer(engine::Ref<RZDrawoffUserData> pool) : pool_(std::move(pool)) {}
    bool init() override;
    void build() override;

private:
    void addCards(const Layout& panel);
    void showNext();
    void addStock(const Layout& panel) const;
    void addButtons(const Layout& panel);
    void draw(int count);

    engine::Ref<RZDrawoffUserData> pool_;
    engine::Ref<engine::ScrollView> cards_;
    float cardWidth_ = 0;
};
