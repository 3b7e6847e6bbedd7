#include "Views/arena/ArenaRewards.h"

#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/RZConfirmSprite.h"
#include "Component/RZLabelTTF.h"
#include "Data/Ids.h"
#include "Data/RZDataCache.h"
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
#include "Utils/Time.h"
#include "Views/arena/OtherPlayers.h"
#include "Views/arena/RZRankListLayer.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"

#include <algorithm>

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

constexpr auto kPoints = "arena's points", kRewards = "arena's rewards";
constexpr engine::Color kRed{180, 13, 13}, kGreen{0, 255, 0};
constexpr float kMargin = 0.02f;  ///< between the things in a row, as a part of its width

}  // namespace

void ArenaRewards::listen() {
    page_.hear([this](const RZ::RankAwardOnceResponse&) {
        if (page_.isOpen(*this)) page_.show(*this);
    });
    page_.hear([this](const RZ::AddItemNoticeResponse& reward) {
        // With the season, its ranking is over, and what it had earned.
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
    const auto say = [this] { showFloatingText(getLanguageText(Exchanged), page_.panel(), kGreen, {0.6f, 0.65f}); };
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
    const Node* caption = page.text(getLanguageText(TimeLeft), page.on(points, {}), look);
    follow(page.text("", page.on(caption, {1, 1}), look),
           [] { return formatDuration(RZ::arena().allianceRemainTime); });
    auto* refresh = page_.createButton({.frame = "btb_refrush.png"}, [this] { lookAgain(); });
    refresh->setScale(0.9f);
    page.add(closeWhileAsked(refresh, kRewards), {0.95f, page.under(points).y}, {1, 0.5f});
    page_.content()->schedule(
        "season", [this](float) { tick(); }, 1);

    std::vector<Node*> rows;
    for (const auto* good : RZDataCache::sharedRZDataCache()->rows<RZArenaAwardsData>()) {
        rows.push_back(createGood(*good));
    }
    for (const auto& award : RZ::arena().allianceAwardsOnceDatas) rows.push_back(createAward(*award));
    const Layout list(page_.showList(rows)->getContainer());
    list.plate("arena_panel2.png", {1, 1}, {0.5f, 0.5f})->setZOrder(-1);
}

void ArenaRewards::lookAgain() {
    page_.ask(RZ::LoadRankAwardOnceRequest{},
              {.key = kRewards, .answers = {[](const RZ::RankAwardOnceResponse&) {}, kRefusedByNotice}});
}

/// The next season begins where this one ends.
void ArenaRewards::tick() {
    if (RZ::arena().allianceRemainTime > 0) return;
    page_.content()->unschedule("season");
    lookAgain();
}

/// What the points buy.
Node* ArenaRewards::createGood(const RZArenaAwardsData& good) {
    Node* node = Node::create();
    RZRankListLayer::addGround(node);
    const Layout row(node);
    const float below = row.fromWidth(kMargin);
    const bool isDescribed = !good.getDescribe().empty();
    const Node* name =
        addThing(row, {good.getItemType(), good.getItmeID(), good.getItemNum()}, isDescribed ? 0.8f : 0.6f);
    // Gold can't be read on paper without an outline.
    Node* price = row.add(RZLabelTTF::createWithStrokeSize(getLanguageText(PointsWanted), kTitleFont,
                                                           scaledFontSize(30), {255, 174, 0}, {70, 30, 0}, 1),
                          row.on(name, {}) - Point{0, below}, {0, 1});
    RZRankListLayer::addValue(row, price, good.getScorePrice(), kNumberFont);
    row.text(good.getDescribe(), row.on(price, {}) - Point{0, below},
             {.size = 25, .color = kRed, .width = 0.6f, .anchor = {0, 1}});
    addButton(row, Exchange, [this, &good] { exchange(good); });
    return node;
}

/// What they have earned, to be taken once.
Node* ArenaRewards::createAward(const RZArenaAwardsOnceUserData& award) {
    enum { OutOfReach, Waits };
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
    const int state = award.isEnchange;
    const bool wasTaken = state != OutOfReach && state != Waits;
    addButton(
        row, wasTaken ? Taken : Take, [this, id = award.resIDC] { spend(RZ::ReciveAwardRequest{id}); }, state == Waits);
    return node;
}

/// Its picture and its name, which is returned.
Node* ArenaRewards::addThing(const Layout& row, const Thing& thing, float nameHeight) {
    ThingLook look;
    int count = -1;
    if (thing.type == ThingKind::Card) {
        const auto card = RZCardUserData::createFromRow(thing.id);
        look = {.name = card->getName(), .resName = card->getHeadIco(), .icoType = 1};
    } else {
        const RZItemUserData* item = RZ::bag().getItemUserDataById(thing.id);
        look = *item;
        count = RZ::Bag::countOf(*item);
    }
    const Node* cell = row.add(createItemCellByType(look, {.count = count}), {kMargin, 0.5f}, {0, 0.5f});
    const std::string name = thing.count > 1 ? look.name + " X " + intToString(thing.count) : look.name;
    return row.text(name, {row.on(cell, {1, 0}).x + kMargin, nameHeight},
                    {.color = {41, 14, 0}, .width = 0.6f, .anchor = {0, 0.5f}});
}

void ArenaRewards::addButton(const Layout& row, int title, std::function<void()> pressed, bool isOpen) {
    const float height = engine::Sprite::createWithSpriteFrameName("cellbg.png")->getContentSize().height;
    auto* button = page_.createButton({.title = getLanguageText(title), .size = {height * 0.5f, height * 0.4f}},
                                      std::move(pressed));
    row.add(closeWhileAsked(button, kPoints, [isOpen] { return isOpen; }), {1 - kMargin, 0.5f}, {1, 0.5f});
}

void ArenaRewards::exchange(const RZArenaAwardsData& good) {
    if (good.getScorePrice() > RZ::arena().allianceScore) return RZConfirmSprite::show(getLanguageText(TooFewPoints));
    spend(RZ::ExchangeItemRequest{good.getFID(), 1});
}

/// The answer is what he has left. It also comes behind a refusal, where it would else be taken for the next one's.
void ArenaRewards::spend(const RZ::RZClientRequest& request) {
    page_.ask(request, {.key = kPoints,
                        .answers = {[](const RZ::RankAwardOnceResponse&) {}},
                        .view = {RZ::LoadRankAwardOnceRequest{}}});
}
