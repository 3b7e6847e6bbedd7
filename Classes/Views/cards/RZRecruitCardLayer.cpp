#include "Views/cards/RZRecruitCardLayer.h"

#include "Component/Follow.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Ids.h"
#include "Data/ItemType.h"
#include "Data/Tips.h"
#include "Utils/Resources.h"
#include "Utils/Text.h"
#include "Views/cards/Openers.h"
#include "Views/cards/RecruitLesson.h"
#include "Views/framework/Questions.h"

#include <algorithm>
#include <cmath>

using engine::Node;
using engine::Sprite;

namespace {

constexpr int kDraw = 501513;
/// The function of the button for several cards while the lesson about recruiting is active. It is never unlocked, so
/// only the button for a single card is enabled.
constexpr int kClosedFunction = 99999999;
constexpr int kMostAtOnce = 10;  ///< the most cards to draw at once from a pool that doesn't name a count
constexpr int kMostInRequest = 255;

constexpr float kSecondsForEach = 2, kRest = 1;
constexpr std::size_t kFewestToGlide = 2;
/// How many cards to the left and right of the visible one are created in advance, for fast scrolling.
constexpr int kAhead = 3;

/// Creates a card in a frame. Returns an empty node if the card's table row or picture is missing.
Node* createFramedCard(int id) {
    if (!RZDataCache::sharedRZDataCache()->row<RZCardPropInfoData>(id)) return Node::create();
    const auto card = RZCardUserData::createFromRow(id);
    auto* picture = RZTeamCardSprite::create(card.get(), 0.8f, true);
    if (!picture->getHeroCard()->getTexture()) return Node::create();
    Sprite* frame = Sprite::create(getResourcePath("uipng/card_cl.png"));
    Layout(frame).add(picture, {0.5f, 0.5f});
    return frame;
}

/// Creates only the cards near the visible one, since a pool may hold hundreds. The first cards are never removed,
/// because the automatic scrolling jumps back to them.
void showCardsAround(engine::ScrollView& cards, const std::vector<int>& ids, engine::Size slot, int middle) {
    const auto isNear = [middle](int place) { return place <= kAhead || std::abs(place - middle) <= kAhead; };
    const Node& container = *cards.getContainer();
    for (const engine::Ref<Node>& card : std::vector(container.getChildren())) {
        if (!isNear(card->getTag())) card->removeFromParent();
    }
    for (int place = 0; place < std::ssize(ids); ++place) {
        if (!isNear(place) || container.getChildByTag(place)) continue;
        Node* card = createFramedCard(ids[place]);
        card->setPosition(slot.width * (static_cast<float>(place) + 0.5f), slot.height / 2);
        cards.addChild(card, 0, place);
    }
}

}  // namespace

