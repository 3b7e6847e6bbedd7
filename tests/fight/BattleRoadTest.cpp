/*
 * Plays whole battles between the practice server and the client, from the announcement until the
 * player is back on the page below. The server starts a battle from its own side, and the battle's
 * page then runs by itself or is steered by taps. Each test first waits for the battle and only
 * then for its end, and finally asks the server whether it has complaints.
 */
#include "Protocol/ReadyToFightResponse.h"
#include "Views/battle/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "sample/server/answers/Fights.h"
#include "tests/fight/Battles.h"
#include "tests/support/PracticeTest.h"

namespace {

/// A player in the game, to whom the server sends battles.
class BattleRoad : public PracticeTest, public RZ::RZMessageDelegate {
protected:
    // Expects rather than asserts, since a fatal assertion returns and can't be used in a
    // constructor.
    BattleRoad() {
        openStartScreen();
        EXPECT_TRUE(enters());
    }
    // The delegate list must not keep a pointer to a destroyed fixture. This also runs after the
    // replay test, which never registers.
    ~BattleRoad() override { RZ::unregistDelegate(this); }

    /// Opens each battle that the server announces, as the game's pages do.
    bool isProcesssMsgCode(int) override { return true; }
    void process(RZ::RZServerResponse* response) override {
        // Every message code is accepted, so other responses arrive here too and are passed over.
        const auto* ready = dynamic_cast<RZ::ReadyToFightResponse*>(response);
        if (!ready) return;
        LoadingLayer::pushScene(LoadingFightData::create(*ready));
    }

    /// Plays on until `isSo` returns true. This is quick, since nothing is drawn.
    bool plays(const std::function<bool()>& isSo) {
        engine::Director::shared().setPresenter({});
        return comes(isSo);
    }
    static bool isInBattle() { return battlePage() != nullptr; }
    // The scene count matters as well: the battle's scene must have been popped, leaving just the
    // one below.
    static bool isBack() { return !isInBattle() && engine::Director::shared().sceneCount() == 1; }
};

TEST_F(BattleRoad, AReplayPlaysToItsEnd) {
    server().act("player", [](practice::Session& to) { practice::replay(to, 22010102); });
    // isBack is already true before the battle opens, so waiting for it alone would end at once.
    ASSERT_TRUE(plays(isInBattle));
    EXPECT_TRUE(plays(isBack));
    EXPECT_TRUE(server().complaints().empty());
}

TEST_F(BattleRoad, ACaughtEnemyBecomesThePlayersCard) {
    std::size_t before = 0;
    server().with("player", [&](practice::Player& player) { before = player.cards.size(); });
    // Registers before the battle is announced, or the announcement would be missed.
    RZ::registDelegate(this);
    server().act("player", [](practice::Session& to) {
        practice::Battle battle = practice::meetMonsters(to.world, to.player(), 22010102);
        // Team 2 is left with 1 health, so any hit defeats a fighter, and the player's side keeps
        // its own values.
        for (practice::Fighter& each : battle.fighters) each.card.hp = each.team == 2 ? 1 : each.card.hp;
        practice::announce(to, battle);
    });
    ASSERT_TRUE(plays(isInBattle));
    constexpr auto kThrowNet = "tap \"使用\" 1";  // a net never fails
    bool hasThrown = false;
    EXPECT_TRUE(plays([&] {
        // Runs again and again while the battle plays. The exchange is reached only when the offer
        // is visible, and it lets the net be thrown a single time.
        if (shows("招揽") && !std::exchange(hasThrown, true)) host::play(stage, kThrowNet);
        if (shows("离开") && !shows("招揽")) tap("离开");
        return isBack();
    }));
    EXPECT_TRUE(server().complaints().empty());
    server().with("player", [&](practice::Player& player) {
        // The offer may not come in every battle. The cards must grow exactly if a net was thrown.
        EXPECT_EQ(player.cards.size() > before, hasThrown);
        EXPECT_FALSE(player.battle);
    });
}

}  // namespace
