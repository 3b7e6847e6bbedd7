#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/RZConfirmSprite.h"
#include "Component/Stack.h"
#include "Data/AwardTables.h"
#include "Data/Ids.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Protocol/AddItemNoticeResponse.h"
#include "Protocol/ExchangeItemRequest.h"
#include "Protocol/LoadAllianceRankRequest.h"
#include "Protocol/LoadAllianceRankResponse.h"
#include "Protocol/LoadRankAwardOnceRequest.h"
#include "Protocol/NoticeResponse.h"
#include "Protocol/RankAwardOnceResponse.h"
#include "Protocol/ReadyAllianceRankRequest.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "Protocol/ReciveAwardRequest.h"
#include "Protocol/UpdateContainerItemResponse.h"
#include "Protocol/UpdateRolePropResponse.h"
#include "Protocol/WatchTeamRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/Arena.h"
#include "UserData/Bag.h"
#include "Utils/Text.h"
#include "Utils/Time.h"
#include "Views/arena/OtherPlayers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"

#include <algorithm>
#include <ranges>

using engine::Node;
using engine::Point;

namespace {

enum Words {
    PointsWanted = 502038,
    Exchange = 502039,
    Take = 502040,
    Taken = 502041,
    Points = 502042,
    Place = 502043,
    OwnPoints = 502044,
    Watch = 502045,
    Challenge = 502046,
    OwnPlace = 502047,
    ChallengesLeft = 502048,
    TimeLeft = 502049,
    Ranking = 502050,
    Rewards = 502051,
    SeasonReward = 502052,
    Exchanged = 502081,
    TooFewPoints = 110007
};
enum Status { Hidden = 0, Best = 1, InReach = 2, Own = 3, Behind = 4 };

constexpr int kListEnded = -100;  ///< what counts the challenges is below it in the last part of a ranking
constexpr engine::Color kRed{177, 13, 12}, kBrown{41, 14, 0}, kGreen{0, 255, 0};
constexpr float kListWidth = 0.93f, kRowHeight = 0.137f;

bool endsRanking(const RZ::LoadAllianceRankResponse& part) {
    return part.times < kListEnded;
}

/// The arena. One tab shows the ranking, with the rivals whom the player can challenge, the other what his points buy
/// and what he gets for them.
class RZRankListLayer : public RZBaseScene {
public:
    bool init() override { return initNoneBottom("竞技场"); }
    void build() override;

private:
    enum class Tab { Ranking, Rewards };

    void listen();
    void listenToRewards();
    void show(Tab tab);
    void showList(const std::vector<Node*>& rows);
    Node* createRow() const;

    // --- The ranking.
    void showRanking();
    void addPlaces(std::vector<Node*>& rows, const std::string& title, bool areBest);
    Node* createPlace(const RZAllianceRankUserData& place);
    RZControlButton* createPlaceButton(const RZAllianceRankUserData& place);
    void challenge(RZControlButton* pressed, const std::string& roleId);

    // --- The rewards.
    struct Reward {
        int type, id, count;
        std::string description;
    };
    void showRewards();
    void tick();
    Node* createReward(const Reward& reward, RZControlButton* button, int price = 0);
    void exchange(RZControlButton* pressed, const RZArenaAwardsData& good);

