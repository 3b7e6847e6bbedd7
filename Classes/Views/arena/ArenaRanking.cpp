#include "Views/arena/ArenaRanking.h"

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
#include "Utils/Text.h"
#include "Views/arena/Openers.h"
#include "Views/arena/OtherPlayers.h"
#include "Views/arena/RZRankListLayer.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/framework/LoadingLayer.h"

#include <ranges>

using engine::Node;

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

constexpr auto kRanking = "arena's ranking";
constexpr int kListEnded = -100;  ///< what counts the challenges is below it in the last part of a ranking
constexpr engine::Color kRed{177, 13, 12}, kBrown{41, 14, 0};

bool endsRanking(const RZ::LoadAllianceRankResponse& part) {
    return part.times < kListEnded;
}

/// A knight's order may be under way: he isn't offered another.
bool awaitsChallenges() {
    return RZ::arena().challengeTimes <= 0 && isAsked(kItemUse);
}

}  // namespace

void ArenaRanking::listen() {
    for (auto& handler : listenToFights(&page_, FightKindsEnum::OnlyFirst)) page_.hear(std::move(handler));
    page_.hear([this](const RZ::LoadAllianceRankResponse& part) {
        if (endsRanking(part) && page_.isOpen(*this)) page_.show(*this);
    });
}

void ArenaRanking::show() {
    const Layout page(page_.content());
    const float top = page_.top();
    const auto addCounter = [&](int caption, float x, float anchor, int RZ::Arena::*value) {
        follow(
            page.text("", {x, top - 0.035f}, {.font = kTitleFont, .color = engine::kWhite, .anchor = {anchor, 0.5f}}),
            [caption, value] { return getLanguageText(caption) + " " + intToString(RZ::arena().*value); });
    };
    addCounter(OwnPlace, 0.06f, 0, &RZ::Arena::myRankNumber);
    addCounter(ChallengesLeft, 0.94f, 1, &RZ::Arena::challengeTimes);

    if (RZ::arena().allianceRankDatas.empty()) {
        page.text(page_.nothingText(Tip::Nothing), {0.5f, top / 2}, {.color = engine::kWhite});
        return;
    }
    std::vector<Node*> rows;
    addPlaces(rows, "前十强", true);
    addPlaces(rows, "挑战", false);
    auto* list = page_.showList(rows);
    // Opens where the player is, with the one behind him at the lower edge.
    const float row = page_.content()->getContentSize().height * RZRankListLayer::kRowHeight;
    const Node* own = ownRow_.get();
    list->setContentOffset({0, own ? 2 * row - own->getPositionY() : 0});
}

void ArenaRanking::addPlaces(std::vector<Node*>& rows, const std::string& title, bool areBest) {
    const auto [width, height] = page_.content()->getContentSize();
    Node* head = Node::create();
    head->setContentSize({width * RZRankListLayer::kListWidth, height * 0.055f});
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

Node* ArenaRanking::createPlace(const RZAllianceRankUserData& place) {
    Node* node = page_.createRow();
    const Layout row(node);
    row.text(place.playerName, {0.03f, 0.77f},
             {.font = kTitleFont, .size = 26, .color = kBrown, .width = 0.3f, .anchor = {0, 0.5f}});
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

RZControlButton* ArenaRanking::createPlaceButton(const RZAllianceRankUserData& place) {
    const auto named = [](int title) {
        return ButtonStyle{.title = getLanguageText(title), .fontSize = 32, .stretch = 2};
    };
    const std::string id = place.roleId;
    switch (place.status) {
        case Best:
            return closeWhileAsked(page_.createButton(named(Watch), [this, id] { watchTeam(&page_, id); }), kWatching);
        case InReach:
            return closeWhileAsked(page_.createButton(named(Challenge), [this, id] { challenge(id); }), kMeeting,
                                   [] { return !awaitsChallenges(); });
        case Own:
            return closeWhileAsked(
                page_.createButton({.frame = "btb_refrush.png"},
                                   [this] {
                                       page_.ask(
                                           RZ::LoadAllianceRankRequest{},
                                           {.key = kRanking,
                                            .answers = {[](const RZ::LoadAllianceRankResponse&) {}, kRefusedByNotice}});
                                   }),
                kRanking);
    }
    return nullptr;
}

/// When the player has no challenge left, a knight's order gives him new ones.
void ArenaRanking::challenge(const std::string& roleId) {
    if (RZ::arena().challengeTimes > 0) {
        return askForFight(&page_, RZ::ReadyAllianceRankRequest{roleId},
                           {.lookAgain = {RZ::LoadAllianceRankRequest{}}});
    }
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

LoadingData* LoadingRankListData::create() {
    LoadingDataUnit ranking = serverRequest<RZ::LoadAllianceRankResponse>(RZ::LoadAllianceRankRequest{});
    ranking.reply = endsRanking;
    return LoadingData::create(
        {.name = "LoadingRankListData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay"), ranking,
                   serverRequest<RZ::LoadGameFragmentsDataResponse>(RZ::LoadGameFragmentsDataRequest{})},
         .view = makeScreen<RZRankListLayer>()});
}
