#include "UserData/RZRoleUserData.h"
#include "Views/arena/Openers.h"
#include "Views/awards/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/forge/Openers.h"
#include "Views/home/HeroCarousel.h"
#include "Views/map/Openers.h"
#include "Views/shop/Openers.h"
#include "engine/controls/TableView.h"
#include "sample/server/answers/Fights.h"
#include "tests/support/Fuzz.h"
#include "tests/support/Nodes.h"
#include "tests/support/PlayerTest.h"

#include <algorithm>
#include <map>
#include <regex>
#include <set>
#include <sstream>

// After a logout and a login, each page must look as before, whatever the player has done.

namespace {

/// A page, and the names of the things that are tapped one after another, as in scripts. If several things have the
/// same name, one of them is chosen at random. A * stands for any part of a name, and a | separates alternative names.
/// "..." waits until the next name shows, as at the end of a battle.
struct Way {
    std::vector<std::string> taps;
    std::function<LoadingData*()> open = LoadingMainData::create;
};

std::function<LoadingData*()> forge(CardMakeTypeEnum mode) {
    return [mode] { return LoadingCardMakeData::create(mode); };
}
LoadingData* openTeams() {
    return LoadingTeamData::create();
}
LoadingData* openRoad() {
    return RZ::RZLoadingGameBattleMapData::create();
}

/// The buttons that continue a walk on a stage's map: the die, the button that replaces it at a fork, and those that
/// end a battle.
constexpr auto kOnwards = "mbtn_go.png|mbtn_battle.png|离开|确定";

/// A deed stops when the next thing to tap isn't on the screen: an earlier deed may have used it up or closed it.
const std::vector<Way> kDeeds{
    // --- Things and money.
    {{"购买", "number_max.png", "购买"}, LoadingShopData::create},
    {{"购买", "购买"}, LoadingShopData::create},
    {{"黑市", "购买"}, LoadingShopData::create},
    {{"黑市", "刷新"}, LoadingShopData::create},
    {{"btn_pay.png", "充值", "...", "确定"}, LoadingShopData::create},
    {{"使用", "使用", "确定"}, LoadingStorageData::create},
    {{"使用", "使用", "确定"}, LoadingItemData::create},
    {{"btn_blue_bg.png", "取出"}, LoadingStorageData::create},
    {{"btn_blue_bg.png", "全部取出"}, LoadingStorageData::create},
    {{"领取"}, LoadingNoticeData::create},
    {{"礼物", "领取"}, LoadingNoticeData::create},
    // --- Cards and teams.
    {{"招募", "promotion*", "招募1次", "...", "确定"}},
    {{"招募", "promotion*", "招募10次", "...", "确定"}},
    {{"卡牌", "hero_*", "训练", "训练", "保留"}},
    {{"卡牌", "hero_*", "训练", "训练", "放弃"}},
    {{"卡牌", "hero_*", "训练", "训练"}},
    {{"卡牌", "hero_*", "servant.png", "开启席位", "选择随从", "hero_*"}},
    {{"卡牌", "hero_*", "servant.png", "开启席位", "提升席位"}},
    {{"自动布阵"}, openTeams},
    {{"arrow_r.png"}, openTeams},
    {{"hero_*", "下场"}, openTeams},
    {{"hero_*", "更换", "hero_*"}, openTeams},
    {{"选择队伍", "掠夺队", "自动布阵"}, openTeams},
    {{"选择队伍", "巡逻队", "自动布阵"}, openTeams},
    // --- The forge.
    {{"main_topbar.png", "head_bg.png", "head_bg.png", "head_bg.png", "确定", "是"}, forge(kCardMakeEat)},
    {{"main_topbar.png", "head_bg.png", "head_bg.png", "确定", "是"}, forge(kCardMakeEvolve)},
    {{"main_topbar.png", "head_bg.png", "head_bg.png", "确定", "是"}, forge(kCardMakeSkill)},
    {{"main_topbar.png", "head_bg.png", "head_bg.png", "head_bg.png", "head_bg.png", "确定", "是"},
     forge(kCardMakeReincarnate)},
    {{"main_topbar.png", "head_bg.png", "item*", "确定", "是"}, forge(kCardMakeEmpower)},
    {{"main_topbar.png", "出山"}, forge(kCardMakeCompound)},
    {{"main_topbar.png", "head_bg.png", "head_bg.png", "确定", "是"}, forge(kCardMakeSell)},
    // --- Away from home.
    {{"zoneico_world.png", "p21000002.png", "石像广场", "确定", "出战", "...", kOnwards, "...", kOnwards, "...",
      kOnwards, "...", kOnwards, "...", kOnwards, "...", kOnwards},
     LoadingAreaData::create},
    {{kOnwards, "...", kOnwards, "...", kOnwards, "...", kOnwards, "...", kOnwards}, openRoad},
    {{"zoneico_world.png", "p21000001.png", "旧税关", "扫荡", "开始扫荡"}, LoadingAreaData::create},
    {{"远征", "掠夺", "3小时", "6小时", "开始掠夺"}},
    {{"远征", "掠夺", "召回掠夺队", "是"}},
    {{"远征", "守夜", "整队出发"}},
    {{"远征", "守夜", "召回巡逻队", "是"}},
    {{"挑战", "挑战", "...", "确定"}, LoadingPatrolData::create},
    {{"挑战", "挑战", "...", "确定"}, LoadingRankListData::create},
    {{"奖励", "兑换"}, LoadingRankListData::create},
    {{"参战", "战斗", "...", "确定", "...", "确定"}, LoadingWorldBossData::create},
    // --- Awards and events.
    {{"btn_open.png", "领取"}},
    {{"btn_levelaward.png", "领取"}},
    {{"btn_online_reward.png", "确定"}},
    {{"免费|轻敲|重敲", "...", "免费|轻敲|重敲"}, LoadingGollumData::create},
    {{"开饭"}, LoadingEatChickenData::create},
    {{"音效"}, LoadingSettingData::create},
};

const std::map<std::string, Way> kPages{
    {"hub", {}},
    {"letters", {{}, LoadingNoticeData::create}},
    {"gifts", {{"礼物"}, LoadingNoticeData::create}},
    {"reports of fights", {{"巡逻"}, LoadingNoticeData::create}},
    {"missions", {{}, LoadingMissionData::create}},
    {"shop", {{}, LoadingShopData::create}},
    {"black market", {{"黑市"}, LoadingShopData::create}},
    {"VIP levels", {{}, LoadingVipShowData::create}},
    {"recharges", {{"btn_pay.png"}, LoadingShopData::create}},
    {"bag", {{}, LoadingStorageData::create}},
    {"warehouse", {{"btn_blue_bg.png"}, LoadingStorageData::create}},
    {"useful things", {{}, LoadingItemData::create}},
    {"team", {{}, openTeams}},
    {"choice of teams", {{"选择队伍"}, openTeams}},
    {"looting team", {{"选择队伍", "掠夺队"}, openTeams}},
    {"patrolling team", {{"选择队伍", "巡逻队"}, openTeams}},
    {"cards", {{}, [] { return LoadingFriendData::create(); }}},
    {"gallery", {{}, LoadingImageData::create}},
    {"recruits", {{}, LoadingRecruitData::create}},
    {"settings", {{}, LoadingSettingData::create}},
    {"invitations", {{"我的邀请码：DUSK00000001"}, LoadingSettingData::create}},
    {"forge: eat", {{}, forge(kCardMakeEat)}},
    {"forge: skill", {{}, forge(kCardMakeSkill)}},
    {"forge: evolve", {{}, forge(kCardMakeEvolve)}},
    {"forge: reincarnate", {{}, forge(kCardMakeReincarnate)}},
    {"forge: empower", {{}, forge(kCardMakeEmpower)}},
    {"forge: compound", {{}, forge(kCardMakeCompound)}},
    {"forge: sell", {{}, forge(kCardMakeSell)}},
    {"ways out", {{"远征"}}},
    {"loot", {{"远征", "掠夺"}}},
    {"patrol", {{"远征", "守夜"}}},
    {"first world", {{"zoneico_world.png", "p21000001.png"}, LoadingAreaData::create}},
    {"stages", {{"zoneico_world.png", "p21000001.png", "旧税关"}, LoadingAreaData::create}},
    {"sweep", {{"zoneico_world.png", "p21000001.png", "旧税关", "扫荡"}, LoadingAreaData::create}},
    {"second world", {{"zoneico_world.png", "p21000002.png"}, LoadingAreaData::create}},
    {"road", {{}, openRoad}},
    {"rivals on patrol", {{}, LoadingPatrolData::create}},
    {"arena", {{}, LoadingRankListData::create}},
    {"arena's rewards", {{"奖励"}, LoadingRankListData::create}},
    {"award for days", {{"btn_open.png"}}},
    {"award for levels", {{"btn_levelaward.png"}}},
    {"award for staying", {{"btn_online_reward.png"}}},
    {"events", {{}, LoadingActivityShowData::create}},
    {"greedy one", {{}, LoadingGollumData::create}},
    {"meal", {{}, LoadingEatChickenData::create}},
};

/// The hour at which most events are open.
constexpr auto kNoon = "clock 1230";

/// What a page shows: the names of all things that aren't covered. If a thing can be pressed, its name is followed by
/// ", open". A button without a text has an empty name.
using Sights = std::multiset<std::string>;

class DeedsTest : public PlayerTest {
protected:
    /// After a failure, saves a picture of the page that the test has come to.
    void TearDown() override {
        if (HasFailure()) shoot("deeds-lost");
    }

