#pragma once

#include "Component/cards/RZGemSprite.h"
#include "UserData/RZCardUserData.h"
#include "engine/input/Presses.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <vector>

/// The gems that the player has, a slot for each colour, and how many of them are in his card.
class GemPanel : public engine::Node, public engine::TouchDelegate {
public:
    static GemPanel* create(engine::Size size, std::function<void(int colour)> chosen);
    bool init(engine::Size size, std::function<void(int colour)> chosen);

    /// With so many about to be set in all.
    void show(RZCardUserData* card, int gemCount);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;
    engine::Node* touchNode() override { return this; }

private:
    void showPressed();

    std::vector<engine::Ref<RZGemSprite>> slots_;
    std::function<void(int colour)> chosen_;
    engine::Presses<int> pressed_;
};
