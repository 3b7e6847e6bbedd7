#pragma once

#include "Component/GridList.h"
#include "Component/cards/RZCardBoxSprite.h"
#include "Component/cards/RZGemSprite.h"
#include "Data/Tips.h"
#include "UserData/RZRoleUserData.h"
#include "Views/forge/Openers.h"
#include "tests/support/Nodes.h"
#include "tests/support/PlayerTest.h"

#include <string>

/// Tests the forge with a player who has played for a while.
class ForgeTest : public PlayerTest {
protected:
    explicit ForgeTest(engine::Size window = {640, 960}) : PlayerTest(window) {}

    void enter(CardMakeTypeEnum mode) {
        open(LoadingCardMakeData::create(mode));
        foldBar();
        run(40);
    }
    /// Folds the bar with the forge's modes away by touching the page's top bar.
    void foldBar() { tapAt(host::findTarget("main_topbar.png").value()); }
    void tapAt(engine::Point place) {
        stage.press(place);
        run(2);
        stage.release();
        run(35);
    }

    /// Scrolls the first cards out of sight. Returns by how many points the list has moved.
    float scrollList() {
        const engine::Point middle = middleOf(*findNode<GridList>());
        play("drag " + place(middle) + " " + place(middle + engine::Point{0, 150}) + " 0.5\nwait 1");
        return scrolledHeight();
    }
    static float scrolledHeight() {
        const auto& list = *findNode<GridList>();
        return list.getContentOffset().y - list.minContainerOffset().y;
    }

    /// Taps the gem of this colour to add it. Colours are numbered from 0.
    void tapGem(int colour) {
        int before = colour;
        const auto isIt = [&](const RZGemSprite&) { return before-- == 0; };
        tapAt(middleOf(*findNode<RZGemSprite>(*engine::Director::shared().getRunningScene(), isIt)));
    }
    /// Taps the button that joins the first fragments of the list to a card.
    void joinFragments() {
        const auto isIt = [](const engine::Label& label) { return label.getString() == getLanguageText(501331); };
        tapAt(middleOf(*findNode<engine::Label>(*engine::Director::shared().getRunningScene(), isIt)));
    }
    /// Finds a card of this kind that is in sight and can be chosen.
    static const RZCardBoxSprite* findBox(int id) {
        const auto isIt = [id](const RZCardBoxSprite& box) {
            const bool isFree = !box.getIsEnabled() && !box.getIsSelected() && !box.getIsMain();
            return box.getDataSource()->resIDC == id && isFree && box.isShownAt(middleOf(box));
        };
        return findNode<RZCardBoxSprite>(*engine::Director::shared().getRunningScene(), isIt);
    }
    /// Taps a card of this kind that can be chosen.
    void choose(int id) {
        for (int pages = 0; !findBox(id) && pages < 5; ++pages) {
            const engine::Node& list = *findNode<GridList>();
            const auto [width, height] = list.getContentSize();
            constexpr int kSteps = 30;
            for (int i = 0; i <= kSteps; ++i) {
                const float part = 0.1f + 0.7f * static_cast<float>(i) / kSteps;
                const engine::Point finger = list.convertToWorldSpace({width / 2, height * part});
                if (i == 0) {
                    stage.press(finger);
                } else {
                    stage.moveTo(finger);
                }
                run(1);
            }
            stage.release();
            run(90);
        }
        const RZCardBoxSprite* box = findBox(id);
        ASSERT_TRUE(box) << id;
        tapAt(middleOf(*box));
    }
    void confirm() {
        tap("确定");
        run(20);
    }
    void agree() {
        EXPECT_TRUE(comes([] { return shows("是") && !LoadingLayer::getIsLoading(); }));
        run(5);
        tap("是");
        run(2);
    }

    /// Saves pictures of an animation.
    void film(const std::string& name) {
        for (int i = 0; i < 8; ++i) {
            run(24);
            shoot("forge-" + name + "-show-" + std::to_string(10 + i));
        }
    }

    static constexpr int kPaladin = 12011017, kDruid = 12011055, kPyromancer = 12011021, kVampire = 12011076,
                         kRogue = 12011109, kMaster = 12030001;
};
