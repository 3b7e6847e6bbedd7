#pragma once

#include "Component/Layout.h"
#include "Protocol/DrawCardRequest.h"
#include "UserData/RZDrawoffUserData.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/controls/ScrollView.h"

/// The key of the question that draws cards.
constexpr auto kDrawing = "recruits";

/// What a pool may give, card after card, and the buttons that draw from it.
class RZRecruitCardLayer : public RZBaseLayer {
public:
    using Draw = std::function<void(const RZ::DrawCardRequest& request)>;

    RZRecruitCardLayer(engine::Ref<RZDrawoffUserData> pool, Draw draw)
        : pool_(std::move(pool)), draw_(std::move(draw)) {}
    bool init() override;
    void build() override;

private:
    void addCards(const Layout& panel);
    bool paysWithTickets() const;
    /// The ticket's picture; null where others pay.
    engine::Sprite* addStock(const Layout& panel) const;
    void addButtons(const Layout& panel);
    void draw(int count);

    engine::Ref<RZDrawoffUserData> pool_;
    Draw draw_;
    engine::Ref<engine::ScrollView> cards_;
};
