#include "Views/arena/ArenaRewards.h"

#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/RZConfirmSprite.h"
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
constexpr engine::Color kRed{177, 13, 12}, kBrown{41, 14, 0}, kGreen{0, 255, 0};

}  // namespace

void ArenaRewards::listen() {
    page_.hear([this](const RZ::RankAwardOnceResponse&) {
        if (!page_.isOpen(*this)) return;
        // Rewards of the season may have come in below.
        const engine::Point fromTop = list_->getContentOffset() - list_->minContainerOffset();
        page_.show(*this);
        list_->setContentOffset(list_->minContainerOffset() + fromTop);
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
    const float top = page_.top();
    const Layout::TextLook look{.font = kTitleFont, .size = 26, .color = engine::kWhite, .anchor = {0, 0.5f}};
    follow(page.text("", {0.06f, top - 0.022f}, look),
           [] { return fillFormat(getLanguageText(OwnPoints), RZ::arena().allianceScore); });
    follow(page.text("", {0.06f, top - 0.052f}, look),
           [] { return getLanguageText(TimeLeft) + formatDuration(RZ::arena().allianceRemainTime); });
    auto* refresh = page_.createButton({.frame = "btb_refrush.png"}, [this] { lookAgain(); });
    page.add(closeWhileAsked(refresh, kRewards), {0.95f, top - 0.036f}, {1, 0.5f})->setScale(0.8f);
    page_.content()->schedule(
        "season", [this](float) { tick(); }, 1);

    std::vector<Node*> rows;
    for (const auto* good : RZDataCache::sharedRZDataCache()->rows<RZArenaAwardsData>()) {
        auto* button = page_.createButton({.title = getLanguageText(Exchange), .fontSize = 32, .stretch = 2},
                                          [this, good] { exchange(*good); });
        closeWhileAsked(button, kPoints);
        rows.push_back(createReward({good->getItemType(), good->getItmeID(), good->getItemNum(), good->getDescribe()},
                                    button, good->getScorePrice()));
    }
    for (const auto& award : RZ::arena().allianceAwardsOnceDatas) {
        enum { OutOfReach, Waits };
        const int state = award->isEnchange;
        const bool wasTaken = state != OutOfReach && state != Waits;
        auto* button = page_.createButton(
            {.title = getLanguageText(wasTaken ? Taken : Take), .fontSize = wasTaken ? 26 : 32, .stretch = 2},
            [this, id = award->resIDC] { spend(RZ::ReciveAwardRequest{id}); });
        closeWhileAsked(button, kPoints, [state] { return state == Waits; });
        const RZArenaAwardsOnceData& row = *award->getCfgdata();
        rows.push_back(createReward({row.getItemType(), row.getEncID1(), row.getEncNum1(), row.getDescribe()}, button));
    }
    list_ = page_.showList(rows);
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

Node* ArenaRewards::createReward(const Reward& reward, RZControlButton* button, int price) {
    Node* node = page_.createRow();
    const Layout row(node);
    ThingLook look;
    engine::Ref<RZItemUserData> item;
    if (reward.type == ThingKind::Card) {
        look.takeCard(*RZCardUserData::createFromRow(reward.id)->getCfgdata());
    } else {
        item = RZ::bag().getItemUserDataById(reward.id);
        look = *item;
    }
    Node* cell = row.add(createItemCellByType(look, {.scale = 0.9f}), {0.02f, 0.5f}, {0, 0.5f});
    if (item) {
        follow(Layout(cell).text(
                   "", {0.86f, 0.11f},
                   {.font = kBoldFont, .size = 22, .color = engine::kWhite, .width = 0.8f, .anchor = {1, 0}}),
               [item] { return intToString(RZ::Bag::countOf(*item)); });
    }

    const float x = row.on(cell, {1.12f, 0}).x;
    const std::string name = reward.count > 1 ? look.name + " X " + intToString(reward.count) : look.name;
    const bool isDescribed = !reward.description.empty();
    row.text(name, {x, isDescribed ? 0.78f : 0.66f},
             {.size = 28, .color = kBrown, .width = 0.58f, .anchor = {0, 0.5f}});
    if (price > 0) {
        const Node* caption = row.text(getLanguageText(PointsWanted), {x, isDescribed ? 0.53f : 0.34f},
                                       {.font = kTitleFont, .size = 26, .color = kRed, .anchor = {0, 0.5f}});
        const Layout box(row.plate("value_bg.png", {0.14f, 0.25f}, row.on(caption, {1.1f, 0.5f}), {0, 0.5f}));
        box.text(intToString(price), {0.92f, 0.5f},
                 {.font = kBoldFont, .size = 24, .color = engine::kWhite, .anchor = {1, 0.5f}});
    }
    const float below = price > 0 ? 0.41f : 0.63f;
    row.text(reward.description, {x, below},
             {.size = 22,
              .color = kRed,
              .box = {0.56f, below - 0.07f},
              .horizontal = engine::HorizontalAlignment::Left,
              .anchor = {0, 1}});
    row.add(button, {0.975f, 0.5f}, {1, 0.5f});
    return node;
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
