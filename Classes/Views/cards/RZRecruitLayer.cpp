#include "Component/Animations.h"
#include "Component/Follow.h"
#include "Component/RowList.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/DrawCardRequest.h"
#include "Protocol/DrawCardResultResponse.h"
#include "Protocol/DrawableCardListRequest.h"
#include "Protocol/DrawableCardListResponse.h"
#include "Protocol/UpdateCardsResponse.h"
#include "UserData/RZDrawoffUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Recruiting.h"
#include "Utils/Resources.h"
#include "Views/cards/Openers.h"
#include "Views/cards/RZRecruitCardLayer.h"
#include "Views/cards/RecruitLesson.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/Questions.h"
#include "Views/framework/RZBaseScene.h"

#include <charconv>
#include <memory>

using engine::Ref;
using engine::Sprite;

namespace {

constexpr int kTitle = 500038, kWelcome = 501512;
constexpr float kListFoot = 0.34f;

/// Finds a card that the player has just drawn. `id` is that of his new card, or of a table row, from which a card is
/// created. Null if the server hasn't sent the new card yet.
Ref<RZCardUserData> findDrawnCard(const std::string& id) {
    if (RZCardUserData* card = RZ::player().getCardUserData(id)) return card;
    int row = 0;
    std::from_chars(id.data(), id.data() + id.size(), row);
    if (!RZDataCache::sharedRZDataCache()->row<RZCardPropInfoData>(row)) return nullptr;
    return RZCardUserData::createFromRow(row);
}

/// Finds those of the drawn cards that the server has already sent.
RZ::Records<RZCardUserData> findDrawnCards(const std::vector<std::string>& ids) {
    RZ::Records<RZCardUserData> cards;
    for (const std::string& id : ids) {
        if (auto card = findDrawnCard(id)) cards.push_back(std::move(card));
    }
    return cards;
}

/// Sends a request to draw cards, and shows the cards or the refusal. They are shown even if the player has left the
/// page, since he has paid. `drawn` runs on success.
void drawCards(const RZ::DrawCardRequest& request, const std::function<void()>& drawn) {
    const auto ids = std::make_shared<std::vector<std::string>>();
    const auto reveal = [ids](std::size_t fewest) {
        const auto cards = findDrawnCards(*ids);
        if (cards.empty() || cards.size() < fewest) return;
        ids->clear();
        LoadingLayer::pushLayer(LoadingPortalData::create(cards), true);
    };
    const auto takeResult = [=](const RZ::DrawCardResultResponse& result) {
        if (!result.isSuccess) return RZTipHelper::confirm(result.errorUnit);
        drawn();
        *ids = result.cardIDs;
        reveal(ids->size());
        // The next draw may have another price, for example after a free one. It waits until the price has come, and
        // until all cards have, which may come after the result, and in several messages. Those that the tables don't
        // contain never come: the others are shown.
        const auto isPriced = std::make_shared<bool>(false);
        const auto isOver = [=](bool hasPrice) {
            *isPriced |= hasPrice;
            reveal(ids->size());
            return *isPriced && ids->empty();
        };
        std::function<void()> showRest;
        if (!ids->empty()) showRest = [=] { reveal(1); };
        askServer(RZ::DrawableCardListRequest{},
                  {.key = kDrawing,
                   .answers = {[=](const RZ::UpdateCardsResponse&) { return isOver(false); },
                               [=](const RZ::DrawableCardListResponse&) { return isOver(true); },
                               [=](const RZ::NoticeResponse&) { return isOver(true); }},
                   .patience = kLongPatience,
                   .onNoAnswer = showRest});
    };
    askServer(request, {.key = kDrawing, .answers = {takeResult}});
}

/// The list of pools. During the lesson about recruiting it is locked: it can't be scrolled, but its rows can be
/// tapped.
class PoolList : public RowList {
public:
    static PoolList* create(engine::Size viewSize, float rowHeight, Fill fill, std::function<bool()> isLocked) {
        auto* list = engine::createObject<PoolList>(viewSize, rowHeight, std::move(fill));
        list->isLocked_ = std::move(isLocked);
        return list;
    }
    void onTouchMoved(engine::Touch& touch) override {
        if (!isLocked_()) return RowList::onTouchMoved(touch);
        if (isHeldBy(touch) && !isTap(touch)) dropTouch();
    }

private:
    std::function<bool()> isLocked_;
};

/// The list of pools from which new cards are drawn. Drawn cards appear in a portal (RZPortalLayer).
class RZRecruitLayer : public RZBaseScene {
public:
    bool init() override;
    void build() override;

private:
    void addPools(const Layout& page);
    int lessonRow() const;
    void fillPool(const Layout& row, const Ref<RZDrawoffUserData>& pool) const;
    void addLessonArrow(const Layout& page, float rowHeight);
    void addGreeter(const Layout& page);
    void addBalance(const Layout& page);
    void drawFromPool(const RZ::DrawCardRequest& request);
    /// Whether the lesson about the first card is under way.
    bool isLessonActive() const;

    Ref<RowList> pools_;
    RZ::Records<RZDrawoffUserData> listed_;  ///< the pools in the list's order
    bool isLessonDone_ = false;
};

}  // namespace

LoadingData* LoadingRecruitData::create() {
    return LoadingData::create({.name = "LoadingRecruitData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-rankpay"),
                                          spriteSheet("ui-cardform"), spriteSheet("ui-strongskill"),
                                          serverRequest<RZ::DrawableCardListResponse>(RZ::DrawableCardListRequest{})},
                                .view = makeScreen<RZRecruitLayer>(),
                                .sceneTag = 614});
}

bool RZRecruitLayer::init() {
    return RZBaseScene::init("map/battle1.png", getLanguageText(kTitle), "main_topbar.png", "");
}

