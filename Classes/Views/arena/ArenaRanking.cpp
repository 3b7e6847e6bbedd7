#include "Views/arena/ArenaRanking.h"

#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/LoadAllianceRankRequest.h"
#include "Protocol/LoadAllianceRankResponse.h"
#include "Protocol/LoadGameFragmentsDataRequest.h"
#include "Protocol/LoadGameFragmentsDataResponse.h"
#include "Protocol/ReadyAllianceRankRequest.h"
#include "UserData/Arena.h"
#include "UserData/Bag.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Text.h"
#include "Views/arena/FightHosts.h"
#include "Views/arena/Openers.h"
#include "Views/arena/OtherPlayers.h"
#include "Views/arena/RZRankListLayer.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"

#include <algorithm>
#include <ranges>

using engine::Node;
using engine::Point;

namespace {

enum Words {
    Points = 502042,
    Place = 502043,
    OwnPoints = 502044,
    Watch = 502045,
    Challenge = 502046,
    OwnPlace = 502047,
    ChallengesLeft = 502048,
};
enum Status { Hidden = 0, Best = 1, InReach = 2, Own = 3, Behind = 4 };

/// `Question::key` of the ranking: when the player refreshes it, and when he has no challenges left.
constexpr auto kRanking = "arena's ranking", kChallengesLeft = "arena's challenges";
/// The ranking comes in several messages. In the last one, `times` is below this value.
constexpr int kListEnded = -100;
constexpr engine::Color kRed{177, 13, 12};
constexpr float kButtonWidth = 0.14f;  ///< width and height of a row's button, as a fraction of the row's width

bool endsRanking(const RZ::LoadAllianceRankResponse& part) {
    return part.times < kListEnded;
}

/// Whether the player has no challenges left, but may have new ones: on a new day, or since he has just used a knight's
/// order. The buttons for challenges are disabled then, since they would offer him another knight's order.
bool awaitsChallenges() {
    const bool isAnyAsked = isAsked(kChallengesLeft) || isAsked(kItemUse) || isAsked(kNewChallenges);
    return isAnyAsked && RZ::arena().challengeTimes <= 0;
}

}  // namespace

void ArenaRanking::listen() {
    hostFights(&page_, FightKindsEnum::OnlyFirst, [this] { askForPlaces(); });
    page_.hear([this](const RZ::LoadAllianceRankResponse& part) {
        if (endsRanking(part) && page_.isOpen(*this)) page_.show(*this);
    });
}

void ArenaRanking::askForPlaces() {
    page_.ask(RZ::LoadAllianceRankRequest{}, {.key = kRanking,
                                              .answers = {[](const RZ::LoadAllianceRankResponse&) {}, kRefusedByNotice},
                                              .patience = kShortPatience});
}

void ArenaRanking::show() {
    const Layout page(page_.content());
    // Both captions end at the same x, with their values to the right.
    const auto addCounter = [&](int tip, float y, float anchor, int RZ::Arena::*value) {
        const std::string caption = getLanguageText(tip);
        auto* line = page.text(caption, {}, {.font = kTitleFont, .color = engine::kWhite});
        page.move(line, {0.85f - page.widthOf(line), y}, {0, anchor});
        follow(line, [caption, value] { return caption + " " + intToString(RZ::arena().*value); });
        return page.under(line).y;
    };
    const float below = addCounter(OwnPlace, 0.77f, 0.5f, &RZ::Arena::myRankNumber);
    addCounter(ChallengesLeft, below, 1, &RZ::Arena::challengeTimes);

    std::vector<Node*> rows;
    addPlaces(rows, "前十强", true);
    addPlaces(rows, "挑战", false);
    auto* list = page_.showList(rows);
    const auto& places = RZ::arena().allianceRankDatas;
    if (places.empty() && page_.getLoadingData()->isIncomplete) {
        page.text(page_.nothingText(Tip::Nothing), {0.5f, 0.4f}, {.color = engine::kWhite});
    }
    showOwnRow(*list);
}

/// Scrolls the list so that the row below the player's own is at the list's lower edge. If the player has the first
/// place, his own row is there.
void ArenaRanking::showOwnRow(engine::ScrollView& list) const {
    const Node* own = ownRow_.get();
    if (!own) return list.setContentOffset({});
    const bool isBest = RZ::arena().allianceRankDatas.back()->status == Own;
    const float height = own->getContentSize().height, lowerEdge = own->getPositionY() - height;
    list.setContentOffset({0, std::min(0.0f, (isBest ? 0 : height) - lowerEdge)});
}

void ArenaRanking::addPlaces(std::vector<Node*>& rows, const std::string& title, bool areBest) {
    Node* head = Node::create();
    const engine::Size row = engine::Sprite::createWithSpriteFrameName("cellbg.png")->getContentSize();
    head->setContentSize({row.width, row.height * 0.4f});
    const Layout line(head);
    const Node* words =
        line.text(title, {0.5f, 0}, {.font = kTitleFont, .size = 40, .color = engine::kWhite, .anchor = {0.5f, 0}});
    line.picture("rank_des_log.png", line.on(words, {0, 0.5f}), {1, 0.5f});
    line.picture("rank_des_log.png", line.on(words, {1, 0.5f}), {1, 0.5f})->setRotation(180);
    rows.push_back(head);

    for (const auto& place : RZ::arena().allianceRankDatas | std::views::reverse) {
        if (place->status == Hidden || (place->status == Best) != areBest) continue;
        rows.push_back(createPlace(*place));
        if (place->status == Own) ownRow_ = rows.back();
    }
}

