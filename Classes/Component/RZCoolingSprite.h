#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/drawing/ProgressTimer.h"

#include <functional>
#include <string>

/// A menu item that needs a rest after each click: until then it is masked, and a sweep of its own picture shows how
/// long that takes.
/// No screen uses it yet: `createButton` makes the game's buttons, and `closeWhileAsked` gives them their rests.
class RZCoolingSprite : public engine::MenuItemSprite {
public:
    static RZCoolingSprite* create(float cdTime, const std::string& normalFrame, const std::string& clickFrame,
                                   std::function<void(RZCoolingSprite*)> onClick);

    /// In seconds, from the next click on.
    void setCDTime(float seconds) { cdTime_ = seconds; }
    float getCDTime() const { return cdTime_; }

private:
    void startCooling();
    void endCooling();

    float cdTime_ = 1;
    engine::Ref<engine::Sprite> mask_;
    engine::Ref<engine::ProgressTimer> sweep_;
};
