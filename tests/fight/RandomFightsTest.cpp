#include "Data/RZResourceManager.h"
#include "Protocol/CapturableCardsResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/News.h"
#include "Utils/Resources.h"
#include "Views/battle/Openers.h"
#include "Views/news/NewsScreens.h"
#include "engine/base/Log.h"
#include "host/driver/SceneTree.h"
#include "host/driver/Targets.h"
#include "tests/fight/Battles.h"
#include "tests/support/Fuzz.h"
#include "tests/support/GameStage.h"

namespace {

/// Plays fights quickly: frames last a tenth of a second and aren't drawn.
class RandomFights : public testing::Test {
protected:
    RandomFights() {
        engine::setLogSink([](std::string_view) {});
        director.setPresenter({});
        // Keeps the sheets loaded, so that no battle has to load them again.
        for (const char* name : {"effect", "infoeffect", "common", "infofight", "battle", "cardform"}) {
            sheets.push_back(RZResourceManager::sharedInstance()->loadResourceData(
                getResourcePath(std::string("ui/ui-") + name + ".pvr.ccz"), kUnitSpriteSheet, ""));
        }
    }
    ~RandomFights() override {
        sheets.clear();
        engine::setLogSink({});
    }

    std::size_t below(std::size_t limit) { return (*random)() % limit; }

    practice::Battle anyBattle() {
        const std::vector<int> stages = battles.world.tables.ids("ZoneMapInfo");
        if (below(4) > 0) return practice::meetMonsters(battles.world, battles.player(), stages[below(stages.size())]);
        return practice::meetRival(battles.world, battles.player(),
                                   {"r" + std::to_string(below(100)), "Rival", 12011070, 23});
    }
    /// Receives the script as the server has sent it, or with some changed bytes, or without its end.
    std::shared_ptr<RZ::FightScriptResponse> receive(const practice::Battle& battle) {
        std::string body = practice::wholeScript(battle).frame(practice::message::FightScript).substr(2);
        if (below(2)) {
            for (std::size_t changes = below(30); changes > 0; --changes) {
                body[4 + below(body.size() - 4)] = static_cast<char>(below(3) ? below(12) : below(256));
            }
        }
        if (below(5) == 0) body.resize(4 + below(body.size() - 4));
        auto script = std::make_shared<RZ::FightScriptResponse>();
        script->readMessage(body.data(), static_cast<std::uint32_t>(body.size()));
        return script;
    }

    void step(float seconds = 0.1f) { director.mainLoop(seconds); }
    /// Taps anywhere. But from the shop, which he can open during a battle, he goes straight back: random taps would
    /// lead him further and further.
    void tap() {
        const auto back = battlePage() ? std::nullopt : host::findTarget("btn_return.png", 1);
        const engine::Point at =
            back.value_or(engine::Point{static_cast<float>(below(640)), static_cast<float>(below(960))});
        director.touchDispatcher().touchBegan(0, at);
        step();
        director.touchDispatcher().touchEnded(0, at);
    }
    static bool showsNoAnswer() {
        return host::findLabel([](const std::string& label) { return label.find("没有回音") != label.npos; })
            .has_value();
    }
    bool isAtHome() const { return director.sceneCount() == 1 && !director.isChangingScene(); }

    /// Plays until the battle has closed and the page behind it shows again.
    void playToTheEnd() {
        constexpr int kLongest = 20000;
        int steps = 0;
        while (!isAtHome() && ++steps < kLongest) below(3) ? step() : tap();
        ASSERT_LT(steps, kLongest) << "the battle stands still";
    }

    void watchReplay() {
        practice::Battle battle = anyBattle();
        practice::fight(battles.world, battle);
        const auto script = receive(battle);
        showNews(RZ::ReplayToWatch{script});
        do step();
        while (LoadingLayer::getIsLoading());
        EXPECT_EQ(battlePage() != nullptr, !script->isDamaged());
        if (battlePage()) playToTheEnd();
        // Closes the message about a damaged replay, and whatever else the taps have opened.
        director.getRunningScene()->removeAllChildren();
    }

    void fightLive() {
        practice::Battle battle = anyBattle();
        int closings = 0;
        LoadingData* opener = LoadingFightData::create(Battles::ready(battle));
        opener->closeFunc = [&](int) { ++closings; };
        LoadingLayer::pushScene(opener);
        do step();
        while (!battlePage());
        // Plays until the page has requested the fight's script.
        for (std::size_t i = 12 + below(8); i > 0; --i) step();
        practice::fight(battles.world, battle);
        const auto script = receive(battle);
        RZ::deliver(*script);
        step();
        EXPECT_EQ(showsNoAnswer(), script->isDamaged());
        RZ::CapturableCardsResponse left;
        for (const auto& each : battle.fighters) {
            if (each.team == 2 && below(3) == 0)
                (below(2) ? left.cardUIDs : left.dropCardUIDs).push_back(each.card.guid);
        }
        battlePage()->process(&left);
        playToTheEnd();
        EXPECT_EQ(closings, 1);
        director.getRunningScene()->removeAllChildren();
    }

    std::mt19937* random = nullptr;
    engine::Director& director = engine::Director::shared();
    GameStage stage;
    Battles battles;
    std::vector<RZResourceManager::Handle> sheets;
};

}  // namespace

TEST_F(RandomFights, FuzzAllFightsComeToAnEnd) {
    fuzz(6, [&](std::mt19937& dice) {
        random = &dice;
        battles.world.dice.seed(dice());
        if (below(2)) {
            watchReplay();
        } else {
            fightLive();
        }
    });
}