Node* ArenaRanking::createPlace(const RZAllianceRankUserData& place) {
    Node* node = Node::create();
    const Layout ground(RZRankListLayer::addGround(node));
    const Layout row(node);
    const float margin = page_.content()->getContentSize().width * 0.03f / node->getContentSize().width;
    const float above = row.fromWidth(margin);
    if (place.status != Behind) {
        Node* caption = ground.text(getLanguageText(Points), {margin / 2, above},
                                    {.font = kTitleFont, .color = kRed, .anchor = {0, 0}});
        engine::Label* points = RZRankListLayer::addValue(ground, caption, place.score, kBoldFont);
        // The ranking doesn't know what the player has spent since it came.
        if (place.status == Own) follow(points, [] { return RZ::arena().allianceScore; });
    }
    row.text(fillFormat(getLanguageText(Place), place.rank), {0.2f, 0.5f}, {.font = kTitleFont, .color = kRed});
    row.text(place.playerName, {margin, 1 - above},
             {.font = kTitleFont, .color = {41, 41, 0}, .width = 0.8f, .anchor = {0, 1}});
    RZControlButton* button = createPlaceButton(place);
    const float end = 1 - margin / 4;
    if (place.status == Own) {
        follow(row.text("", {0.4f, 0.5f}, {.font = kTitleFont, .color = kRed, .anchor = {0, 0.5f}}),
               [] { return fillFormat(getLanguageText(OwnPoints), RZ::arena().allianceScore); });
    } else {
        addHeads(row, place.cards,
                 {.most = 4, .at = {0.44f, above}, .end = end - kButtonWidth - 0.01f, .showRarity = true});
    }
    if (button) row.add(button, {end, 0.5f}, {1, 0.5f});
    return node;
}

RZControlButton* ArenaRanking::createPlaceButton(const RZAllianceRankUserData& place) {
    const float side = engine::Sprite::createWithSpriteFrameName("cellbg.png")->getContentSize().width * kButtonWidth;
    const auto named = [side](int title) { return ButtonStyle{.title = getLanguageText(title), .size = {side, side}}; };
    const std::string id = place.roleId;
    switch (place.status) {
        case Best:
            return disableWhileAsked(page_.createButton(named(Watch), [this, id] { watchTeam(&page_, id); }),
                                     kWatching);
        case InReach:
            return disableWhileAsked(page_.createButton(named(Challenge), [this, id] { challenge(id); }), kMeeting,
                                     [] { return !awaitsChallenges() && !isAsked(kRanking); });
        case Own:
            return disableWhileAsked(page_.createButton({.frame = "btb_refrush.png"}, [this] { askForPlaces(); }),
                                     kRanking);
    }
    return nullptr;
}

/// Asks for a fight against this player. If no challenges are left, offers a knight's order, which gives new ones.
void ArenaRanking::challenge(const std::string& roleId) {
    if (RZ::arena().challengeTimes > 0) {
        return askForFight(&page_, RZ::ReadyAllianceRankRequest{roleId},
                           {.lookAgain = {RZ::LoadAllianceRankRequest{}}, .patience = kShortPatience});
    }
    // A new day may have begun, which gives new challenges. Then he doesn't need a knight's order.
    const auto goOn = [this, roleId](const RZ::LoadAllianceRankResponse& part) {
        if (!RZ::isFirstPart(part)) return false;
        // The answer may be late, and the player may have turned to something else.
        if (!page_.isRunning() || !page_.isOpen(*this)) return true;
        RZ::arena().challengeTimes > 0 ? challenge(roleId) : offerOrder();
        return true;
    };
    page_.ask(RZ::LoadAllianceRankRequest{},
              {.key = kChallengesLeft, .answers = {goOn}, .patience = kLongestPatience, .patienceAfterNotice = 1});
}

void ArenaRanking::offerOrder() {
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

bool isArenaOpen(Node* page) {
    constexpr int kLevel = 15, kClosed = 501544;
    if (RZ::player().level >= kLevel) return true;
    showFloatingText(getLanguageText(kClosed), page, {0, 255, 0}, {0.6f, 0.65f});
    return false;
}

LoadingData* LoadingRankListData::create() {
    LoadingDataUnit ranking = serverRequest<RZ::LoadAllianceRankResponse>(RZ::LoadAllianceRankRequest{});
    ranking.reply = endsRanking;
    return LoadingData::create(
        {.name = "LoadingRankListData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay"), ranking,
                   serverRequest<RZ::LoadGameFragmentsDataResponse>(RZ::LoadGameFragmentsDataRequest{})},
         .view = makeScreen<RZRankListLayer>()});
}