    /// Opens a page. Keeps the hub from showing the popups that usually open there after a login.
    void go(const std::function<LoadingData*()>& opener) {
        RZ::awards().isShowContinueLoginAward = false;
        RZ::announcements().isReadAnnounce = true;
        open(opener());
    }
    /// All uncovered things that have this name.
    static std::vector<host::VisibleThing> find(const std::string& name) {
        const std::regex wanted(std::regex_replace(name, std::regex("\\*"), ".*"));
        std::vector<host::VisibleThing> seen = host::listVisible();
        std::erase_if(seen, [&](const host::VisibleThing& each) {
            return each.isCovered || !std::regex_match(each.name, wanted);
        });
        return seen;
    }
    /// Taps one of the things with this name; false if there is none.
    bool tapAny(const std::string& name, std::mt19937& random) {
        const std::vector<host::VisibleThing> seen = find(name);
        if (seen.empty()) return false;
        const engine::Point at = seen[random() % seen.size()].centre;
        play("tap " + std::to_string(at.x) + " " + std::to_string(at.y));
        settle();
        run(30);
        return true;
    }
    /// Taps the deed's things one after another. Returns false if one of them wasn't on the screen.
    bool perform(const Way& deed, std::mt19937& random) {
        constexpr int kLongestFight = 90;
        go(deed.open);
        bool mayWait = false;
        for (const std::string& tap : deed.taps) {
            if (tap == "...") {
                run(180);
                mayWait = true;
                continue;
            }
            if (mayWait) comes([&] { return !find(tap).empty(); }, kLongestFight);
            if (!tapAny(tap, random)) return false;
            mayWait = false;
        }
        return true;
    }
    /// Ends a fight that the player has left. Then opens the letters and missions, because unread ones would be counted
    /// on the hub.
    void catchUp(std::mt19937& random) {
        go(openRoad);
        // If an enemy stands in the player's way, the map zooms to it before the fight opens.
        run(60);
        EXPECT_TRUE(comes([&] {
            tapAny("离开|确定", random);
            return !find("mbtn_*|zoneico_world.png").empty();
        })) << "the road leads nowhere";
        if (HasFailure()) return;
        perform({{"礼物", "巡逻"}, LoadingNoticeData::create}, random);
        go(LoadingMissionData::create);
    }

