#include "UserData/RZRoleUserData.h"
#include "Views/forge/Openers.h"
#include "tests/cards/LoggedInTest.h"

namespace {

/// What each mode looks like, for whoever changes it.
class ForgeShots : public LoggedInTest, public testing::WithParamInterface<engine::Size> {
protected:
    ForgeShots() : LoggedInTest(GetParam()) {}
};

TEST_P(ForgeShots, Show) {
    for (const auto& [mode, name] : {std::pair(kCardMakeEat, "eat"),
                                     {kCardMakeSkill, "skill"},
                                     {kCardMakeEvolve, "evolve"},
                                     {kCardMakeSell, "sell"},
                                     {kCardMakeEmpower, "empower"},
                                     {kCardMakeCompound, "compound"},
                                     {kCardMakeReincarnate, "reincarnate"}}) {
        open(LoadingCardMakeData::create(mode));
        run(40);
        shoot(std::string("forge-") + name);
    }
    EXPECT_FALSE(log.mention("No sprite frame")) << log.text().substr(log.text().find("No sprite frame"), 90);
    EXPECT_FALSE(log.mention("Can't read"));
}

INSTANTIATE_TEST_SUITE_P(Windows, ForgeShots,
                         testing::Values(engine::Size{640, 960}, engine::Size{768, 1024}, engine::Size{1080, 1920}));

}  // namespace
