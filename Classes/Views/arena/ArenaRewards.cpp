#include "Views/arena/ArenaRewards.h"

#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/RZConfirmSprite.h"
#include "Component/RZLabelTTF.h"
#include "Data/Ids.h"
#include "Data/RZDataCache.h"
#include "Data/ThingKind.h"
#include "Data/Tips.h"
#include "Protocol/AddItemNoticeResponse.h"
#include "Protocol/ExchangeItemRequest.h"
#include "Protocol/LoadAllianceRankRequest.h"
#include "Protocol/LoadRankAwardOnceRequest.h"
#include "Protocol/RankAwardOnceResponse.h"
#include "Protocol/ReciveAwardRequest.h"
#include "Protocol/UpdateContainerItemResponse.h"
#include "Protocol/UpdateRolePropResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Arena.h"
#include "UserData/Bag.h"
#include "Utils/Text.h"
#include "Views/arena/RZRankListLayer.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"

#include <algorithm>
#include <array>

using engine::Node;
using engine::Point;

namespace {

enum Words {
    PointsWanted = 502038,
    Exchange = 502039,
    Take = 502040,
    Taken = 502041,
    OwnPoints = 502044,
    TimeLeft = 502049,
    SeasonReward = 502052,
    Exchanged = 502081,
    TooFewPoints = 110007
};

/// State of a reward for reaching a number of points. Any other value means that the player has taken it.
enum AwardStatus { OutOfReach, Waits };

constexpr auto kPoints = "arena's points", kRewards = "arena's rewards", kSeason = "arena's season";
constexpr engine::Color kRed{180, 13, 13}, kGreen{0, 255, 0};
constexpr float kMargin = 0.02f;  ///< between the parts of a row, as a fraction of its width

/// The player's points, and what he can take for them.
using Standing = std::pair<int, std::vector<int>>;

Standing standing() {
    Standing now{RZ::arena().allianceScore, {}};
    for (const auto& award : RZ::arena().allianceAwardsOnceDatas) now.second.push_back(award->isEnchange);
    return now;
}

/// Asks for the list of rewards, and keeps the buttons disabled until it differs from `before`. A list may overtake the
/// purchase, so it is requested again after 5, 15 and 35 seconds. By the last attempt, the server has refused without a
/// word, so any list ends the wait.
void awaitChange(const Standing& before, std::size_t attempt = 0) {
    constexpr std::array<float, 4> kPatience{5, 10, 20, 0};  // of each attempt; the last one waits for its answer
    const bool isLast = attempt == kPatience.size() - 1;
    const auto endsWait = [=](const RZ::RankAwardOnceResponse&) { return isLast || standing() != before; };
    askServer(RZ::LoadRankAwardOnceRequest{}, {.key = kPoints,
                                               .answers = {endsWait, kRefusedByNotice},
                                               .patience = kPatience[attempt],
                                               .onNoAnswer = [=] { awaitChange(before, attempt + 1); }});
}

int statusOf(int award) {
    const RZArenaAwardsOnceUserData* found = RZ::findByIDC(RZ::arena().allianceAwardsOnceDatas, award);
    return found ? found->isEnchange : OutOfReach;
}

}  // namespace

void ArenaRewards::listen() {
    page_.hear([this](const RZ::RankAwardOnceResponse&) {
        isRefused_ = false;
        if (page_.isOpen(*this)) showRows();
    });
    page_.hear([this](const RZ::AddItemNoticeResponse& reward) {
        // This reward comes at the end of a season. The server has then also reset the ranking and the points, so they
        // are loaded again.
        RZ::sendMsg(RZ::LoadAllianceRankRequest{});
        if (page_.isOpen(*this)) lookAgain();
        const engine::Ref<RZItemUserData> order = RZ::bag().getItemUserDataById(Item::KnightOrder);
        LoadingLayer::pushLayer(
            LoadingWaringData::create({.kind = kWarningRewardItem,
                                       .title = getLanguageText(Tip::Hint),
                                       .message = intToString(reward.rank),
                                       .question = fillFormat(getLanguageText(SeasonReward), reward.num),
                                       .data = order,
                                       .okButton = getLanguageText(Take),
                                       .cancelButton = ""}),
            true);
    });
    const auto say = [this] {
        // If another page covers this one, the message is about a purchase or reward on that page, not about an
        // exchange here.
        if (!page_.isRunning()) return;
        showFloatingText(getLanguageText(Exchanged), page_.panel(), kGreen, {0.6f, 0.65f});
    };
    page_.hear([this, say](const RZ::UpdateRolePropResponse& change) {
        const auto isMoney = [](const RZ::PropertyUnit& unit) {
            return unit.name == "unionDoller" || unit.name == "cash" || unit.name == "coin" || unit.name == "quantity";
        };
        if (page_.isOpen(*this) && std::ranges::any_of(change.propUnits, isMoney)) say();
    });
    page_.hear([say](const RZ::UpdateContainerItemResponse& change) {
        constexpr int kRemoved = 2, kBelowFragments = 30017999, kAboveFragments = 30019000;
        const int item = change.addItemUnit.cfgID;
        if (change.updateType != kRemoved && item > kBelowFragments && item < kAboveFragments) say();
    });
}

