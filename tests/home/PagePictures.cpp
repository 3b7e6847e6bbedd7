#include "Views/home/Openers.h"
#include "tests/home/PagesTest.h"

namespace {

/// Leaves pictures of all pages, for each kind of screen.
class PagePictures : public PagesTest, public testing::WithParamInterface<engine::Size> {
protected:
    PagePictures() : PagesTest(GetParam()) {}
    void shootAs(const std::string& name) { shoot(name + "-" + std::to_string(static_cast<int>(GetParam().width))); }
};

TEST_P(PagePictures, ToLookAt) {
    onServer([](practice::Player& player) {
        const std::string guid = "long " + std::to_string(GetParam().width);
        player.letters.insert(
            player.letters.begin(),
            {.guid = guid,
             .text = "守门人托我带句话：灯油够用，人不够用。今晚要是还有谁醒着，请来东门替我站一会儿，"
                     "带上热汤和一双干的靴子，别带酒。"});
    });
    open(LoadingNoticeData::create());
    shootAs("mail");
    tap("礼物");
    run(20);
    shootAs("mail-gifts");
    tap("巡逻");
    run(20);
    shootAs("mail-fights");
    open(LoadingMissionData::create());
    shootAs("missions");
    open(LoadingSettingData::create());
    shootAs("settings");
    tap("我的邀请码  DUSK00000001");
    run(20);
    shootAs("settings-invitations");
    open(LoadingHelpData::create());
    shootAs("help");
    open(LoadingTestEffectData::create());
    tap("effect1003: 起火 |10");
    run(20);
    shootAs("effects");
    open(LoadingDiscussData::create());
    shootAs("tea-house");
    openPopup(LoadingGiftCardData::create());
    shootAs("gift-code");
}

INSTANTIATE_TEST_SUITE_P(Screens, PagePictures,
                         testing::Values(engine::Size{640, 960}, engine::Size{768, 1024}, engine::Size{1080, 1920}));

}  // namespace
