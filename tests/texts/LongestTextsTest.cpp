/*
 * Opens the game's screens with very long names, messages and table texts, and checks that no text
 * leaves the window, crosses another or runs into a picture. The fixture lengthens the tables
 * first, then starts the game and changes the practice server's world. Each test then brings up
 * one screen after the other and hands it to expectReadable, which looks at the frontmost screen
 * only. Steps within a test build on each other, since a page, the server's clock or the cards'
 * health stay as an earlier step left them.
 */
#include "Component/RZConfirmSprite.h"
#include "UserData/Bag.h"
#include "UserData/Mail.h"
#include "UserData/RZInviteAwardUserData.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Reward.h"
#include "Views/arena/Openers.h"
#include "Views/awards/Openers.h"
#include "Views/battle/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/shop/Openers.h"
#include "Views/start/Openers.h"
#include "Views/start/ServerList.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "sample/server/answers/Session.h"
#include "tests/support/PlayerTest.h"
#include "tests/support/Windows.h"
#include "tests/texts/LongTables.h"
#include "tests/texts/Readable.h"

namespace {

// The game allows names of at most 24 bytes.
const std::string kWide(24, 'W'), kChinese = "不灭的灯匠大师傅";
constexpr auto kNews =
    "守门人托我带句话：灯油够用，人不够用。今晚要是还有谁醒着，请来东门替我站一会儿，带上热汤和一双干的靴子，别带酒。"
    "天亮以前我就回来换你的班。";

/// Opens screens with the longest names that there can be, and with long messages.
class LongestTexts : public PlayerTest, public testing::WithParamInterface<engine::Size> {
protected:
    // The argument is evaluated before the base class is constructed, so the tables are already
    // long when PlayerTest starts. The body runs after that and can use the server.
    LongestTexts() : PlayerTest(withLongTables(GetParam())) {
        RZ::player().name = kWide;
        server().act("player", [](practice::Session& to) {
            bool isWide = false;
            // Alternates between the widest Latin name and a Chinese one of the same 24 bytes (8
            // characters of 3 bytes each in UTF-8). The flag is shared by all calls below: the
            // player gets kWide, the first rival kChinese, the second kWide again.
            const auto rename = [&](std::string& name) { name = (isWide = !isWide) ? kWide : kChinese; };
            practice::Player& player = to.player();
            rename(player.name);
            for (practice::Rival& rival : to.world.rivals) rename(rival.name);
            for (practice::Rival& rival : player.season.ranking) rename(rival.name);
            for (practice::Letter& letter : player.letters) {
                if (!letter.winner) continue;
                letter.winner->name = kWide;
                letter.end = practice::Clock::now() + std::chrono::hours(80);
            }
            // Comes after the renaming, as does the former boss visit below, which is made from
            // the rivals and the player with their new names.
            player.letters.insert(player.letters.begin(), {.guid = "long", .text = kNews});
            to.world.boss = {};
            to.world.lastBoss = practice::formerVisit(to.world.rivals, player);
        });
    }

