#include "Component/effects/RZElementCache.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Utils/Random.h"
#include "Utils/Text.h"
#include "Views/news/NewsScreens.h"
#include "engine/files/Files.h"
#include "tests/start/PlayerTest.h"
#include "tests/support/Windows.h"

#include <set>
#include <sstream>

namespace {

/// The script of a road; its pictures get a folder of their own.
std::string road(const std::string& name) {
    std::string script =
        engine::Files::shared().read(std::filesystem::absolute("tests/roads/" + name + ".txt")).value();
    replaceAll(script, "shot ", "shot roads/" + name + "/");
    return script;
}

/// As the README says, with the first frame.
class FromTheStart : public PracticeTest, public testing::WithParamInterface<const char*> {
protected:
    ~FromTheStart() override { EXPECT_EQ(server().complaints(), std::vector<std::string>()); }

    /// Shows where a road ended that should go on.
    void TearDown() override {
        if (HasFailure()) shoot(std::string("roads/") + GetParam() + "/lost");
    }
};

TEST_P(FromTheStart, LeadsToItsEnd) {
    stage.startGame();
    const std::string name = GetParam();
    if (name != "newcomer") play(road("start"));
    if (name != "start") play(road(name));
    if (name == "fights") play(road("more_fights"));
}

INSTANTIATE_TEST_SUITE_P(Roads, FromTheStart,
                         testing::Values("start", "newcomer", "areas", "arena", "awards", "fights", "forge", "journey",
                                         "map", "outings", "pages", "shop"),
                         [](const auto& name) { return name.param; });

/// The server tells what belongs to an answer in another order, as it may.
class ToldBackwards : public PlayerTest, public testing::WithParamInterface<const char*> {
protected:
    ToldBackwards() { RZ::setNewsListener(showNews); }
    ~ToldBackwards() override { RZ::setNewsListener({}); }
    void TearDown() override {
        if (HasFailure()) shoot(std::string("roads/backwards-") + GetParam() + "/lost");
    }
};

TEST_P(ToldBackwards, LeadsToItsEnd) {
    goHome();
    server().choose(practice::kAllAnswers, practice::reversed());
    std::string script = road(GetParam());
    replaceAll(script, "shot roads/", "shot roads/backwards-");
    play(script);
}

INSTANTIATE_TEST_SUITE_P(Roads, ToldBackwards, testing::Values("cards", "fights", "forge", "journey", "pages"),
                         [](const auto& name) { return name.param; });

/// A thumb in place of the perfect finger, with a palm beside it, on a phone that draws half as many frames.
class ByHand : public PracticeTest, public testing::WithParamInterface<const char*> {
protected:
    ByHand() : PracticeTest({1080, 2400}) {}
    ~ByHand() override { EXPECT_EQ(server().complaints(), std::vector<std::string>()); }
    void TearDown() override {
        if (HasFailure()) shoot(std::string("roads/by-hand-") + GetParam() + "/lost");
    }
};

TEST_P(ByHand, LeadsToItsEnd) {
    play("hand\nframes 30");
    stage.startGame();
    std::string script = road("start") + "\n" + road(GetParam());
    replaceAll(script, "shot roads/", "shot roads/by-hand-");
    play(script);
}

INSTANTIATE_TEST_SUITE_P(Roads, ByHand, testing::Values("cards", "forge", "journey", "pages"),
                         [](const auto& name) { return name.param; });

/// Somebody with another phone.
class WithAllWindows : public PlayerTest, public testing::WithParamInterface<engine::Size> {
protected:
    WithAllWindows() : PlayerTest(GetParam()) {
        // Effects are as large as the window that they were first played in.
        RZElementCache::sharedInstance()->clear();
    }
};

TEST_P(WithAllWindows, TheCardsShow) {
    goHome();
    std::string script = road("cards");
    replaceAll(script, "roads/cards/", "roads/cards-" + std::to_string(static_cast<int>(GetParam().width)) + "/");
    play(script);
}

INSTANTIATE_TEST_SUITE_P(Windows, WithAllWindows, testWindows());

class Newcomer : public PracticeTest {
protected:
    /// Plays his first evening from the first frame up to the choice of his hero, where the game takes the second for
    /// its chance. Here all runs take the same course, as the server does. Returns the rest of the evening.
    std::string begin() {
        constexpr long kSeed = 1;
        stage.startGame();
        const std::string evening = road("evening");
        const auto chooses = evening.find("tap \"开始游戏\"");
        play(evening.substr(0, chooses));
        seedRandom(kSeed);
        return evening.substr(chooses);
    }
};

/// The server lets him begin on the road, from which he gets home once he has cleared a stage.
class OnTheRoad : public Newcomer, public testing::WithParamInterface<const char*> {
protected:
    void TearDown() override {
        if (HasFailure()) shoot(std::string("roads/evening/lost-") + GetParam());
    }
};

TEST_P(OnTheRoad, ANewcomersFirstEveningIsLikeAnyOther) {
    const std::string place = GetParam();
    ASSERT_TRUE(server().obey("newcomers " + place));
    const std::string evening = begin();
    play(evening.substr(0, evening.find("until \"确定\"")));
    play(evening.substr(evening.find(place == "map" ? "# a gift waits" : "until \"长暮平原\"")));
    EXPECT_EQ(server().complaints(), std::vector<std::string>());
}

INSTANTIATE_TEST_SUITE_P(Roads, OnTheRoad, testing::Values("map", "areas"),
                         [](const auto& name) { return name.param; });

class InAHurry : public Newcomer {
protected:
    void TearDown() override {
        if (HasFailure()) shoot("roads/newcomer-lost");
    }
    /// All that he has earned, as the game shows it.
    static std::string belongings() {
        const RZRoleUserData& player = RZ::player();
        std::ostringstream all;
        all << "level " << player.level << ", " << player.exp << " points, " << player.coin << " coins, "
            << player.unionDoller << " of the alliance, stamina " << player.act << ", energy " << player.energy;
        const RZQueueUserData& team = *RZ::teams().getDefaultQueue();
        std::multiset<std::string> cards;
        for (const auto& card : player.cardUserDatas) {
            cards.insert(formatString("\ncard %d, level %d, %d points%s", card->resIDC, card->level, card->exp,
                                      team.containOf(card.get()) ? ", in the team" : ""));
        }
        for (const std::string& card : cards) all << card;
        return all.str();
    }
};

TEST_F(InAHurry, ANewcomerMakesHisWayAndFindsAllOfItWhenHeComesBack) {
    play(begin());
    const std::string days = road("days");
    const auto leaves = days.find("logout");
    play(days.substr(0, leaves));
    // Stamina doesn't come back before he does.
    server().with(practice::World::readyAccount,
                  [](practice::Player& player) { player.staminaSince = practice::Clock::now(); });
    const std::string earned = belongings();
    play(days.substr(leaves));
    EXPECT_EQ(belongings(), earned);
    play(road("bridge"));
    EXPECT_EQ(server().complaints(), std::vector<std::string>());
}

}  // namespace
