/*
 * Shows activities as pages in a horizontal scroll view and turns them with a timer. `init`
 * collects the activities from the table, and `showPages` builds a page for each one that
 * qualifies, returns to the first page and starts the timer. The current page isn't stored:
 * `getPage` derives it from the scrolling offset, which both the timer and the swipes change
 * through `turnTo`. A touch stops the timer, and its end is judged as a swipe or a tap.
 */
#include "Component/cards/RZActivtyPlateSprite.h"

#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Component/TouchedItem.h"
#include "Utils/Resources.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/drawing/TextureCache.h"

#include <algorithm>
#include <cmath>

using engine::Node;
using engine::Ref;
using engine::Size;
using engine::Sprite;
using engine::Touch;

namespace {
// The key under which the timer is scheduled, and by which a touch stops it.
constexpr const char* kTurning = "turning";
constexpr float kPageTime = 4;
constexpr float kTurnTime = 1, kSwipeTime = 0.5f;
/// A finger that moved further than this share of the plate's width has swiped, not tapped.
constexpr float kTapSlack = 0.05f;
}  // namespace

RZActivtyPlateSprite* RZActivtyPlateSprite::createWithActivityDatas(OnChosen onChosen) {
    auto* plate = engine::createObject<RZActivtyPlateSprite>();
    plate->setCallBack(std::move(onChosen));
    return plate;
}

bool RZActivtyPlateSprite::init() {
    // This sprite is created only to measure the picture, which sets the size of the plate and of
    // each page.
    const Size size = Sprite::create(getResourcePath("promotion/worldboss_panelbg.png"))->getContentSize();
    setContentSize(size);
    setAnchorPoint(0.5f, 0.5f);
    auto* frame = engine::NineSliceSprite::createWithSpriteFrameName("top_panel9_bg.png");
    frame->setPreferredSize(size);
    Layout(this).add(frame, {0.5f, 0.5f});
    scrollView_ = engine::ScrollView::create(size);
    scrollView_->setDirection(engine::ScrollDirection::Horizontal);
    // The plate handles the touches itself. Otherwise the view could also be dragged to a place
    // between two pages.
    scrollView_->setTouchEnabled(false);
    addChild(scrollView_.get());

    for (RZActivityInfoData* row : RZDataCache::sharedRZDataCache()->rows<RZActivityInfoData>()) {
        if (row->getWarOrder() <= 0) continue;
        activities_.push_back(RZActivityUserData::create());
        activities_.back()->initWithData(row);
    }
    RZ::sortInVector(activities_, RZBaseUserData::sortComp);
    showPages();
    return true;
}

void RZActivtyPlateSprite::addActivtyData(RZActivityUserData* activity) {
    // Activities with the same table row count as the same, even if they are different objects.
    if (RZ::findByIDC(activities_, activity->getResIDC())) return;
    activities_.push_back(activity);
    showPages();
}

void RZActivtyPlateSprite::removeActivtyData(RZActivityUserData* activity) {
    std::erase(activities_, activity);
}

// --- Pages.

void RZActivtyPlateSprite::showPages() {
    scrollView_->removeAllChildren();
    const Size size = getContentSize();
    float x = size.width / 2;
    for (const auto& activity : activities_) {
        // `init` has already left out such rows, but `addActivtyData` adds activities unchecked.
        if (activity->getCfgdata()->getWarOrder() <= 0) continue;
        Node* page = createPage(*activity);
        // `onTouchEnded` reads the activity back from here, so a tap doesn't depend on indexes in
        // `activities_`, which may also hold activities without a page.
        page->setUserObject(activity.get());
        page->setPosition(x, size.height / 2);
        scrollView_->addChild(page);
        x += size.width;
    }
    // After the loop, `x` is the centre of the page that would come next. With three pages 600
    // wide it is 2100, and the container becomes 1800 wide.
    scrollView_->setContainerSize({x - size.width / 2, size.height});
    scrollView_->setContentOffset({});
    startTurning();
}

