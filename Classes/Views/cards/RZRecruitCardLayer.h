#pragma once

#include "Component/Layout.h"
#include "Protocol/DrawCardRequest.h"
#include "UserData/RZDrawoffUserData.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/controls/ScrollView.h"

/// `Question::key` of the request that draws cards.
constexpr auto kDrawing = "recruits";

/// The cards that a pool can give, one at a time, and the buttons that draw from it.
class RZRecruitCardLayer : public RZBaseLayer {
public:
    using OnDraw = std::function<void(const RZ::DrawCardRequest& request)>;

    RZRecruitCardLayer(engine::Ref<RZDrawoffUserData> pool, OnDraw onDraw)
        : pool_(std::move(pool)), onDraw_(std::move(onDraw)) {}
    bool init() override;
    void build() override;

private:
    void addCards(const Layout& panel);
    bool paysWithTickets() const;
    /// Shows how many tickets the player has, and returns their icon. Null for a pool that doesn't cost tickets.
    engine::Sprite* addStock(const Layout& panel) const;
    void addButtons(const Layout& panel);
    void onDraw(int count);

    engine::Ref<RZDrawoffUserData> pool_;
    OnDraw onDraw_;
    engine::Ref<engine::ScrollView> cards_;
};