    /// Doubles the texts of the tables before the game reads them. Returns the window, so that it can be called in the
    /// initializer list.
    static engine::Size withLongTables(engine::Size window) {
        // A static's initializer runs once per process, although each test and window constructs a
        // new fixture. A second run would fail: doubleTexts replaces the world's `data` with a
        // real folder, and std::filesystem::remove throws for a folder that isn't empty.
        [[maybe_unused]] static const bool isDone = (doubleTexts(world()), true);
        return window;
    }
    // Leaves no old page in the scene. Otherwise findUnreadable could descend into that page, or
    // report its texts as crossing those of the view that the caller adds.
    void showEmptyScene() {
        engine::Director::shared().replaceScene(engine::Scene::create());
        run(5);
        engine::SpriteFrameCache::shared().addSpriteFramesWithFile("iphone/ui/ui-common.plist");
        engine::SpriteFrameCache::shared().addSpriteFramesWithFile("iphone/ui/ui-start.plist");
    }
    /// Checks that all texts can be read. Saves a picture for people to look at.
    void expectReadable(const std::string& name) {
        shoot("longest-" + name);
        // A failed check prints the list of problems, one on each line, and lets the test go on to
        // its next screens.
        EXPECT_EQ(findUnreadable(), "") << name;
    }
};

TEST_P(LongestTexts, CanBeReadInDialogs) {
    const auto order = RZItemUserData::create();
    order->initWithIDC(30013501);
    for (const auto kind : {kWarningPlain, kWarningNoEnergy, kWarningCostWithBalance, kWarningCost,
                            kWarningUseKnightCard, kWarningBuyKnightCard, kWarningRewardItem, kWarningNoUnionDoller}) {
        // One set of data serves all kinds of dialogs. Only the message and the price depend on
        // the kind.
        openAlone(LoadingWaringData::create({.kind = kind,
                                             .title = "放弃所有还没有打完的战斗",
                                             .message = kind == kWarningRewardItem ? "123" : kNews,
                                             .question = order->getDescription(),
                                             .data = order,
                                             // With a price of 0, this kind of dialog shows the question instead of the
                                             // price.
                                             .payCoin = kind == kWarningCost ? 0 : 12500,
                                             .payType = Money::UnionDollers}));
        expectReadable("dialog-" + std::to_string(kind));
    }
    const auto invitation = RZInviteAwardUserData::create();
    invitation->encorageItemData =
        readRewards("2,30014401,3000;2,30013601,1;2,30013101,3;2,30013201,1;2,30017001,50;2,30012201,2");
    openAlone(LoadingWaringData::create({.kind = kWarningInviteAward, .data = invitation}));
    expectReadable("dialog-invitation");
    showEmptyScene();
    RZConfirmSprite::show(kNews);
    run(5);
    expectReadable("news");
}

TEST_P(LongestTexts, CanBeReadAtHome) {
    goHome();
    expectReadable("hub");
    open(LoadingMissionData::create());
    expectReadable("missions");
    open(LoadingSettingData::create());
    expectReadable("settings");
    RZ::mail().noticeItems.clear();
    open(LoadingNoticeData::create());
    expectReadable("mail");
    tap("巡逻");
    run(20);
    expectReadable("mail-fights");
    open(LoadingSelRoleData::create());
    expectReadable("choice");

    RZ::RZServiceListData wide, chinese;
    wide.isEnable = chinese.isEnable = 1;
    wide.sid = "1";
    // Server names can be longer than a player's: this one has 24 bytes, the next one 33 (11
    // characters of 3 bytes each).
    wide.serviceName = kWide;
    chinese.serviceName = "第十二服：灯下的旧城墙";
    showEmptyScene();
    engine::Director::shared().getRunningScene()->addChild(ServerList::create({wide, chinese}, {wide}, {}));
    run(5);
    expectReadable("servers");
}

TEST_P(LongestTexts, CanBeReadInLists) {
    // Pairs a picture's name with the function that makes the page's data, which is called just
    // before the page opens. Another page fits in here only if its `create` takes no arguments and
    // returns exactly LoadingData*, since pointers to functions with different return types don't
    // convert.
    const std::pair<const char*, LoadingData* (*)()> lists[] = {
        {"shop", LoadingShopData::create},       {"things", LoadingItemData::create},
        {"storage", LoadingStorageData::create}, {"events", LoadingActivityShowData::create},
        {"runs", LoadingAwardData::create},      {"vip", LoadingVipShowData::create},
        {"help", LoadingHelpData::create}};
    for (const auto& [name, create] : lists) {
        open(create());
        expectReadable(name);
    }
    // The loop has ended on the help page, so the shop must be opened again before its tab can be
    // tapped.
    open(LoadingShopData::create());
    play("tap \"黑市\"\nuntil \"剩余\"\nwait 1");
    expectReadable("black-market");
}

TEST_P(LongestTexts, CanBeReadInTheArena) {
    open(LoadingRankListData::create());
    expectReadable("ranking");
    play("tap \"奖励\"\nuntil \"所需积分\"\nwait 1");
    expectReadable("rewards");
    // Each drag covers 53% of the window (from 25% to 78%). The one after the loop goes back by
    // only 2%.
    for (int i = 0; i < 3; ++i) play("drag 50% 25% 50% 78% 0.2\nwait 1");
    play("drag 50% 50% 50% 48% 0.5\nwait 1");  // scrolls a little, so that the heading doesn't cover half a row
    expectReadable("awards");
    open(LoadingPatrolData::create());
    expectReadable("patrol");
    openAlone(LoadingWorldBossFightResultData::create(kWorldBossRanking));
    expectReadable("boss-ranking");
    open(LoadingActivityShowData::create());
    open(LoadingWorldBossData::create());
    expectReadable("boss-waits");
    server().runCommand("clock 1230");
    run(60);
    // Opens the page anew after the change of the clock, since the one in the picture above was
    // opened before it.
    open(LoadingWorldBossData::create());
    tap("参战");
    EXPECT_TRUE(comes("离开"));
    run(60);
    expectReadable("boss");
}

TEST_P(LongestTexts, CanBeReadOnCardsAndBoxes) {
    openAlone(
        LoadingOpenBoxData::create(readRewards("2,30014401,3000;2,30013601,1;2,30013101,3;1,12011010,1;"
                                               "2,30013201,1;2,30017001,50;2,30012201,2")));
    run(100);
    expectReadable("box");
    // Called twice below, so that the two places hold separate objects, although both have the
    // same id.
    const auto createFighter = [] {
        const auto fighter = RZFightUnitData::create();
        fighter->initWithIDC(12011017);
        return fighter;
    };
    // Nothing marks one of them as the reserve.
    openAlone(LoadingFightPlaceData::create(createFighter(), createFighter(), {}));
    expectReadable("fighters");
    const auto& cards = RZ::player().cardUserDatas;
    const auto united = std::ranges::find_if(cards, [](const auto& card) { return !card->cardUniteds.empty(); });
    // Must end the test on failure, because `*united` below would dereference the end iterator.
    ASSERT_NE(united, cards.end());
    openAlone(LoadingCardData::create(*united, kCardViewOwn));
    expectReadable("card");
    // Gives the cards full, half, a third and a quarter of their health in turn: with an HP of
    // 1200 that is 1200, 600, 400, 300, then 1200 again.
    for (std::size_t i = 0; i < cards.size(); ++i) cards[i]->currentHP = cards[i]->HP / (i % 4 + 1);
    openAlone(LoadingUseItemData::create(RZ::bag().getItemUserDataById(30013101)));
    expectReadable("patients");
}

// Runs the five tests above once for each window: 5 runs with the phone's size alone, 15 when
// ALL_WINDOWS is set.
INSTANTIATE_TEST_SUITE_P(Windows, LongestTexts, testWindows());

}  // namespace
