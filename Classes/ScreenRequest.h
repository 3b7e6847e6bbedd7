#pragma once

#include "Protocol/FightScriptResponse.h"
#include "engine/base/Object.h"

#include <functional>

/// A battle of the past, as the data of the screen that plays it again.
class FightReplay : public engine::Object {
public:
    static engine::Ref<FightReplay> create(RZ::FightScriptResponse script) {
        auto replay = engine::Ref<FightReplay>::adopt(new FightReplay);
        replay->script = std::move(script);
        return replay;
    }

    RZ::FightScriptResponse script;
};

/// A screen that opens by itself, because of what the server has said.
struct ScreenRequest {
    enum class Screen { Confirmation, Replay, Story, Warning, RewardAnimation, Item, Card };
    enum class Way {
        Now,
        Scene,       // in place of the scene, which comes back afterwards
        Popup,       // when no other popup is open
        LatePopup,   // after all that wait, and only once something else has opened
        OnMap,       // on the adventure map, when no other screen is open there
        AfterStage,  // on the map, once the stage is cleared
    };

    Screen screen = Screen::Confirmation;
    engine::Ref<engine::Object> data;
    int type = 0;  // which of its kinds
    // How it opens while the player is on the adventure map, and while he is anywhere else.
    Way onMap = Way::OnMap;
    Way elsewhere = Way::Popup;
};

/// The player is on an adventure map, where a fight would interrupt what opens.
bool isOnAdventureMap();

void requestScreen(const ScreenRequest& request);

/// What opens them; an empty function restores what always does.
void setScreenOpener(std::function<void(const ScreenRequest& request, ScreenRequest::Way way)> opener);
