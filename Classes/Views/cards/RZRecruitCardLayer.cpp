#include "Views/cards/RZRecruitCardLayer.h"

#include "Component/Follow.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Utils/Resources.h"
#include "Utils/Text.h"
#include "Views/cards/Openers.h"
#include "Views/cards/RecruitLesson.h"
#include "Views/framework/Questions.h"

#include <algorithm>

using engine::Node;
using engine::Sprite;

namespace {

constexpr int kDraw = 501513;
/// While the player learns to recruit, only one card at a time is open to him.
constexpr int kLessonFunction = 70013101, kClosedFunction = 99999999;
constexpr int kMostAtOnce = 10;  ///< of a pool that names no number
constexpr int kMostInRequest = 255;

constexpr float kSecondsForEach = 2, kRest = 1;
constexpr std::size_t kFewestToGlide = 3;

}  // namespace

LoadingData* LoadingRecruitCardData::create(engine::Ref<RZDrawoffUserData> pool, RZRecruitCardLayer::Draw draw) {
    return LoadingData::create({.name = "LoadingRecruitCardData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<RZRecruitCardLayer>(pool, std::move(draw))});
}

bool RZRecruitCardLayer::init() {
    leaveAnimation_ = Leaving::AtOnce;
    return RZBaseLayer::init(pool_->offer.extractTitle);
}

void RZRecruitCardLayer::build() {
    const Layout panel(background_.get());
    panel.text(pool_->offer.extractDesc, {0.5f, 0.79f},
               {.font = kBoldFont, .box = {0.75f, 0.08f}, .vertical = engine::VerticalAlignment::Center});
    panel.text(pool_->offer.extractPriceText, {0.5f, 0.26f}, {.size = 25});
    addCards(panel);
    addStock(panel);
    addButtons(panel);
}

void RZRecruitCardLayer::addCards(const Layout& panel) {
    constexpr float kCardScale = 0.85f;
    const std::vector<int> ids = splitToNumbers(pool_->offer.cardShow, ',');
    const auto [width, height] = background_->getContentSize();
    const float cardWidth = width * 0.8f;
    cards_ = engine::ScrollView::create({cardWidth, height * 0.47f});
    cards_->setDirection(engine::ScrollDirection::Horizontal);
    cards_->setContainerSize({cardWidth * static_cast<float>(ids.size()), height * 0.47f});
    panel.add(cards_.get(), {0.1f, 0.275f}, {0, 0});
    for (float x = cardWidth / 2; const int id : ids) {
        // One that these tables don't know leaves its place empty.
        if (RZDataCache::sharedRZDataCache()->row<RZCardPropInfoData>(id)) {
            Sprite* frame = Sprite::create(getResourcePath("uipng/card_cl.png"));
            frame->setPosition(x, height * 0.235f);
            cards_->addChild(frame);
            const auto card = RZCardUserData::createFromRow(id);
            Layout(frame).add(RZTeamCardSprite::create(card.get(), kCardScale, true), {0.5f, 0.5f});
        }
        x += cardWidth;
    }
    if (ids.size() < kFewestToGlide) return cards_->setTouchEnabled(false);
    const float duration = kSecondsForEach * static_cast<float>(ids.size());
    const auto glide = [this, duration](float) {
        cards_->setContentOffset({});
        cards_->setContentOffsetInDuration(cards_->minContainerOffset(), duration);
    };
    glide(0);
    schedule("glide", glide, duration + kRest);
}

void RZRecruitCardLayer::addStock(const Layout& panel) const {
    if (!pool_->item || pool_->item->getItemType() != ItemType::Currency) return;
    Sprite* icon = panel.picture(pool_->item->resName, {0.42f, 0.21f});
    icon->setScale(0.5f);
    const Sprite* times = panel.picture("item_x.png", panel.on(icon, {1.4f, 0.5f}));
    follow(panel.text("", panel.on(times, {1.3f, 0.5f}), {.anchor = {0, 0.5f}}),
           [pool = pool_] { return pool->getItemCount(); });
}

void RZRecruitCardLayer::addButtons(const Layout& panel) {
    const int named = pool_->offer.continuousNum;
    const int several = std::clamp(named > 0 ? named : std::min(pool_->getItemCount(), kMostAtOnce), 1, kMostInRequest);
    const auto add = [&](int shown, int count, float x, float stretch, int function, int needed = 0) {
        auto* button = createButton(
            {.title = fillFormat(getLanguageText(kDraw), shown), .stretch = stretch, .functionId = function},
            [this, count] { draw(count); });
        panel.add(button, {x, 0.135f});
        closeWhileAsked(button, kDrawing, [pool = pool_, needed] { return pool->getItemCount() >= needed; });
    };
    if (pool_->offer.isNoUnitPrice && several > 1) {
        add(1, 1, 0.3f, 4.5f, isRecruitLesson() ? kLessonFunction : -1);
        add(several, several, 0.7f, 4.5f, isRecruitLesson() ? kClosedFunction : -1);
    } else {
        add(std::max(named, 1), 1, 0.5f, 6, 0, 1);
    }
}

void RZRecruitCardLayer::draw(int count) {
    const RZ::DrawCardRequest request{.drawType = pool_->getResIDC(), .drawCount = static_cast<std::uint8_t>(count)};
    doLeave(Closing::Confirmed);
    draw_(request);
}
