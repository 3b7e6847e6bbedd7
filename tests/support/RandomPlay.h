#pragma once

#include "Views/start/ServerList.h"
#include "engine/controls/Control.h"
#include "host/driver/SceneTree.h"
#include "sample/server/answers/Records.h"
#include "tests/support/Fuzz.h"
#include "tests/support/Nodes.h"
#include "tests/support/PracticeTest.h"

/// Adds the middle of each button that can be pressed to `places`.
inline void findButtons(const engine::Node& node, std::vector<engine::Point>& places) {
    for (const auto& child : node.getChildren()) {
        if (!child->isVisible()) continue;
        const auto* button = dynamic_cast<engine::Control*>(child.get());
        if (button && button->isEnabled()) places.push_back(middleOf(*child));
        findButtons(*child, places);
    }
}

/// Where the player taps to close the popup or message that waits for him. Empty if nothing waits.
inline std::optional<engine::Point> findWayOn() {
    // The list of servers has no button. It closes when he taps beside it.
    if (findNode<ServerList>()) return engine::Point{320, 60};
    // "unknow_item_bg.png" is a card that he has to turn over: the award for logging in has no other way out.
    for (const char* way :
         {"btn_close.png", "否", "取消", "稍后", "继续", "离开", "确定", "领取", "unknow_item_bg.png"}) {
        if (const auto place = host::findTarget(way, 1)) return place;
    }
    return {};
}
/// Where he taps to ask again or to enter the game again, after an answer or the session has been lost.
inline std::optional<engine::Point> findWayBackIn() {
    for (const char* way : {"重新连接", "重试", "开始"}) {
        if (const auto place = host::findTarget(way, 1)) return place;
    }
    return {};
}

/// Taps and drags at random, while the server sends news.
class RandomPlay : public PracticeTest {
protected:
    RandomPlay() { openStartScreen(); }

    int below(int limit) { return static_cast<int>((*random)() % static_cast<unsigned>(limit)); }
    /// A random point. Two times out of three, it is the middle of a button.
    engine::Point randomPoint() {
        std::vector<engine::Point> buttons;
        findButtons(*engine::Director::shared().getRunningScene(), buttons);
        if (!buttons.empty() && below(3))
            return buttons[static_cast<std::size_t>(below(static_cast<int>(buttons.size())))];
        return {static_cast<float>(below(640)), static_cast<float>(below(960))};
    }
    void touch() {
        auto& touches = engine::Director::shared().touchDispatcher();
        const int finger = below(8) ? 0 : 1;
        engine::Point at = randomPoint();
        touches.touchBegan(finger, at);
        run(below(3));
        for (int moves = below(3) ? 0 : 1 + below(5); moves > 0; --moves) {
            at = at + engine::Point{static_cast<float>(below(201) - 100), static_cast<float>(below(201) - 100)};
            touches.touchMoved(finger, at);
            run(1);
        }
        // One time out of ten, the finger stays down, so that another one touches meanwhile.
        if (below(10)) touches.touchEnded(finger, at);
        run(below(10) ? 2 : 40);
    }

    /// Tries to close the open page or popup: taps the button that leaves a page, or the topmost button, which often
    /// closes a popup. In half of the calls, touches at random instead of that.
    void touchToLeave() {
        if (below(2)) return touch();
        std::vector<engine::Point> places;
        for (const char* way : {"btn_home.png", "btn_return.png"}) {
            if (const auto place = host::findTarget(way)) places.push_back(*place);
        }
        if (below(2)) findButtons(*engine::Director::shared().getRunningScene(), places);
        if (places.empty()) return run(3);
        auto& touches = engine::Director::shared().touchDispatcher();
        touches.touchBegan(0, places.back());
        run(1);
        touches.touchEnded(0, places.back());
        run(2);
    }

    /// Plays on until `isSo` returns true, as `comes` does. Meanwhile, the player closes whatever waits for him.
    bool goesOnUntil(const std::function<bool()>& isSo) {
        return comes([&] {
            if (isSo()) return true;
            if (shows("与服务器的连接断开了")) {
                ADD_FAILURE() << "Nothing has cut the connection.";
                return true;
            }
            auto place = findWayBackIn();
            // Nothing gets lost while the server works. If the player closed the message, the test would miss that.
            if (place && !hasServerFailed) return false;
            if (!place) place = findWayOn();
            if (!place) return false;
            // `touch` may have left a finger on the screen. While it holds a list, the list stays open.
            for (const int finger : {0, 1}) {
                engine::Director::shared().touchDispatcher().touchCancelled(finger, *place);
            }
            tap(*place);
            // `tap` waits until the game takes a tap at this place. Without this pause, it could then press something
            // that has appeared there meanwhile.
            run(60);
            return false;
        });
    }
    /// Opens a page, and plays on until `isThere`. If the player has lost his session, he enters the game before that.
    bool opens(LoadingData* (*page)(), const std::function<bool()>& isThere) {
        if (!goesOnUntil([] { return LoadingLayer::getMainScene() != nullptr; })) return false;
        LoadingLayer::replaceScene(page());
        return goesOnUntil(isThere);
    }

    void sendNews() {
        using namespace practice;
        const Stack soup{.guid = "soup" + std::to_string(below(3)), .id = 30013101, .count = below(5)};
        const Mission mission{.guid = "m",
                              .id = below(2) ? 60010012 : 60060001,
                              .status = below(2) ? MissionStatus::Accepted : MissionStatus::Finished};
        const Awards awards{{{Kind::Card, 12030001}}, {{Kind::Item, 30013101, 2}}};
        const std::pair<int, practice::Fields> news[] = {
            {message::UpdateRoleProp,
             Fields().blocks16(Properties{{"level", below(50)}, {"cash", below(99999)}}, property)},
            {message::UpdateContainerItem, Fields().byte(1).block(soup, stack)},
            {message::UpdateContainerItem, Fields().byte(2).text(soup.guid)},
            {message::PurchaseItem, Fields().flag(false).block(110005, reason)},
            {message::PurchaseItem, Fields().flag(true).int32(30020004).int32(1)},
            {message::UpdateMissionData, Fields().block(mission, practice::mission).blocks8(awards, award).flag(false)},
            {message::UpdateVipLevel, Fields().int32(below(12)).int32(0)},
            {message::Bulletin, Fields().int16(2).flag(false).text("今晚八点，城门会关上一个时辰。").int16(0)},
            {message::Announce, Fields().text("告示").text("x")},
        };
        const auto& [code, fields] = news[below(std::size(news))];
        EXPECT_TRUE(server().push("player", code, fields)) << "the connection is gone";
    }

    std::mt19937* random = nullptr;
    bool hasServerFailed = false;
};
