/*
 * Opens one page after another with a practice player and saves a picture of each. The mail is
 * prepared on the server before its page opens, so that the pictures show a long letter as well as
 * one with a gift and a time limit. Some pages are pictured again after a tap has opened another
 * tab or panel.
 */
#include "Views/home/Openers.h"
#include "sample/server/answers/Lists.h"
#include "tests/support/PlayerTest.h"
#include "tests/support/Windows.h"

namespace {

/// Saves pictures of all pages for people to look at, for each kind of screen.
class PagePictures : public PlayerTest, public testing::WithParamInterface<engine::Size> {
protected:
    PagePictures() : PlayerTest(GetParam()) {}
};

TEST_P(PagePictures, EachPageOpensForItsScreenshot) {
    onServer([](practice::Player& player) {
        // The width makes the guids differ between windows of different widths.
        const std::string guid = "long " + std::to_string(GetParam().width);
        player.letters.insert(
            player.letters.begin(),
            {.guid = guid,
             .text = "守门人托我带句话：灯油够用，人不够用。今晚要是还有谁醒着，请来东门替我站一会儿，"
                     "带上热汤和一双干的靴子，别带酒。"});
        // Inserted at the front after the long letter, so this one comes first in the list.
        player.letters.insert(player.letters.begin(), {.guid = "short-lived " + std::to_string(GetParam().width),
                                                       .text = "灯会的奖金，过期不候。",
                                                       .ware = {practice::Kind::Item, practice::item::coin, 123456},
                                                       .end = practice::Clock::now() + std::chrono::seconds(300'000)});
    });
    open(LoadingNoticeData::create());
    shoot("mail");
    tap("礼物");
    // The new tab gets 20 frames to settle before its picture.
    run(20);
    shoot("mail-gifts");
    tap("巡逻");
    run(20);
    shoot("mail-fights");
    openAlone(LoadingAnnouncementData::create());
    shoot("announcement");
    open(LoadingMissionData::create());
    shoot("missions");
    open(LoadingSettingData::create());
    shoot("settings");
    tap("我的邀请码：DUSK00000001");
    run(20);
    shoot("settings-invitations");
    open(LoadingHelpData::create());
    shoot("help");
    open(LoadingTestEffectData::create());
    tap("effect1003: 起火 |10");
    run(20);
    shoot("effects");
    open(LoadingTestEffectData::create(true));
    shoot("skills");
    open(LoadingDiscussData::create());
    shoot("tea-house");
    // The gift code form lies over the tea house page.
    openOver(LoadingGiftCardData::create());
    shoot("gift-code");
}

INSTANTIATE_TEST_SUITE_P(Windows, PagePictures, testWindows());

}  // namespace
