#pragma once

#include "Views/forge/ForgePlaces.h"
#include "engine/input/Presses.h"
#include "engine/input/TouchDispatcher.h"

#include <map>

/// Shows cards side by side. For evolving: the main card and the card that is used up for it, each on a base. For
/// selling: all chosen cards, in rows.
class StandingPlaces : public ForgePlaces, public engine::TouchDelegate {
public:
    StandingPlaces(engine::Size size, engine::Point stage, const ForgeChoice& choice, OnTapped onTapped);

    void show() override;
    void play(engine::ColorLayer* veil, RZCardUserData* result, std::function<void()> onEnd) override;

    engine::TouchDelegate* touchDelegate() override { return this; }
    bool coversPoint(engine::Point location) override { return !keyUnder(location).empty(); }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;

private:
    struct Place {
        engine::Point foot;
        float scale = 1;
        int order = 0;
    };
    void addBases();
    Place placeOf(const ForgeChoice::Thing& thing, int index) const;
    Place placeInRows(int index) const;
    std::string keyUnder(engine::Point location) const;

    const engine::Point stage_;
    const engine::Size cardSize_;
    engine::Ref<engine::Sprite> mainBase_, materialBase_;
    std::map<std::string, engine::Ref<engine::Sprite>> shown_;
    engine::Presses<std::string> touched_;
};