void ArenaRewards::show() {
    const Layout page(page_.content());
    const Layout::TextLook look{.font = kTitleFont, .color = engine::kWhite, .anchor = {0, 1}};
    const Node* points =
        follow(page.text("", {0.05f, 0.77f}, {.font = kTitleFont, .color = engine::kWhite, .anchor = {0, 0.5f}}),
               [] { return fillFormat(getLanguageText(OwnPoints), RZ::arena().allianceScore); });
    follow(page.text("", page.on(points, {}), look), [] {
        const auto& left = RZ::arena().allianceRemainTime;
        return left ? getLanguageText(TimeLeft) + formatDuration(*left) : "";
    });
    auto* refresh = page_.createButton({.frame = "btb_refrush.png"}, [this] { lookAgain(); });
    refresh->setScale(0.9f);
    page.add(disableWhileAsked(refresh, kRewards), {0.95f, page.under(points).y}, {1, 0.5f});
    page_.content()->schedule(
        "season", [this](float) { tick(); }, 1);

    list_ = nullptr;
    showRows();
}

/// Fills the list with a row for each thing that the points can buy, and for each reward. Keeps the rows if the server
/// has sent the same rewards again.
void ArenaRewards::showRows() {
    std::vector<int> awards;
    for (const auto& award : RZ::arena().allianceAwardsOnceDatas) awards.push_back(award->resIDC);
    if (list_.get() && awards == awards_) return;
    awards_ = std::move(awards);

    std::vector<Node*> rows;
    for (const auto* good : RZDataCache::sharedRZDataCache()->rows<RZArenaAwardsData>()) {
        rows.push_back(createGood(*good));
    }
    for (const auto& award : RZ::arena().allianceAwardsOnceDatas) rows.push_back(createAward(*award));
    engine::ScrollView* list = page_.showList(rows);
    Layout(list->getContainer()).plate("arena_panel2.png", {1, 1}, {0.5f, 0.5f})->setZOrder(-1);
    if (engine::ScrollView* before = list_.get()) {
        const float hidden = before->getContentOffset().y - before->minContainerOffset().y;
        list->setContentOffset({0, list->minContainerOffset().y + hidden});
        before->removeFromParent();
    }
    list_ = list;
}

void ArenaRewards::lookAgain() {
    ask(kRewards);
}

void ArenaRewards::ask(const char* key, std::function<void()> onNoAnswer) {
    page_.ask(RZ::LoadRankAwardOnceRequest{}, {.key = key,
                                               .answers = {[](const RZ::RankAwardOnceResponse&) {},
                                                           [this](const RZ::NoticeResponse&) { isRefused_ = true; }},
                                               .patience = kShortPatience,
                                               .onNoAnswer = std::move(onNoAnswer)});
}

/// After the end of a season, asks the server again and again until the next one has started, or until the server
/// refuses. This request has its own key, so that the refresh button stays enabled.
void ArenaRewards::tick() {
    constexpr auto kWait = "until the next season";
    if (RZ::arena().allianceRemainTime.value_or(0) > 0) return untilSeason_.reset();
    if (isRefused_ || isAsked(kRewards) || page_.isScheduled(kWait)) return;
    page_.markFor(kWait, untilSeason_.next());
    ask(kSeason, [] {});
}

