#include "Component/GridList.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Tips.h"
#include "UserData/RZQueueUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Utils/Text.h"
#include "Views/cards/CardActivity.h"
#include "Views/cards/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "engine/drawing/TextureCache.h"

#include <algorithm>

using engine::Ref;

namespace {

constexpr int kTitle = 500043, kNoCards = 501511;

constexpr int kColumns = 3;
constexpr float kCardScale = 0.5f;
constexpr int kAhead = 3 * kColumns;

/// Loads the pictures of the rows that come next, so that fast scrolling doesn't show empty cards.
void readPicturesAhead(const RZ::Records<RZCardUserData>& cards, int index) {
    for (const int next : {index - kAhead, index + kAhead}) {
        if (next >= 0 && next < std::ssize(cards)) engine::TextureCache::shared().addImage(cards[next]->getResName());
    }
}

/// The page with the player's cards, the strongest first: to look at them, or to pick one.
class RZFriendLayer : public RZBaseScene {
public:
    /// For whom the player picks a card: for a place (1 to 5) of a team, or for another card that needs a servant.
    /// `team` and `served` are both null when he only looks at his cards.
    struct Purpose {
        Ref<RZQueueUserData> team;
        int place = 0;
        Ref<RZCardUserData> served;
        LoadingFriendData::OnChosen onChosen;

        bool isCollection() const { return !team && !served; }
    };

    explicit RZFriendLayer(Purpose purpose) : purpose_(std::move(purpose)) {}
    bool init() override;
    void build() override;

private:
    RZ::Records<RZCardUserData> findCards() const;
    bool canServe(const RZCardUserData& card) const;
    void fillCell(const Layout& cell, RZCardUserData* card) const;
    void choose(RZCardUserData* card);

    Purpose purpose_;
    RZ::Records<RZCardUserData> cards_;
};

LoadingData* createOpener(const RZFriendLayer::Purpose& purpose) {
    return LoadingData::create({.name = "LoadingFriendData",
                                .units = {spriteSheet("ui-common")},
                                .view = makeScreen<RZFriendLayer>(purpose),
                                .sceneTag = 609});
}

}  // namespace

LoadingData* LoadingFriendData::create() {
    return createOpener({});
}

LoadingData* LoadingFriendData::create(Ref<RZQueueUserData> team, int place, OnChosen onChosen) {
    return createOpener({.team = team, .place = place, .served = {}, .onChosen = std::move(onChosen)});
}

LoadingData* LoadingFriendData::create(Ref<RZCardUserData> served, OnChosen onChosen) {
    return createOpener({.team = {}, .served = served, .onChosen = std::move(onChosen)});
}

bool RZFriendLayer::init() {
    return initNoneBottom(getLanguageText(kTitle));
}

void RZFriendLayer::build() {
    RZ::player().sortCardsByPower();
    cards_ = findCards();
    RZ::player().newCardCount = 0;

    const Layout page(background_.get());
    const auto [width, height] = background_->getContentSize();
    auto* grid =
        GridList::create({width * 0.96f, height * 0.87f}, kColumns,
                         RZCardUserData::getBlankCardSize().height * kCardScale, [this](const Layout& cell, int index) {
                             fillCell(cell, cards_[index].get());
                             readPicturesAhead(cards_, index);
                         });
    grid->setTouched([this](int index) { choose(cards_[index].get()); });
    page.add(grid, {0.02f, 0}, {0, 0});
    grid->showAll(cards_.size());
    grid->setContentOffset(grid->minContainerOffset());
    if (cards_.empty()) page.text(getLanguageText(kNoCards), {0.5f, 0.5f}, {.size = 40, .box = {0.9f, 0}});

    if (!purpose_.isCollection()) return;
    page.text(formatString("%d/%d", RZ::player().countCards(), RZ::player().cardCapacity), {0.5f, 0.9f},
              {.anchor = {0.5f, 0.7f}});
}

RZ::Records<RZCardUserData> RZFriendLayer::findCards() const {
    const RZ::Records<RZCardUserData>& all = RZ::player().cardUserDatas;
    RZ::Records<RZCardUserData> cards;
    std::ranges::copy_if(all, std::back_inserter(cards), [&](const Ref<RZCardUserData>& card) {
        if (card->isDrillMaster() || card->isServant) return false;
        if (purpose_.team) return purpose_.team->canTake(*card, purpose_.place);
        return !purpose_.served || canServe(*card);
    });
    if (purpose_.isCollection()) {
        for (const auto& card : all) card->isNew = false;
    }
    return cards;
}

/// Whether the card can become the servant. It must have no servants itself, its team must not be away, and it must not
/// be in a reincarnation. The player's hero never serves. Neither the card nor the first card of its evolution line may
/// be in the default team.
bool RZFriendLayer::canServe(const RZCardUserData& card) const {
    if (&card == purpose_.served.get() || card.isMainCard || card.isReincarnate) return false;
    if (card.getIsFighting() || card.isHasServant) return false;
    const RZQueueUserData* team = RZ::teams().getDefaultQueue();
    return !team || std::ranges::none_of(team->getCards(), [&](const RZCardUserData* member) {
        return member == &card || member->resIDC == card.getFeed();
    });
}

void RZFriendLayer::fillCell(const Layout& cell, RZCardUserData* card) const {
    constexpr const char* kBars[] = {"card_war_bar.png", "card_loot_bar.png", "card_patrol_bar.png"};
    auto* picture = cell.add(RZTeamCardSprite::create(card, kCardScale), {0.625f, 1}, {0.5f, 1});
    const int team = getTeamAway(card, purpose_.team ? purpose_.team->index : 0);
    if (team > 0) Layout(picture).picture(kBars[team - 1], {0.5f, 0.5f});
}

void RZFriendLayer::choose(RZCardUserData* card) {
    if (isLeaving_) return;
    if (purpose_.isCollection()) {
        return LoadingLayer::showSingleLayer(LoadingCardData::create(card, kCardViewOwn), this);
    }
    const Ref<RZCardUserData> chosen(card);
    if (const auto tell = std::exchange(purpose_.onChosen, nullptr)) tell(chosen.get());
    doLeave();
}
