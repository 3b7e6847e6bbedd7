#pragma once

#include "UserData/RZCardUserData.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/actions/Actions.h"

/// Shows new cards coming out of a portal, one after the other. Then opens a popup in which the player can look at
/// them, and closes after that.
class RZPortalLayer : public RZBaseLayer {
public:
    explicit RZPortalLayer(RZ::Records<RZCardUserData> cards) : cards_(std::move(cards)) {}
    bool init() override;
    void build() override;

private:
    void addPortal();
    void showNext();
    engine::FiniteAction* springOut() const;
    void showAll();

    RZ::Records<RZCardUserData> cards_;
    std::size_t next_ = 0;
};