void RZRecruitLayer::build() {
    const Layout page(background_.get());
    addPools(page);
    addGreeter(page);
    addBalance(page);
}

void RZRecruitLayer::addPools(const Layout& page) {
    const auto [width, height] = background_->getContentSize();
    const float rowHeight = Sprite::create(getResourcePath("promotion/promotion1.png"))->getContentSize().height;
    pools_ = PoolList::create(
        {width * 0.94f, height * 0.56f}, rowHeight,
        [this](const Layout& row, int index) { fillPool(row, listed_[index]); }, [this] { return isLessonActive(); });
    pools_->setRowTouched([this](int index) {
        const auto& pool = listed_[index];
        if (isLeaving_ || (isLessonActive() && pool->getResIDC() != kLessonPool)) return;
        const auto drawn = [this](const RZ::DrawCardRequest& request) { drawFromPool(request); };
        LoadingLayer::showSingleLayer(LoadingRecruitCardData::create(pool, drawn), this);
    });
    pools_->setEmptyText(nothingText(Tip::Nothing));
    page.add(pools_.get(), {0.03f, kListFoot}, {});
    follow(
        pools_.get(), [this] { return std::pair(isLessonActive(), RZ::recruiting().drawoffDatas); },
        [this](RowList* pools, const auto& shown) {
            listed_ = shown.second;
            pools->show(listed_.size());
            // The locked list is scrolled so that the lesson's pool is the lowest visible row.
            if (shown.first) pools->showCell(lessonRow());
        });
    if (isLessonActive()) addLessonArrow(page, rowHeight);
}

int RZRecruitLayer::lessonRow() const {
    const auto isLesson = [](const auto& pool) { return pool->getResIDC() == kLessonPool; };
    return static_cast<int>(std::ranges::find_if(listed_, isLesson) - listed_.begin());
}

void RZRecruitLayer::fillPool(const Layout& row, const Ref<RZDrawoffUserData>& pool) const {
    Sprite* picture = row.add(Sprite::create(pool->getResName()), {0, 0}, {});
    // The server may offer a pool without a picture.
    const bool isDrawn = picture->getTexture() != nullptr;
    if (!isDrawn) row.text(pool->offer.extractTitle, {0.5f, 0.5f}, {.size = 40, .color = engine::kWhite});

    // Shows the pool's price, or how many of its tickets the player has.
    const bool costsCoins = pool->getCfgdata()->getCostItem() == Item::AllianceCoins;
    const engine::Point at = costsCoins ? engine::Point{0.92f, 0.09f} : engine::Point{0.6f, 0.08f};
    follow((isDrawn ? Layout(picture) : row)
               .text("", at, {.font = kBoldFont, .size = 25, .color = engine::kWhite, .anchor = {}}),
           [pool, costsCoins] { return costsCoins ? pool->getCfgdata()->getCostNum() : pool->getItemCount(); });
    if (isLessonActive() && pool->getResIDC() != kLessonPool) picture->setColor({100, 100, 100});
}

/// Adds the arrow above the lesson's pool.
void RZRecruitLayer::addLessonArrow(const Layout& page, float rowHeight) {
    engine::Node* place = page.add(engine::Node::create(), {0.5f, kListFoot});
    Sprite* arrow = Layout(place).picture("arrow_down.png", {}, {0.5f, 0});
    runBounceHint(arrow, arrow->getContentSize().height / 10);
    const float foot = place->getPosition().y + rowHeight;
    // The arrow never goes higher than this, since the top bar would cover it.
    const float highest = place->getPosition().y + pools_->getViewSize().height - arrow->getContentSize().height;
    follow(
        place, [this] { return pools_->getContentOffset().y + pools_->cellOffset(lessonRow()).y; },
        [foot, highest](engine::Node* moved, float offset) {
            moved->setPosition(moved->getPosition().x, std::min(foot + offset, highest));
        });
    follow(
        place, [this] { return isLessonActive(); }, &engine::Node::setVisible);
}

/// The rabbit that greets the player, with its speech bubble.
void RZRecruitLayer::addGreeter(const Layout& page) {
    page.picture("rabbit.png", {1.1f, 0}, {1, 0})->setScale(1.166f);
    const Layout bubble(page.picture("yd_diloag_pl.png", {0, 0.25f}, {0, 1}));
    bubble.text(getLanguageText(kWelcome), {0.5f, 0.5f},
                {.size = 25,
                 .color = engine::kWhite,
                 .box = {0.9f, 0.75f},
                 .horizontal = engine::HorizontalAlignment::Left,
                 .vertical = engine::VerticalAlignment::Center});
}

void RZRecruitLayer::addBalance(const Layout& page) {
    const Layout balance(page.plate("value_bg.png", {0.3f, page.fromWidth(0.08f)}, {0.02f, 0.06f}, {0, 0.5f}));
    Sprite* crystal = balance.picture("item7001.png", {0, 0.5f}, {0, 0.5f});
    crystal->setScale(0.6f);
    follow(balance.text("", {0.98f, 0.5f},
                        {.color = engine::kWhite, .width = 0.96f - balance.widthOf(crystal), .anchor = {1, 0.5f}}),
           [] { return RZ::player().unionDoller; });
}

void RZRecruitLayer::drawFromPool(const RZ::DrawCardRequest& request) {
    // `isLesson` is read now, since the message that ends the lesson may come before the answer.
    drawCards(request, whileAlive(this, [this, isLesson = isLessonActive()] {
                  if (!isLesson) return;
                  isLessonDone_ = true;
                  // The lesson continues on the home page, so an arrow points to the close button.
                  closeButton_->createUIArraw();
              }));
}

bool RZRecruitLayer::isLessonActive() const {
    return isRecruitLesson() && !isLessonDone_;
}
