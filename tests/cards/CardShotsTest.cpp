/*
 * Walks through the popups of cards and items in one long test, and saves a picture of each state
 * for several window sizes. It compares nothing; the pictures are for people to look at. The steps
 * build on each other: a popup is closed before the next one opens, and the training goes on from
 * where the last tap left it.
 */
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Views/cards/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/Openers.h"
#include "tests/cards/LoggedInTest.h"

namespace {

/// What the popups of cards and items look like, for whoever changes them.
class CardShots : public LoggedInTest, public testing::WithParamInterface<engine::Size> {
protected:
    CardShots() : LoggedInTest(GetParam()) {}
    /// Opens a popup over the page, and takes a picture of it.
    void show(LoadingData* opener, const std::string& picture) {
        LoadingLayer::showLayer(opener);
        settle();
        shoot("cards-" + picture);
    }
    /// Presses something, and takes a picture of what has come of it.
    void press(const std::string& what, const std::string& picture = "") {
        play("tap " + what + "\nwait 1");
        settle();
        if (!picture.empty()) shoot("cards-" + picture);
    }
    void close() {
        // Takes the scene's last child for the popup, so nothing may have been added after it. The
        // cast is to a reference and throws if that child is no RZBaseLayer.
        const auto popup = engine::Director::shared().getRunningScene()->getChildren().back();
        dynamic_cast<RZBaseLayer&>(*popup).doLeave(1);
        run(60);
    }
    static engine::Ref<RZCardUserData> cardOf(int id) { return RZ::findByIDC(RZ::player().cardUserDatas, id); }
};

TEST_P(CardShots, Show) {
    show(LoadingCardData::create(cardOf(12011003), kCardViewOwn), "own");
    press("\"训练\"", "training");
    // The caption is the same as before, but this tap is on the panel and starts the training.
    press("\"训练\"", "trained");
    press("\"保留\"", "kept");
    close();
    show(LoadingCardData::create(RZCardUserData::createFromRow(12011076)), "info");
    press("\"确定\"");
    show(LoadingCardData::create(cardOf(12011017), kCardViewCompact), "compact");
    press("\"确定\"");
    show(LoadingCardData::create({cardOf(12011017), cardOf(12011021), cardOf(12012002)}), "list");
    press("\"确定\"");
    show(LoadingCardData::create(cardOf(12011017)->getCfgdata()), "kind");
    close();
    show(LoadingRetinueLayerData::create(RZ::player().getMainCard()), "servants");
    // The caption depends on whether the place is already open, which differs between players.
    press(shows("开启席位") ? "\"开启席位\"" : "\"提升席位\"", "servants-open");
    close();
    const auto item = RZItemUserData::create();
    item->initWithIDC(30018001);
    show(LoadingItemInfoData::create(item), "fragment");
    press("\"确定\"");
    // The counts are set only now, so that the picture before this one shows the item without
    // them.
    item->firstCount = 3;
    item->changedCount = 12;
    show(LoadingItemInfoData::create(item, kItemInfoItem), "gained");
    press("\"确定\"");
    show(LoadingItemInfoData::create({item, item}), "scene");
    press("\"确定\"");
    open(LoadingImageData::create());
    shoot("cards-gallery");
}
// These sizes have the aspect ratios 2:3, 3:4 and 9:16.
INSTANTIATE_TEST_SUITE_P(Windows, CardShots,
                         testing::Values(engine::Size{640, 960}, engine::Size{768, 1024}, engine::Size{1080, 1920}));

}  // namespace
