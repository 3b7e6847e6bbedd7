#include "Component/cards/RZCardBoxSprite.h"
#include "UserData/Bag.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZSkillUserData.h"
#include "Views/forge/Openers.h"
#include "tests/start/PlayerTest.h"
#include "tests/support/Windows.h"

namespace {

/// The practice player works in the forge.
class ForgeTest : public PlayerTest {
protected:
    explicit ForgeTest(engine::Size window = {640, 960}) : PlayerTest(window) {}

    void enter(CardMakeTypeEnum mode) {
        open(LoadingCardMakeData::create(mode));
        // The bar folds.
        tap({stage.size().width / 2, stage.size().height * 0.9f});
        run(40);
    }
    void tap(engine::Point at) {
        stage.press(at);
        run(2);
        stage.release();
        run(35);
    }

    static engine::Point middleOf(const engine::Node& node) {
        const auto [width, height] = node.getContentSize();
        return node.convertToWorldSpace({width / 2, height / 2});
    }
    static const RZCardBoxSprite* findBox(const engine::Node& node, int id) {
        if (const auto* box = dynamic_cast<const RZCardBoxSprite*>(&node)) {
            const bool isFree = !box->getIsEnabled() && !box->getIsSelected() && !box->getIsMain();
            const bool isInSight = middleOf(*box).y > 120 && middleOf(*box).y < 390;
            return box->getDataSource()->resIDC == id && isFree && isInSight ? box : nullptr;
        }
        for (const auto& child : node.getChildren()) {
            if (const auto* found = findBox(*child, id)) return found;
        }
        return nullptr;
    }
    static const RZCardBoxSprite* findBox(int id) { return findBox(*engine::Director::shared().getRunningScene(), id); }
    /// Taps a card of this kind that can be chosen.
    void choose(int id) {
        for (int pages = 0; !findBox(id) && pages < 5; ++pages) {
            play("drag 320 150 320 330 0.5\nwait 1.5");
        }
        const RZCardBoxSprite* box = findBox(id);
        ASSERT_TRUE(box) << id;
        tap(middleOf(*box));
    }
    void confirm() {
        play("tap \"确定\"");
        run(20);
    }
    void agree() {
        EXPECT_TRUE(comes([] { return shows("是") && !LoadingLayer::getIsLoading(); }));
        run(5);
        play("tap \"是\"");
        run(20);
    }

