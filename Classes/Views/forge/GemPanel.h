#pragma once

#include "Component/cards/RZGemSprite.h"
#include "Views/forge/ForgeChoice.h"
#include "engine/input/Presses.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <vector>

/// A slot for each colour of gems: how many the player has, and how many are set in the main card.
class GemPanel : public engine::Node, public engine::TouchDelegate {
public:
    static GemPanel* create(engine::Size size, std::function<void(int colour)> onChosen);
    bool init(engine::Size size, std::function<void(int colour)> onChosen);

    /// Shows the main card's gems and those that are about to be set. Hidden without a main card.
    void show(const ForgeChoice& choice);

    engine::TouchDelegate* touchDelegate() override { return this; }
    bool coversPoint(engine::Point location) override { return colourAt(location) >= 0; }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;

private:
    /// The colour of the slot at this point that can be tapped, or -1.
    int colourAt(engine::Point location) const;
    void showPressed();

    std::vector<engine::Ref<RZGemSprite>> slots_;
    std::function<void(int colour)> onChosen_;
    engine::Presses<int> pressed_;
};