    Tab tab_ = Tab::Ranking;
    engine::Ref<RZControlButton> rankingTab_, rewardsTab_;
    float top_ = 0;  ///< below the tabs
    engine::Ref<Node> content_;
    engine::Ref<engine::ScrollView> list_;
    engine::WeakRef<Node> ownRow_;
    int secondsLeft_ = 0;  ///< of the season
};

void RZRankListLayer::build() {
    rankingTab_ = addTab(TabSide::Left, Ranking, [this] { show(Tab::Ranking); });
    rewardsTab_ = addTab(TabSide::Right, Rewards, [this] {
        RZ::sendMsg(RZ::LoadRankAwardOnceRequest{});
        show(Tab::Rewards);
    });
    top_ = Layout(background_.get()).under(rankingTab_.get()).y;
    listen();
    listenToRewards();
    show(Tab::Ranking);
}

void RZRankListLayer::listen() {
    for (auto& handler : listenToFights(this, FightKindsEnum::OnlyFirst)) hear(std::move(handler));
    hear(listenToTeams(this));
    hear([this](const RZ::ReadyToPVPResponse&) { endWaiting(); });
    hear([this](const RZ::NoticeResponse& notice) {
        endWaiting();
        RZTipHelper::ShowErrorMessageUnit(notice.infoUnit, this);
    });
    hear([this](const RZ::LoadAllianceRankResponse& part) {
        // With the points that an exchange has left.
        if (tab_ == Tab::Rewards) endWaiting();
        if (endsRanking(part) && tab_ == Tab::Ranking) show(tab_);
    });
}

void RZRankListLayer::listenToRewards() {
    hear([this](const RZ::RankAwardOnceResponse&) {
        endWaiting();
        if (tab_ != Tab::Rewards) return;
        const Point offset = list_->getContentOffset();
        show(tab_);
        list_->setContentOffset(offset);
    });
    hear([](const RZ::AddItemNoticeResponse& reward) {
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
    const auto say = [this] { showFloatingText(getLanguageText(Exchanged), background_.get(), kGreen, {0.6f, 0.65f}); };
    hear([this, say](const RZ::UpdateRolePropResponse& change) {
        const auto isMoney = [](const RZ::PropertyUnit& unit) {
            return unit.name == "unionDoller" || unit.name == "cash" || unit.name == "coin" || unit.name == "quantity";
        };
        if (tab_ == Tab::Rewards && std::ranges::any_of(change.propUnits, isMoney)) say();
    });
    hear([say](const RZ::UpdateContainerItemResponse& change) {
        constexpr int kRemoved = 2, kBelowFragments = 30017999, kAboveFragments = 30019000;
        const int item = change.addItemUnit.cfgID;
        if (change.updateType != kRemoved && item > kBelowFragments && item < kAboveFragments) say();
    });
}

void RZRankListLayer::show(Tab tab) {
    tab_ = tab;
    rankingTab_->setEnabled(tab != Tab::Ranking);
    rewardsTab_->setEnabled(tab != Tab::Rewards);
    unschedule("season");
    if (content_) content_->removeFromParent();
    content_ = Node::create();
    content_->setContentSize(background_->getContentSize());
    background_->addChild(content_.get(), -1);
    Layout(content_.get()).plate("arena_panel1.png", {1, top_ + 0.005f}, {0.5f, 0}, {0.5f, 0});
    tab == Tab::Ranking ? showRanking() : showRewards();
}

void RZRankListLayer::showList(const std::vector<Node*>& rows) {
    const auto [width, height] = content_->getContentSize();
    list_ = createStack({width * kListWidth, height * (top_ - 0.085f)}, rows);
    Layout(content_.get()).add(list_.get(), {0.5f, 0.015f}, {0.5f, 0});
}

Node* RZRankListLayer::createRow() const {
    const auto [width, height] = background_->getContentSize();
    Node* row = Node::create();
    row->setContentSize({width * kListWidth, height * kRowHeight});
    Layout(row).plate("cellbg.png", {1, 0.96f}, {0.5f, 0.5f});
    return row;
}

// --- The ranking

void RZRankListLayer::showRanking() {
    const Layout page(content_.get());
    const auto addCounter = [&](int caption, float x, float anchor, int RZ::Arena::*value) {
        follow(
            page.text("", {x, top_ - 0.035f}, {.font = kTitleFont, .color = engine::kWhite, .anchor = {anchor, 0.5f}}),
            [caption, value] { return getLanguageText(caption) + " " + intToString(RZ::arena().*value); });
    };
    addCounter(OwnPlace, 0.06f, 0, &RZ::Arena::myRankNumber);
    addCounter(ChallengesLeft, 0.94f, 1, &RZ::Arena::challengeTimes);

    std::vector<Node*> rows;
    addPlaces(rows, "前十强", true);
    addPlaces(rows, "挑战", false);
    showList(rows);
    // Opens where the player is, with the one behind him at the lower edge.
    const float row = background_->getContentSize().height * kRowHeight;
    const Node* own = ownRow_.get();
    list_->setContentOffset({0, own ? 2 * row - own->getPositionY() : 0});
}

void RZRankListLayer::addPlaces(std::vector<Node*>& rows, const std::string& title, bool areBest) {
    const auto [width, height] = background_->getContentSize();
    Node* head = Node::create();
    head->setContentSize({width * kListWidth, height * 0.055f});
    const Layout line(head);
    const Node* words = line.text(title, {0.5f, 0.5f}, {.font = kTitleFont, .size = 36, .color = engine::kWhite});
    line.picture("rank_des_log.png", line.on(words, {-0.1f, 0.5f}), {1, 0.5f});
    line.picture("rank_des_log.png", line.on(words, {1.1f, 0.5f}), {1, 0.5f})->setRotation(180);
    rows.push_back(head);

    for (const auto& place : RZ::arena().allianceRankDatas | std::views::reverse) {
        if (place->status == Hidden || (place->status == Best) != areBest) continue;
        rows.push_back(createPlace(*place));
        if (place->status == Own) ownRow_ = rows.back();
    }
}

Node* RZRankListLayer::createPlace(const RZAllianceRankUserData& place) {
    Node* node = createRow();
    const Layout row(node);
    row.text(place.playerName, {0.03f, 0.77f}, {.font = kTitleFont, .size = 26, .color = kBrown, .anchor = {0, 0.5f}});
    row.text(fillFormat(getLanguageText(Place), place.rank), {0.03f, 0.5f},
             {.font = kTitleFont, .size = 28, .color = kRed, .anchor = {0, 0.5f}});
    if (place.status != Behind) {
        const Node* caption = row.text(getLanguageText(Points), {0.03f, 0.22f},
                                       {.font = kTitleFont, .size = 24, .color = kRed, .anchor = {0, 0.5f}});
        const Layout box(row.plate("value_bg.png", {0.15f, 0.25f}, row.on(caption, {1.1f, 0.5f}), {0, 0.5f}));
        box.text(intToString(place.score), {0.92f, 0.5f},
                 {.font = kBoldFont, .size = 24, .color = engine::kWhite, .anchor = {1, 0.5f}});
    }
    if (place.status == Own) {
        follow(row.text("", {0.42f, 0.5f}, {.font = kTitleFont, .color = kRed, .anchor = {0, 0.5f}}),
               [] { return fillFormat(getLanguageText(OwnPoints), RZ::arena().allianceScore); });
    } else {
        addHeads(row, place.cards, 4, {0.33f, 0.5f}, 0.68f);
    }
    if (RZControlButton* button = createPlaceButton(place)) row.add(button, {0.975f, 0.5f}, {1, 0.5f});
    return node;
}

RZControlButton* RZRankListLayer::createPlaceButton(const RZAllianceRankUserData& place) {
    const auto named = [](int title) {
        return ButtonStyle{.title = getLanguageText(title), .fontSize = 32, .stretch = 2};
    };
    const std::string id = place.roleId;
    switch (place.status) {
        case Best:
            return createButton(named(Watch), [id] { RZ::sendMsg(RZ::WatchTeamRequest{id}); });
        case InReach:
            return createButton(named(Challenge), [this, id](RZControlButton* pressed) { challenge(pressed, id); });
        case Own:
            return createButton({.frame = "btb_refrush.png"}, [] { RZ::sendMsg(RZ::LoadAllianceRankRequest{}); });
    }
    return nullptr;
}

/// When the player has no challenge left, a knight's order gives him new ones.
void RZRankListLayer::challenge(RZControlButton* pressed, const std::string& roleId) {
    if (RZ::arena().challengeTimes > 0) return sendOnce(pressed, RZ::ReadyAllianceRankRequest{roleId});
    constexpr int kUse = 130011, kBuy = 130012, kLater = 130013;
    const engine::Ref<RZItemUserData> order = RZ::bag().getItemUserDataById(Item::KnightOrder);
    const bool hasSome = order->count > 0;
    LoadingLayer::pushLayer(LoadingWaringData::create({.kind = hasSome ? kWarningUseKnightCard : kWarningBuyKnightCard,
                                                       .title = getLanguageText(hasSome ? kUse : kBuy),
                                                       .message = getLanguageText(kLater),
                                                       .question = order->getDescription(),
                                                       .data = order}),
                            true);
}

// --- The rewards

void RZRankListLayer::showRewards() {
    const Layout page(content_.get());
    const Layout::TextLook look{.font = kTitleFont, .size = 26, .color = engine::kWhite, .anchor = {0, 0.5f}};
    follow(page.text("", {0.06f, top_ - 0.022f}, look),
           [] { return fillFormat(getLanguageText(OwnPoints), RZ::arena().allianceScore); });
    secondsLeft_ = RZ::arena().allianceRemainTime;
    follow(page.text("", {0.06f, top_ - 0.052f}, look),
           [this] { return getLanguageText(TimeLeft) + formatDuration(secondsLeft_); });
    page.add(createButton({.frame = "btb_refrush.png"}, [] { RZ::sendMsg(RZ::LoadRankAwardOnceRequest{}); }),
             {0.95f, top_ - 0.036f}, {1, 0.5f})
        ->setScale(0.8f);
    schedule(
        "season", [this](float) { tick(); }, 1);

    std::vector<Node*> rows;
    for (const auto* good : RZDataCache::sharedRZDataCache()->rows<RZArenaAwardsData>()) {
        auto* button = createButton({.title = getLanguageText(Exchange), .fontSize = 32, .stretch = 2},
                                    [this, good](RZControlButton* pressed) { exchange(pressed, *good); });
        rows.push_back(createReward({good->getItemType(), good->getItmeID(), good->getItemNum(), good->getDescribe()},
                                    button, good->getScorePrice()));
    }
    for (const auto& award : RZ::arena().allianceAwardsOnceDatas) {
        enum { OutOfReach, Waits };
        const int state = award->isEnchange;
        const bool wasTaken = state != OutOfReach && state != Waits;
        auto* button = createButton(
            {.title = getLanguageText(wasTaken ? Taken : Take), .fontSize = wasTaken ? 26 : 32, .stretch = 2},
            [this, id = award->resIDC](RZControlButton* pressed) { sendOnce(pressed, RZ::ReciveAwardRequest{id}); });
        button->setEnabled(state == Waits);
        const RZArenaAwardsOnceData& row = *award->getCfgdata();
        rows.push_back(createReward({row.getItemType(), row.getEncID1(), row.getEncNum1(), row.getDescribe()}, button));
    }
    showList(rows);
}

/// The next season begins where this one ends.
void RZRankListLayer::tick() {
    secondsLeft_ = std::max(secondsLeft_ - 1, 0);
    if (secondsLeft_ > 0) return;
    unschedule("season");
    RZ::sendMsg(RZ::LoadRankAwardOnceRequest{});
}

Node* RZRankListLayer::createReward(const Reward& reward, RZControlButton* button, int price) {
    constexpr int kCard = 1;
    Node* node = createRow();
    const Layout row(node);
    ThingLook look;
    engine::Ref<RZItemUserData> item;
    if (reward.type == kCard) {
        look.takeCard(*RZCardUserData::createFromRow(reward.id)->getCfgdata());
    } else {
        item = RZ::bag().getItemUserDataById(reward.id);
        look = *item;
    }
    Node* cell = row.add(createItemCellByType(look, {.scale = 0.9f}), {0.02f, 0.5f}, {0, 0.5f});
    if (item) {
        follow(Layout(cell).text("", {0.86f, 0.11f},
                                 {.font = kBoldFont, .size = 22, .color = engine::kWhite, .anchor = {1, 0}}),
               [item] { return intToString(item->count); });
    }

    const float x = row.on(cell, {1.12f, 0}).x;
    const std::string name = reward.count > 1 ? look.name + " X " + intToString(reward.count) : look.name;
    const bool isDescribed = !reward.description.empty();
    row.text(name, {x, isDescribed ? 0.78f : 0.66f}, {.size = 28, .color = kBrown, .anchor = {0, 0.5f}});
    if (price > 0) {
        const Node* caption = row.text(getLanguageText(PointsWanted), {x, isDescribed ? 0.48f : 0.34f},
                                       {.font = kTitleFont, .size = 26, .color = kRed, .anchor = {0, 0.5f}});
        const Layout box(row.plate("value_bg.png", {0.14f, 0.25f}, row.on(caption, {1.1f, 0.5f}), {0, 0.5f}));
        box.text(intToString(price), {0.92f, 0.5f},
                 {.font = kBoldFont, .size = 24, .color = engine::kWhite, .anchor = {1, 0.5f}});
    }
    row.text(reward.description, {x, price > 0 ? 0.32f : 0.62f},
             {.size = 22,
              .color = kRed,
              .box = {0.56f, 0},
              .horizontal = engine::HorizontalAlignment::Left,
              .anchor = {0, 1}});
    row.add(button, {0.975f, 0.5f}, {1, 0.5f});
    return node;
}

void RZRankListLayer::exchange(RZControlButton* pressed, const RZArenaAwardsData& good) {
    if (good.getScorePrice() > RZ::arena().allianceScore) return RZConfirmSprite::show(getLanguageText(TooFewPoints));
    sendOnce(pressed, RZ::ExchangeItemRequest{good.getFID(), 1});
}

}  // namespace

LoadingData* LoadingRankListData::create() {
    LoadingDataUnit ranking = serverRequest<RZ::LoadAllianceRankResponse>(RZ::LoadAllianceRankRequest{});
    ranking.reply = endsRanking;
    return LoadingData::create(
        {.name = "LoadingRankListData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay"), ranking},
         .view = makeScreen<RZRankListLayer>()});
}