    static constexpr int kPaladin = 12011017, kDruid = 12011055, kPyromancer = 12011021, kVampire = 12011076,
                         kRogue = 12011109, kMaster = 12030001;
};

std::size_t cards() {
    return RZ::player().cardUserDatas.size();
}
RZCardUserData* findCard(int id) {
    return RZ::findByIDC(RZ::player().cardUserDatas, id);
}

TEST_F(ForgeTest, EveryModeDoesItsWork) {
    const std::size_t atFirst = cards();
    enter(kCardMakeEat);
    choose(kPaladin);
    choose(kPyromancer);
    choose(kDruid);
    shoot("forge-eat-chosen");
    const engine::Ref<RZCardUserData> eater(findCard(kPaladin));
    const int exp = eater->exp, coins = RZ::player().coin;
    confirm();
    shoot("forge-eat-asked");
    agree();
    run(60);
    shoot("forge-eat-show");
    ASSERT_TRUE(comes([&] { return cards() == atFirst - 2; }));
    EXPECT_GT(eater->exp, exp);
    EXPECT_LT(RZ::player().coin, coins);
    ASSERT_TRUE(comes([] { return shows("誓言骑士"); }));
    run(60);
    shoot("forge-eat-done");

    const int skillExp = eater->skill->exp, skillLevel = eater->skill->level;
    enter(kCardMakeSkill);
    choose(kPaladin);
    choose(kMaster);
    choose(kMaster);
    shoot("forge-skill-chosen");
    confirm();
    agree();
    ASSERT_TRUE(comes([&] { return cards() == atFirst - 4; }));
    run(100);
    shoot("forge-skill-show");
    EXPECT_TRUE(eater->skill->exp > skillExp || eater->skill->level > skillLevel);

    enter(kCardMakeEvolve);
    choose(kRogue);
    choose(kRogue);
    shoot("forge-evolve-chosen");
    confirm();
    agree();
    ASSERT_TRUE(comes([] { return !findCard(kRogue); }));
    run(30);
    shoot("forge-evolve-swing");
    run(90);
    shoot("forge-evolve-portal");
    EXPECT_EQ(cards(), atFirst - 5);
    ASSERT_TRUE(comes([] { return shows("无声刺客"); }));

    enter(kCardMakeSell);
    choose(12011065);
    shoot("forge-sell-chosen");
    const int beforeSale = RZ::player().coin;
    confirm();
    agree();
    ASSERT_TRUE(comes([] { return !findCard(12011065); }));
    run(10);
    shoot("forge-sell-show");
    EXPECT_GT(RZ::player().coin, beforeSale);

    enter(kCardMakeEmpower);
    choose(kPaladin);
    const int life = eater->HP, gems = RZ::bag().getItemUserDataById(30011101)->count;
    tap({64, 200});
    tap({64, 200});
    tap({192, 200});
    shoot("forge-empower-chosen");
    confirm();
    agree();
    ASSERT_TRUE(comes([&] { return eater->HP > life; }));
    run(100);
    shoot("forge-empower-show");
    EXPECT_EQ(RZ::bag().getItemUserDataById(30011101)->count, gems - 2);
    EXPECT_EQ(eater->getGemUnitByIndex(0)->count, 2);

    enter(kCardMakeCompound);
    const std::size_t beforeCompound = cards();
    play("tap 530 320");
    ASSERT_TRUE(comes([&] { return cards() == beforeCompound + 1; }));
    run(70);
    shoot("forge-compound-show");
    ASSERT_TRUE(comes([] { return shows("誓言骑士"); }));

    enter(kCardMakeReincarnate);
    choose(kVampire);
    choose(kPaladin);
    choose(12011110);
    shoot("forge-reincarnate-chosen");
    confirm();
    agree();
    ASSERT_TRUE(comes([&] { return cards() == beforeCompound + 2; }));
    run(60);
    shoot("forge-reincarnate-show");
    ASSERT_TRUE(comes([] { return RZ::player().reincarnate == 1 && !LoadingLayer::getIsLoading(); }));
    run(220);
    shoot("forge-reincarnate-done");

    // Whoever comes back finds it as it was, and may give up.
    enter(kCardMakeReincarnate);
    EXPECT_TRUE(shows("第2次轮回"));
    shoot("forge-reincarnate-again");
    play("tap \"放弃\"");
    run(20);
    agree();
    ASSERT_TRUE(comes([] { return RZ::player().reincarnate == 0 && !shows("第2次轮回"); }));
}

TEST_F(ForgeTest, OneAnswerBelongsToOneRequest) {
    constexpr int kWolf = 12012002, kOrc = 12012003;
    enter(kCardMakeSell);
    choose(kWolf);
    const std::size_t before = cards();

    // A refusal changes nothing.
    server().misbehave("SellCards", practice::Fault::Refuse);
    confirm();
    agree();
    ASSERT_TRUE(comes([] { return shows("灯塔") || shows("找不到"); }));
    shoot("forge-refused");
    server().behave();
    run(30);
    play("tap 320 355");

    // While the answer is out, nothing can be chosen; when it never comes, the player goes on.
    server().misbehave("SellCards", practice::Fault::Silent);
    confirm();
    agree();
    choose(kOrc);
    EXPECT_TRUE(findBox(kOrc));
    run(600);
    server().behave();
    tap({118, 590});  // where the wolf stands
    EXPECT_TRUE(findBox(kWolf));
    choose(kOrc);

    // It comes, and comes again in the middle of the show.
    confirm();
    agree();
    ASSERT_TRUE(comes([&] { return cards() == before - 1; }));
    server().push("player", 11162, practice::Fields().flag(true));
    run(90);
    server().push("player", 11162, practice::Fields().flag(true));
    run(90);
    EXPECT_FALSE(findCard(kOrc));
    choose(kPaladin);
    EXPECT_FALSE(findBox(kPaladin));
}

/// What each mode looks like, for whoever changes it.
class ForgeShots : public ForgeTest, public testing::WithParamInterface<engine::Size> {
protected:
    ForgeShots() : ForgeTest(GetParam()) {}
};

TEST_P(ForgeShots, Show) {
    for (const auto& [mode, name] : {std::pair(kCardMakeEat, "eat"),
                                     {kCardMakeSkill, "skill"},
                                     {kCardMakeEvolve, "evolve"},
                                     {kCardMakeSell, "sell"},
                                     {kCardMakeEmpower, "empower"},
                                     {kCardMakeCompound, "compound"},
                                     {kCardMakeReincarnate, "reincarnate"}}) {
        enter(mode);
        shoot(std::string("forge-") + name);
    }
    EXPECT_FALSE(log.mention("No sprite frame")) << log.text().substr(log.text().find("No sprite frame"), 90);
    EXPECT_FALSE(log.mention("Can't read"));
}

INSTANTIATE_TEST_SUITE_P(Windows, ForgeShots, testWindows());

}  // namespace
