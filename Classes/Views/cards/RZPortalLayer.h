#pragma once

#include "UserData/RZCardUserData.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/actions/Actions.h"

/// New cards come through the portal, one after the other. Then the player can leaf through them; when he has, this
/// closes, too.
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
