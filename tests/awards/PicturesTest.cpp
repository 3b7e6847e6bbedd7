/*
 * Opens award screens one after another with prepared player data and saves a picture of each. The
 * suite runs once for each window size that pictureWindows() yields. The body is one long sequence
 * over shared award data: the rewards set for the card screen are used again for the full box and
 * the item list, so those steps have to stay in this order.
 */
#include "UserData/Awards.h"
#include "UserData/Recharge.h"
#include "UserData/Reward.h"
#include "Views/awards/Openers.h"
#include "tests/support/PlayerTest.h"
#include "tests/support/Windows.h"

namespace {

/// Saves pictures of all award screens for people to look at, on a phone, a tablet and a long phone.
class AwardPictures : public PlayerTest, public testing::WithParamInterface<engine::Size> {
protected:
    // GetParam() is static, so it can be called here although the WithParamInterface base is
    // constructed only after PlayerTest.
    AwardPictures() : PlayerTest(GetParam()) {}

    // The call has to name PlayerTest, because this method hides the inherited one and would
    // otherwise call itself.
    void shoot(const std::string& name) { PlayerTest::shoot("awards-" + name); }
};

TEST_P(AwardPictures, EachAwardScreenOpensForItsScreenshot) {
    openAlone(LoadingLoginAwardData::create(kLoginAwardDaily));
    shoot("logins");
    openAlone(LoadingLoginAwardData::create(kLoginAwardLevel));
    shoot("levels");
    openAlone(LoadingLoginAwardData::create(kLoginAwardOnline));
    shoot("online");

    RZ::awards().continueLoginAwardDay = 2;
    RZ::awards().canTurnCardNumber = 2;
    // Semicolons separate the entries and commas their three fields, so this text gives seven
    // rewards.
    RZ::awards().continueLoginAwardItems =
        readRewards("2,30014401,3000;2,30013601,1;2,30013101,3;1,12011010,1;2,30013201,1;2,30017001,50;2,30012201,2");
    openAlone(LoadingContinueAwardData::create());
    shoot("cards");

    openAlone(LoadingOpenBoxData::create(readRewards("2,30014401,1200;2,30013601,1")));
    shoot("box");
    openAlone(LoadingOpenBoxData::create(RZ::awards().continueLoginAwardItems));
    shoot("full_box");
    const auto offer = RZPayInfoUserData::create();
    offer->initWithIDC(1);
    offer->offer.unionDoller = 60;
    openAlone(LoadingOpenBoxData::create(offer));
    shoot("recharged");
    openAlone(LoadingRewardItemsShowData::create("邀请码有效，谢礼如下：", RZ::awards().continueLoginAwardItems));
    shoot("items");
    openAlone(LoadingClimbingData::create());
    shoot("climbing");

    // The streamer layers are shown straight through showLayer(), so an empty scene first takes
    // the place of the climbing screen.
    engine::Director::shared().replaceScene(engine::Scene::create());
    play("wait 0.1");
    // Each type has its own moment for the first picture. The mission, for example, is shot after
    // a wait of 1.2, then tapped, and shot again 0.4 later as "mission_later".
    for (const auto& [type, name, moment] :
         {std::tuple(kStreamerMission, "mission", "1.2"), std::tuple(kStreamerChest, "chest", "1.3"),
          std::tuple(kStreamerGiftBox, "gift", "1.5")}) {
        LoadingLayer::showLayer(LoadingStreamerData::create(type));
        play(std::string("wait ") + moment);
        shoot(name);
        play("tap 320 400\nwait 0.4");
        shoot(std::string(name) + "_later");
        play("wait 3");
    }

    open(LoadingAwardData::create());
    shoot("runs");
    open(LoadingActivityShowData::create());
    shoot("events");
    open(LoadingEatChickenData::create());
    shoot("meal");
    open(LoadingGollumData::create());
    shoot("greedy");
}

// Without this, GoogleTest would add a failing test when pictureWindows() yields no size at all.
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(AwardPictures);
INSTANTIATE_TEST_SUITE_P(Windows, AwardPictures, pictureWindows());

}  // namespace
