#pragma once

#include "Component/cards/RZCardBoxSprite.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Scales.h"
#include "Views/forge/Openers.h"
#include "tests/start/PlayerTest.h"

#include <string>

/// The practice player works in the forge.
class ForgeTest : public PlayerTest {
protected:
    explicit ForgeTest(engine::Size window = {640, 960}) : PlayerTest(window) {}

    void enter(CardMakeTypeEnum mode) {
        open(LoadingCardMakeData::create(mode));
        // The bar folds.
        tapAt({320, 864});
        run(40);
    }
    /// A place on the page, as it is on a phone.
    void tapAt(engine::Point place) {
        stage.press(scaled(place));
        run(2);
        stage.release();
        run(35);
    }

    // The page hangs from the middle of the window's upper edge. Places are those that a phone has.
    static float scale() { return getCurrentResource().contentSize.height / 960; }
    engine::Point scaled(engine::Point place) const {
        return {stage.size().width / 2 + (place.x - 320) * scale(), stage.size().height + (place.y - 960) * scale()};
    }
    engine::Point placeOf(const engine::Node& node) const {
        const auto [width, height] = node.getContentSize();
        const engine::Point middle = node.convertToWorldSpace({width / 2, height / 2});
        return {(middle.x - stage.size().width / 2) / scale() + 320, (middle.y - stage.size().height) / scale() + 960};
    }
    const RZCardBoxSprite* findBox(const engine::Node& node, int id) const {
        if (const auto* box = dynamic_cast<const RZCardBoxSprite*>(&node)) {
            const bool isFree = !box->getIsEnabled() && !box->getIsSelected() && !box->getIsMain();
            const bool isInSight = placeOf(*box).y > 120 && placeOf(*box).y < 390;
            return box->getDataSource()->resIDC == id && isFree && isInSight ? box : nullptr;
        }
        for (const auto& child : node.getChildren()) {
            if (const auto* found = findBox(*child, id)) return found;
        }
        return nullptr;
    }
    const RZCardBoxSprite* findBox(int id) const { return findBox(*engine::Director::shared().getRunningScene(), id); }
    /// Taps a card of this kind that can be chosen.
    void choose(int id) {
        for (int pages = 0; !findBox(id) && pages < 5; ++pages) {
            stage.press(scaled({320, 150}));
            for (int y = 150; y <= 330; y += 6) {
                stage.moveTo(scaled({320, static_cast<float>(y)}));
                run(1);
            }
            stage.release();
            run(90);
        }
        const RZCardBoxSprite* box = findBox(id);
        ASSERT_TRUE(box) << id;
        tapAt(placeOf(*box));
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

    /// A show, picture by picture.
    void film(const std::string& name) {
        for (int i = 0; i < 8; ++i) {
            run(24);
            shoot("forge-" + name + "-show-" + std::to_string(10 + i));
        }
    }

    static constexpr int kPaladin = 12011017, kDruid = 12011055, kPyromancer = 12011021, kVampire = 12011076,
                         kRogue = 12011109, kMaster = 12030001;
};