/// A row with something that the points can buy.
Node* ArenaRewards::createGood(const RZArenaAwardsData& good) {
    Node* node = Node::create();
    RZRankListLayer::addGround(node);
    const Layout row(node);
    const float below = row.fromWidth(kMargin);
    const bool isDescribed = !good.getDescribe().empty();
    const Node* name =
        addThing(row, {good.getItemType(), good.getItmeID(), good.getItemNum()}, isDescribed ? 0.8f : 0.6f);
    // Golden text needs an outline to be readable on the bright row.
    Node* price = row.add(RZLabelTTF::createWithStrokeSize(getLanguageText(PointsWanted), kTitleFont,
                                                           scaledFontSize(30), {255, 174, 0}, {70, 30, 0}, 1),
                          row.on(name, {}) - Point{0, below}, {0, 1});
    RZRankListLayer::addValue(row, price, good.getScorePrice(), kNumberFont);
    row.text(good.getDescribe(), row.on(price, {}) - Point{0, below},
             {.size = 25, .color = kRed, .width = 0.6f, .anchor = {0, 1}});
    addButton(
        row, Exchange, [this, &good] { exchange(good); }, [] { return true; });
    return node;
}

/// Creates a row with a reward that the player can take once, when he has enough points.
Node* ArenaRewards::createAward(const RZArenaAwardsOnceUserData& award) {
    Node* node = Node::create();
    RZRankListLayer::addGround(node);
    const Layout row(node);
    const RZArenaAwardsOnceData& reward = *award.getCfgdata();
    const Node* name = addThing(row, {reward.getItemType(), reward.getEncID1(), reward.getEncNum1()}, 0.7f);
    row.text(reward.getDescribe(), row.on(name, {}) - Point{0, row.fromWidth(kMargin)},
             {.size = 25,
              .color = kRed,
              .box = {0.55f, 0.5f},
              .horizontal = engine::HorizontalAlignment::Left,
              .anchor = {0, 1}});
    const int id = award.resIDC;
    auto* button = addButton(
        row, Take, [this, id] { spend(RZ::ReciveAwardRequest{id}); }, [id] { return statusOf(id) == Waits; });
    follow(
        button, [id] { return statusOf(id) == OutOfReach || statusOf(id) == Waits ? Take : Taken; },
        [](RZControlButton* shown, int title) { shown->setTitle(getLanguageText(title)); });
    return node;
}

/// Adds the picture and the name of a card or item. Returns the name.
Node* ArenaRewards::addThing(const Layout& row, const Thing& thing, float nameHeight) {
    ThingLook look;
    if (thing.type == ThingKind::Card) {
        const auto card = RZCardUserData::createFromRow(thing.id);
        look = {.name = card->getName(), .resName = card->getHeadIco(), .icoType = 1};
    } else {
        look = *RZ::bag().getItemUserDataById(thing.id);
    }
    Node* cell = row.add(createItemCellByType(look), {kMargin, 0.5f}, {0, 0.5f});
    if (thing.type != ThingKind::Card) {
        follow(
            cell, [id = thing.id] { return RZ::bag().countOf(id); },
            [look](Node* shown, int count) {
                shown->removeAllChildren();
                Layout(shown).add(createItemCellByType(look, {.count = count}), {0.5f, 0.5f});
            });
    }
    const std::string name = thing.count > 1 ? look.name + " X " + intToString(thing.count) : look.name;
    return row.text(name, {row.on(cell, {1, 0}).x + kMargin, nameHeight},
                    {.color = {41, 14, 0}, .width = 0.6f, .anchor = {0, 0.5f}});
}

RZControlButton* ArenaRewards::addButton(const Layout& row, int title, std::function<void()> onPressed,
                                         std::function<bool()> isOpen) {
    const float height = engine::Sprite::createWithSpriteFrameName("cellbg.png")->getContentSize().height;
    auto* button = page_.createButton({.title = getLanguageText(title), .size = {height * 0.5f, height * 0.4f}},
                                      std::move(onPressed));
    return row.add(disableWhileAsked(button, kPoints, std::move(isOpen)), {1 - kMargin, 0.5f}, {1, 0.5f});
}

void ArenaRewards::exchange(const RZArenaAwardsData& good) {
    if (good.getScorePrice() > RZ::arena().allianceScore) return RZConfirmSprite::show(getLanguageText(TooFewPoints));
    spend(RZ::ExchangeItemRequest{good.getFID(), 1});
}

/// Sends a request that spends points or takes a reward. The server sends no direct answer, so the buttons stay
/// disabled until a list of rewards shows what has changed.
void ArenaRewards::spend(const RZ::RZClientRequest& request) {
    if (isAsked(kPoints)) return;
    RZ::sendMsg(request);
    awaitChange(standing());
}
