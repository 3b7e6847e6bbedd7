#include "Component/effects/RZElementCache.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Utils/Random.h"
#include "Utils/Text.h"
#include "engine/files/Files.h"
#include "tests/support/PlayerTest.h"
#include "tests/support/Windows.h"

#include <set>
#include <sstream>

namespace {

/// The script of a road (README.md explains roads). Each road saves its pictures in its own folder.
std::string road(const std::string& name) {
    std::string script =
        engine::Files::shared().read(std::filesystem::absolute("tests/roads/" + name + ".txt")).value();
    replaceAll(script, "shot ", "shot roads/" + name + "/");
    return script;
}

/// Starts the game and plays a road. Most roads begin at the hub, so the road `start` is played before them.
class FromTheStart : public PracticeTest, public testing::WithParamInterface<const char*> {
protected:
    ~FromTheStart() override { EXPECT_EQ(server().complaints(), std::vector<std::string>()); }

    /// Saves a picture of the place where the road failed.
    void TearDown() override {
        if (HasFailure()) shoot(std::string("roads/") + GetParam() + "/lost");
    }
};

TEST_P(FromTheStart, AScriptedPlaythroughReachesItsEnd) {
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

/// The server gives each answer one of the forms that any server may choose. The game must understand them all.
struct Variation {
    const char* road;
    unsigned seed;
};

class WithVariedAnswers : public PlayerTest, public testing::WithParamInterface<Variation> {
protected:
    void TearDown() override {
        if (HasFailure()) shoot(std::string("roads/varied-") + GetParam().road + "/lost");
    }
};

TEST_P(WithVariedAnswers, AScriptedPlaythroughReachesItsEnd) {
    goHome();
    // The steps on the road, too, are then the same in every run.
    seedRandom(GetParam().seed);
    server().choose(practice::kAllAnswers, practice::varied(GetParam().seed));
    std::string script = road(GetParam().road);
    replaceAll(script, "shot roads/", "shot roads/varied-");
    play(script);
}

INSTANTIATE_TEST_SUITE_P(Roads, WithVariedAnswers,
                         testing::Values(Variation{"cards", 1}, Variation{"fights", 2}, Variation{"forge", 3},
                                         Variation{"journey", 4}, Variation{"pages", 5}),
                         [](const auto& each) { return each.param.road; });

/// Touches the screen as a hand does (see `hand` in README.md), on a phone that draws only 30 frames a second.
class ByHand : public PracticeTest, public testing::WithParamInterface<const char*> {
protected:
    ByHand() : PracticeTest({1080, 2400}) {}
    ~ByHand() override { EXPECT_EQ(server().complaints(), std::vector<std::string>()); }
    void TearDown() override {
        if (HasFailure()) shoot(std::string("roads/by-hand-") + GetParam() + "/lost");
    }
};

TEST_P(ByHand, AScriptedPlaythroughSucceedsWithInexactTouches) {
    play("hand\nframes 30");
    stage.startGame();
    std::string script = road("start") + "\n" + road(GetParam());
    replaceAll(script, "shot roads/", "shot roads/by-hand-");
    play(script);
}

INSTANTIATE_TEST_SUITE_P(Roads, ByHand, testing::Values("cards", "forge", "journey", "pages"),
                         [](const auto& name) { return name.param; });

/// Runs once for each window size in `testWindows`.
class WithAllWindows : public PlayerTest, public testing::WithParamInterface<engine::Size> {
protected:
    WithAllWindows() : PlayerTest(GetParam()) {
        // Cached effects have the size of the window in which they first played.
        RZElementCache::sharedInstance()->clear();
    }
};

TEST_P(WithAllWindows, AScriptedPlaythroughOfTheCardPagesReachesItsEnd) {
    goHome();
    std::string script = road("cards");
    replaceAll(script, "roads/cards/", "roads/cards-" + std::to_string(static_cast<int>(GetParam().width)) + "/");
    play(script);
}

INSTANTIATE_TEST_SUITE_P(Windows, WithAllWindows, testWindows());

class Newcomer : public PracticeTest {
protected:
    /// Plays a new player's first evening until he chooses his hero. At this point, the game seeds its random numbers
    /// with the time. This function then seeds them with a fixed number, so that every run is the same. Returns the
    /// rest of the script.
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

/// The server lets the new player begin on a map or on the areas' page. The hub opens once he has cleared a stage.
class NewcomerWithoutAHub : public Newcomer, public testing::WithParamInterface<const char*> {
protected:
    void TearDown() override {
        if (HasFailure()) shoot(std::string("roads/evening/lost-") + GetParam());
    }
};

TEST_P(NewcomerWithoutAHub, CanPlayHisFirstEvening) {
    const std::string place = GetParam();
    server().runCommand("newcomers " + place);
    const std::string evening = begin();
    play(evening.substr(0, evening.find("until \"确定\"")));
    play(evening.substr(evening.find(place == "map" ? "# a gift waits" : "until \"长暮平原\"")));
    EXPECT_EQ(server().complaints(), std::vector<std::string>());
}

INSTANTIATE_TEST_SUITE_P(Roads, NewcomerWithoutAHub, testing::Values("map", "areas"),
                         [](const auto& name) { return name.param; });

class FirstDays : public Newcomer {
protected:
    void TearDown() override {
        if (HasFailure()) shoot("roads/newcomer-lost");
    }
    /// The player's level, currencies and cards, as text.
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

TEST_F(FirstDays, ProgressIsKeptAfterALogout) {
    play(begin());
    const std::string days = road("days");
    const auto leaves = days.find("logout");
    play(days.substr(0, leaves));
    // The player's stamina must not grow between his logout and his login.
    server().with(practice::World::readyAccount,
                  [](practice::Player& player) { player.staminaSince = practice::Clock::now(); });
    const std::string earned = belongings();
    play(days.substr(leaves));
    EXPECT_EQ(belongings(), earned);
    play(road("bridge"));
    EXPECT_EQ(server().complaints(), std::vector<std::string>());
}

}  // namespace