Node* RZActivtyPlateSprite::createPage(const RZActivityUserData& activity) const {
    engine::Texture* picture = engine::TextureCache::shared().addImage(activity.getIconName());
    // Without a picture, a rectangle of the plate's size carries the text.
    Sprite* page = picture ? Sprite::createWithTexture(picture) : createColorRect(getContentSize(), {}, 0);
    const Layout layout(page);
    const auto* title =
        layout.text(activity.getTitle(), {0.98f, 0.9f}, {.size = 25, .color = {255, 100, 0}, .anchor = {1, 1}});
    // The size of a text box is a fraction of its picture. Dividing by the picture's size gives the text the same room
    // on every picture.
    const auto [width, height] = getContentSize();
    // On a plate 600 wide, a picture 300 wide gives 1.7, which is again 510 for the text.
    const engine::Size room{width * 0.85f / page->getContentSize().width,
                            height * 0.7f / page->getContentSize().height};
    layout.text(activity.getDescription(), {0.98f, layout.under(title).y},
                {.size = 22,
                 .color = picture ? engine::Color{255, 255, 0} : engine::kBlack,
                 .box = room,
                 .horizontal = engine::HorizontalAlignment::Left,
                 .anchor = {1, 1}});
    return page;
}

int RZActivtyPlateSprite::getPage() const {
    // The offset is 0 on the first page and falls by one width per page. Rounding picks the
    // nearest page during a turn: with a width of 600, an offset of -1300 gives page 2.
    return static_cast<int>(std::lround(-scrollView_->getContentOffset().x / getContentSize().width));
}

void RZActivtyPlateSprite::turnTo(int page, float secondsForEach) {
    const float width = getContentSize().width;
    // Without pages, `getLastPage` is -1. `std::clamp` needs an upper limit that isn't below the
    // lower one, hence the `max`.
    const float x = -width * static_cast<float>(std::clamp(page, 0, std::max(getLastPage(), 0)));
    // The time grows with the distance, so a turn that starts halfway between two pages keeps the
    // same speed.
    const float pages = std::abs(x - scrollView_->getContentOffset().x) / width;
    scrollView_->setContentOffsetInDuration({x, 0}, secondsForEach * pages);
}

void RZActivtyPlateSprite::startTurning() {
    const auto turn = [this](float) {
        // Three pages are shown in the order 0, 1, 2, 1, 0. With a single page both conditions
        // hold, and `turnTo` limits the target to page 0.
        if (getPage() >= getLastPage()) scrollForward_ = false;
        if (getPage() <= 0) scrollForward_ = true;
        turnTo(getPage() + (scrollForward_ ? 1 : -1), kTurnTime);
    };
    // Starts the waiting time anew, so that a page stays for the full time after a swipe.
    unschedule(kTurning);
    schedule(kTurning, turn, kPageTime);
}

// --- Touches.

bool RZActivtyPlateSprite::onTouchBegan(Touch& touch) {
    if (!touch.tryPress()) return false;
    unschedule(kTurning);
    return true;
}

void RZActivtyPlateSprite::onTouchEnded(Touch& touch) {
    if (getLastPage() < 0 || !isTouchInside(this, touch)) return;
    // Measured in the plate's own coordinates, so that scaling the plate doesn't change what
    // counts as a swipe.
    const float way = convertToNodeSpace(touch.getLocation()).x - convertToNodeSpace(touch.getStartLocation()).x;
    const int page = getPage();
    if (std::abs(way) >= getContentSize().width * kTapSlack) {
        // A finger that moves left pulls the next page in. On a plate 600 wide, this takes a
        // movement of at least 30.
        turnTo(page + (way < 0 ? 1 : -1), kSwipeTime);
        return startTurning();
    }
    // Keeps the page and its activity alive, since the callback may remove the plate.
    const Ref<Node> shown = scrollView_->getContainer()->getChildren()[static_cast<std::size_t>(page)];
    // Calls a copy, since the callback may remove the plate, and `onChosen_` with it.
    if (const auto onChosen = onChosen_) onChosen(static_cast<RZActivityUserData*>(shown->getUserObject()));
}
