/*
 * Walks through the pages of teams, collection, recruiting and reveal in each of the test windows
 * and saves a picture of each stage. It checks little by itself: the count of cards, and at the
 * end that the log mentions no missing pictures or unreadable files. The pages share the game's
 * data, so the formation set for one picture still holds for the later ones.
 */
#include "Component/effects/RZElementCache.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Recruiting.h"
#include "UserData/Teams.h"
#include "Views/cards/Openers.h"
#include "tests/support/PlayerTest.h"
#include "tests/support/Windows.h"

namespace {

/// Saves pictures of the pages of teams and recruits, to be looked at.
class TeamShots : public PlayerTest, public testing::WithParamInterface<engine::Size> {
protected:
    TeamShots() : PlayerTest(GetParam()) {
        // Clears the cached effects, because they keep the size of the window in which they first played.
        RZElementCache::sharedInstance()->clear();
    }
};

TEST_P(TeamShots, EachTeamPageOpensForItsScreenshot) {
    open(LoadingTeamData::create());
    shoot("team");
    // There is no release, so the picture shows the card in the player's hand.
    play("press \"hero_paladin.png\"\nmove \"hero_pyromancer.png\"");
    shoot("team-dragged");
    RZ::teams().getQueue(1)->formationID = 14010001;
    open(LoadingTeamData::create());
    shoot("team-of-three");
    open(LoadingFriendData::create());
    shoot("collection");
    EXPECT_TRUE(shows("16/70")) << "the shown count of cards is wrong; maybe it includes masters";
    open(LoadingRecruitData::create());
    shoot("recruit");

    LoadingLayer::showLayer(LoadingRecruitCardData::create(RZ::recruiting().drawoffDatas[1], {}));
    settle();
    shoot("pool");
    open(LoadingRecruitData::create());
    RZ::Records<RZCardUserData> cards = RZ::player().cardUserDatas;
    cards.resize(5);
    LoadingLayer::showLayer(LoadingRecruitCardData::create(cards));
    settle();
    shoot("cards-of-others");

    open(LoadingRecruitData::create());
    LoadingLayer::pushLayer(LoadingPortalData::create({RZCardUserData::createFromRow(12011076)}), true);
    settle();
    // Each number counts frames since the previous picture, so the pictures are taken after 70,
    // 130, 192 and 242 frames.
    for (const auto& [frames, moment] : {std::pair(70, "spring"), {60, "wait"}, {62, "turn"}, {50, "name"}}) {
        run(frames);
        shoot(std::string("reveal-") + moment);
    }
    // The text after the check is built only if it fails, so the search in it does find its words.
    EXPECT_FALSE(log.mention("No sprite frame")) << log.text().substr(log.text().find("No sprite frame"), 90);
    EXPECT_FALSE(log.mention("Can't read"));
}

INSTANTIATE_TEST_SUITE_P(Windows, TeamShots, testWindows());

}  // namespace
