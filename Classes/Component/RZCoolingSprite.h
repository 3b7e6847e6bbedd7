#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/drawing/ProgressTimer.h"

#include <functional>
#include <string>

/// A menu item that is disabled for a while after each click. During this time it is dark, and its bright picture
/// gradually appears again. No screen uses it yet: the game's buttons (`createButton`) are disabled by
/// `disableWhileAsked` instead.
class RZCoolingSprite : public engine::MenuItemSprite {
public:
    static RZCoolingSprite* create(float cdTime, const std::string& normalFrame, const std::string& clickFrame,
                                   std::function<void(RZCoolingSprite*)> onClick);

    /// How many seconds the button stays disabled after a click. A running pause keeps its length.
    void setCDTime(float seconds) { cdTime_ = seconds; }
    float getCDTime() const { return cdTime_; }

private:
    void startCooling();
    void endCooling();

    float cdTime_ = 1;
    engine::Ref<engine::Sprite> mask_;
    engine::Ref<engine::ProgressTimer> sweep_;
};