LoadingData* LoadingRecruitCardData::create(engine::Ref<RZDrawoffUserData> pool, RZRecruitCardLayer::OnDraw onDraw) {
    return LoadingData::create({.name = "LoadingRecruitCardData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<RZRecruitCardLayer>(pool, std::move(onDraw))});
}

bool RZRecruitCardLayer::init() {
    leaveAnimation_ = Leaving::AtOnce;
    return RZBaseLayer::init(pool_->offer.extractTitle);
}

void RZRecruitCardLayer::build() {
    const Layout panel(background_.get());
    constexpr float kRoom = 0.17f;
    auto* description = panel.text(pool_->offer.extractDesc, {0.5f, 0.78f}, {.font = kBoldFont, .box = {0.75f, 0}});
    shrinkToFit(description, {0, kRoom * background_->getContentSize().height});
    // A long description starts below the title instead of covering it.
    const engine::Point title = panel.under(titleLabel_.get());
    if (panel.on(description, {0, 1}).y > title.y) panel.move(description, title, {0.5f, 1});
    addCards(panel);
    // The count of tickets stands below the price.
    const Sprite* ticket = addStock(panel);
    const float price = ticket ? 0.29f : 0.25f;
    follow(panel.text("", {0.5f, price},
                      {.box = {0.75f, ticket ? 2 * (price - panel.on(ticket, {0, 1}).y) : kRoom},
                       .vertical = engine::VerticalAlignment::Center}),
           [pool = pool_] { return pool->offer.extractPriceText; });
    addButtons(panel);
}

bool RZRecruitCardLayer::paysWithTickets() const {
    return pool_->item && pool_->item->getItemType() == ItemType::Currency;
}

/// Adds the view with the pool's cards. It shows one card at a time and scrolls by itself.
void RZRecruitCardLayer::addCards(const Layout& panel) {
    const std::vector<int> ids = splitToNumbers(pool_->offer.cardShow, ',');
    const auto [width, height] = background_->getContentSize();
    const engine::Size slot{width * 0.9f, height * 0.48f};
    cards_ = engine::ScrollView::create({width * 0.86f, height * 0.5f});
    cards_->setDirection(engine::ScrollDirection::Horizontal);
    cards_->setContainerSize({slot.width * static_cast<float>(ids.size()), slot.height});
    panel.add(cards_.get(), {0.07f, 0.25f}, {});
    follow(
        cards_.get(),
        [this, slot] { return static_cast<int>(std::lround(-cards_->getContentOffset().x / slot.width)); },
        [ids, slot](engine::ScrollView* cards, int middle) { showCardsAround(*cards, ids, slot, middle); });
    if (ids.size() < kFewestToGlide) return cards_->setTouchEnabled(false);
    const float duration = kSecondsForEach * static_cast<float>(ids.size());
    const float way = slot.width * static_cast<float>(ids.size() - 1);
    const auto glide = [this, duration, way, time = 0.0f, isDragged = false](float elapsed) mutable {
        time += elapsed;
        if (time > duration + kRest) time = 0, isDragged = false;
        isDragged |= cards_->isTouchMoved();
        if (!isDragged) cards_->setContentOffset({-way * std::min(time / duration, 1.0f), 0});
    };
    schedule("glide", glide);
}

Sprite* RZRecruitCardLayer::addStock(const Layout& panel) const {
    if (!paysWithTickets()) return nullptr;
    Sprite* icon = panel.picture(pool_->item->resName, {0.4f, 0.23f});
    icon->setScale(0.75f);
    const Sprite* times = panel.picture("item_x.png", panel.on(icon, {1.5f, 0.5f}), {0, 0.5f});
    follow(panel.text("", panel.on(times, {1.7f, 0.5f}), {.anchor = {0, 0.5f}}),
           [pool = pool_] { return pool->getItemCount(); });
    return icon;
}

void RZRecruitCardLayer::addButtons(const Layout& panel) {
    const int named = pool_->offer.continuousNum;
    const int several = std::clamp(named > 0 ? named : std::min(pool_->getItemCount(), kMostAtOnce), 1, kMostInRequest);
    const auto add = [&](int shown, int count, float x, float stretch, int function, int needed = 0) {
        auto* button = createButton(
            {.title = fillFormat(getLanguageText(kDraw), shown), .stretch = stretch, .functionId = function},
            [this, count] { onDraw(count); });
        panel.add(button, {x, 0.15f});
        disableWhileAsked(button, kDrawing, [pool = pool_, needed] { return pool->getItemCount() >= needed; });
    };
    if (pool_->offer.isNoUnitPrice && several > 1) {
        add(1, 1, 0.32f, 4.5f, isRecruitLesson() ? Function::FirstDraw : -1);
        add(several, several, 0.68f, 4.5f, isRecruitLesson() ? kClosedFunction : -1);
    } else {
        add(std::max(named, 1), 1, 0.5f, 6, 0, 1);
    }
}

void RZRecruitCardLayer::onDraw(int count) {
    const RZ::DrawCardRequest request{.drawType = pool_->getResIDC(), .drawCount = static_cast<std::uint8_t>(count)};
    doLeave(Closing::Confirmed);
    onDraw_(request);
}