    static void addSights(Sights& sights, bool isHub = false) {
        // Texts that change with the time: clocks and countdowns, stamina and energy.
        static const std::regex time("[0-9]+:[0-9]+(:[0-9]+)?|([0-9]+(天|小时|分|秒))+|[0-9]+ ?/ ?120?$");
        const auto& news = RZ::announcements().bulletins;
        const auto* heroes = isHub ? findNode<HeroCarousel>() : nullptr;
        const engine::Rect ring =
            heroes ? engine::boundsOf({{}, heroes->getContentSize()}, heroes->toWorld()) : engine::Rect();
        for (const host::VisibleThing& each : host::listVisible()) {
            // Leaves out the hub's ring of heroes, which turns by itself, and the news, which change all the time.
            const bool isOnRing =
                each.centre.x < ring.maxX() && each.centre.y > ring.minY() && each.centre.y < ring.maxY();
            const bool isNews = std::ranges::count(news, each.name, [](const auto& one) { return one->description; });
            if (each.isCovered || isOnRing || isNews) continue;
            // Leaves out what disappears with the time: the time until the next point of stamina or energy, and the
            // mark of missions from the last hour.
            if (each.name.ends_with("后恢复") || each.name == "pop_newtask.png") continue;
            // Leaves out this star, which twinkles.
            if (each.name == "btn_pay_star.png") continue;
            sights.insert(std::regex_replace(each.name, time, "(time)") + (each.canBePressed ? ", open" : ""));
        }
    }
    /// What each page shows, and what the details of each card show.
    std::map<std::string, Sights> lookEverywhere() {
        server().runCommand(kNoon);
        std::map<std::string, Sights> seen;
        std::mt19937 any;
        for (const auto& [name, way] : kPages) {
            go(way.open);
            for (const std::string& tap : way.taps) tapAny(tap, any);
            // The black market's goods may come 0.8 s late, and its buttons stay disabled for 0.75 s after that.
            run(60);
            addSights(seen[name], name == "hub");
            // Scrolls down to the lower rows of a list.
            if (name == "hub" || name == "road" || name.ends_with("team") || name.ends_with("world")) continue;
            for (int drags = 0; drags < 2; ++drags) {
                play("drag 47% 20% 47% 42% 0.2\nwait 0.7");
                addSights(seen[name]);
            }
        }
        for (const auto& card : std::vector(RZ::player().cardUserDatas)) {
            openAlone(LoadingCardData::create(card, kCardViewOwn));
            addSights(seen["card " + card->guid]);
            openAlone(LoadingRetinueLayerData::create(card));
            addSights(seen["servants of " + card->guid]);
        }
        return seen;
    }
    void logInAgain() {
        play("logout\nuntil \"请选择服务器\"");
        ASSERT_TRUE(enters());
        settle();
    }
};

std::string differences(const Sights& before, const Sights& after) {
    std::string text;
    const auto list = [&text](const Sights& some, const Sights& others, const char* sign) {
        std::vector<std::string> only;
        std::ranges::set_difference(some, others, std::back_inserter(only));
        for (const std::string& each : only) text += sign + each + '\n';
    };
    list(before, after, "- ");
    list(after, before, "+ ");
    return text;
}

TEST_F(DeedsTest, FuzzAllPagesAreTheSameAfterTheNextLogin) {
    practice::Player fresh;
    onServer([&](const practice::Player& player) { fresh = player; });
    fuzz(1, [&](std::mt19937& random) {
        // Each round begins with the same player data and at the same hour.
        server().runCommand(kNoon);
        onServer([&](practice::Player& player) {
            fresh.session = player.session;
            player = fresh;
        });
        logInAgain();
        server().choose(practice::kAllAnswers, practice::varied(random()));

        std::vector<Way> deeds = kDeeds;
        std::ranges::shuffle(deeds, random);
        const auto done = std::ranges::count_if(deeds, [&](const Way& each) { return perform(each, random); });
        EXPECT_GT(done, std::ssize(deeds) / 2) << "most of them don't do what they should";
        catchUp(random);
        if (HasFailure()) return;

        // Ends a fight that the player has left. Otherwise its result would arrive with the next login.
        server().act(practice::World::readyAccount, practice::settleBattle);
        // Delays the next online award. Otherwise it could become available between the two calls of `lookEverywhere`.
        onServer([](practice::Player& player) {
            if (player.onlineAwardDue > practice::Clock::now()) player.onlineAwardDue += std::chrono::hours(1);
        });
        // At noon, a visit of the boss may end, and the fighters of the visit before it then get letters. So the
        // fighters are removed from both visits.
        server().change([](practice::World& world) {
            for (practice::BossVisit* visit : {&world.boss, &world.lastBoss}) visit->fighters.clear();
        });
        const auto before = lookEverywhere();
        logInAgain();
        auto after = lookEverywhere();
        EXPECT_EQ(before.size(), after.size());
        for (const auto& [page, sights] : before) EXPECT_EQ(differences(sights, after[page]), "") << page;
    });
}

/// Finds the button or the row that must take a press at the point. This is the one that is drawn in front of all
/// others.
void findUppermost(const engine::Node& node, engine::Point at, const engine::Node*& uppermost) {
    for (const auto& child : node.getChildren()) {
        if (!child->isVisible()) continue;
        auto* button = dynamic_cast<engine::Control*>(child.get());
        const bool isRow = dynamic_cast<engine::TableViewCell*>(child.get()) && child->containsPoint(at);
        if (child->isShownAt(at) && (isRow || (button && button->coversPoint(at)))) uppermost = child.get();
        if (child->showsChildrenAt(at)) findUppermost(*child, at, uppermost);
    }
}

void collect(const engine::Node& node, std::vector<engine::Ref<engine::Node>>& touched) {
    for (const auto& child : node.getChildren()) {
        if (!child->isVisible()) continue;
        if (dynamic_cast<engine::Control*>(child.get()) || dynamic_cast<engine::TableViewCell*>(child.get())) {
            touched.push_back(child);
        }
        collect(*child, touched);
    }
}

TEST_F(DeedsTest, ATapPressesOnlyTheFrontmostButton) {
    server().runCommand(kNoon);
    auto& touches = engine::Director::shared().touchDispatcher();
    std::mt19937 any;
    const auto lookAt = [&](const std::string& name, const Way& way) {
        SCOPED_TRACE(name);
        go(way.open);
        for (const std::string& tap : way.taps) EXPECT_TRUE(tapAny(tap, any)) << tap;
        std::vector<engine::Ref<engine::Node>> things;
        const engine::Node& scene = *engine::Director::shared().getRunningScene();
        collect(scene, things);
        for (const auto& thing : things) {
            const engine::Point at = middleOf(*thing);
            if (!thing->isRunning() || !thing->isShownAt(at)) continue;
            const engine::Node* uppermost = nullptr;
            findUppermost(scene, at, uppermost);
            touches.passTime(1);
            touches.touchBegan(0, at);
            for (const auto& other : things) {
                const auto* button = dynamic_cast<engine::Control*>(other.get());
                if (!button || !button->isPressed()) continue;
                EXPECT_EQ(button, uppermost) << at.x << ", " << at.y;
            }
            touches.touchCancelled(0, at);
        }
    };
    for (const auto& [name, way] : kPages) lookAt(name, way);
    lookAt("hours of a loot", {{"远征", "掠夺", "3小时"}});
    const std::vector<std::string> toStage{"zoneico_world.png", "p21000002.png", "石像广场"};
    lookAt("list of stages", {{toStage[0], toStage[1], toStage[2], toStage[2]}, LoadingAreaData::create});
    perform({{toStage[0], toStage[1], toStage[2], "确定", "出战"}, LoadingAreaData::create}, any);
    for (const char* menu : {"menu_menu.png", "menu_fight.png", "menu_activity.png"}) lookAt(menu, {{menu}, openRoad});
}

}  // namespace
