#include "Views/shop/MysteryShop.h"

#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/MoneyPanel.h"
#include "Component/RecordList.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/MysteryShopBuyRequest.h"
#include "Protocol/MysteryShopBuyResponse.h"
#include "Protocol/MysteryShopReflashRequest.h"
#include "Protocol/MysteryShopReflashResponse.h"
#include "Protocol/MysteryShopRemainTimeRequest.h"
#include "Protocol/MysteryShopRemainTimeResponse.h"
#include "Protocol/MysteryShopViewRequest.h"
#include "Protocol/MysteryShopViewResponse.h"
#include "UserData/Bag.h"
#include "UserData/Shop.h"
#include "Utils/Text.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/ThingInfo.h"
#include "Views/shop/RZShopLayer.h"

#include <utility>

namespace {

enum Words {
    FreeAgainDaily = 501799,
    GoodsWillGo = 501800,
    FreeChanges = 501801,
    NoQuestions = 501802,
    PiecesLeft = 501803,
    Change = 501805,
    Tickets = 501808,
    Greeting = 501813,
    HasChanged = 501833,
    TimeLeft = 502049
};

constexpr int kRefreshTicket = 30018908;
constexpr engine::Color kGreen{0, 255, 0}, kOrange{255, 127, 0};
constexpr engine::Size kRow{0.94f, 0.6f / 4.2f};  ///< as fractions of the page's size

/// `Question::key` of the request for the goods. Until they come, the buttons stay disabled.
constexpr auto kGoods = "black market";
constexpr auto kNewGoods = "new goods";

bool isOver() {
    return RZ::shop().mysteryShopRemainTime == 0;
}

std::string remainingTime() {
    const int left = RZ::shop().mysteryShopRemainTime;
    return left > 0 ? getLanguageText(TimeLeft) + formatDuration(left) : "";
}

}  // namespace

// --- Requests to the server

void MysteryShop::listen() {
    // A later end means new goods, perhaps with the same ids as the old ones. The same end doesn't: some servers tell
    // the time after each list of goods, or only in this message.
    page_.hear([this](const RZ::MysteryShopRemainTimeResponse&) {
        const bool hasNewGoods = noteTime();
        if (tab_.get() && !isOver() && (hasNewGoods || isUnanswered_)) askForGoods();
    });
    page_.hear([this](const RZ::MysteryShopViewResponse&) {
        isUnanswered_ = false;
        noteTime();
        // New goods and a new count of free refreshes replace the visible ones, and the player isn't asked before he
        // pays. So the buttons stay disabled for a moment.
        page_.markFor(kNewGoods, 0.75f);
    });
}

bool MysteryShop::noteTime() {
    // The same end can seem to move a little, since messages take different times.
    constexpr int kTolerance = 2;
    const SecondsLeft& time = RZ::shop().mysteryShopRemainTime;
    const bool isLater = time > latestTime_ + kTolerance;
    if (isLater) latestTime_ = time;
    return isLater;
}

bool MysteryShop::areGoodsSeen() const {
    return !isAsked(kGoods) && !page_.isScheduled(kNewGoods) && !RZ::shop().mysteryShopRemainTime.isEnding();
}

void MysteryShop::askForGoods() {
    page_.ask(RZ::MysteryShopViewRequest{}, {.key = kGoods,
                                             .answers = {[](const RZ::MysteryShopViewResponse&) {}},
                                             .patience = kShortPatience,
                                             .onNoAnswer = [this] { forgetGoods(); }});
}

/// After the goods' time, asks every second when the next ones come. Waits longer and longer for an answer.
void MysteryShop::askForTime() {
    constexpr auto kTime = "black market's hours";
    if (!(isOver() || isUnanswered_) || isAsked(kGoods) || isAsked(kTime)) return;
    const auto begin = [this](const RZ::MysteryShopRemainTimeResponse&) { untilTime_.reset(); };
    page_.ask(RZ::MysteryShopRemainTimeRequest{},
              {.key = kTime, .answers = {begin}, .patience = untilTime_.next(), .onNoAnswer = [] {}});
}

/// Called when no answer came. Empties the list, since the server may have replaced the goods by others with the same
/// ids. The page then says that the server doesn't answer. The count of free refreshes may also be wrong: a refresh
/// that looks free could cost a ticket, so none is possible until the server has sent the count again.
void MysteryShop::forgetGoods() {
    RZ::shop().mesteryShopItems.clear();
    RZ::shop().mysteryFreeRefaushTime.reset();
    isUnanswered_ = true;
}

void MysteryShop::buy(int uid) {
    // The goods may have changed since the row was filled.
    if (!RZ::shop().getMysteryShopItemByUId(uid)) return;
    page_.ask(RZ::MysteryShopBuyRequest{uid}, {.key = kPurchase,
                                               .answers = {[this](const RZ::MysteryShopBuyResponse& purchase) {
                                                   if (!purchase.isSuccess)
                                                       RZTipHelper::rise(purchase.errorUnit, page_.panel());
                                               }},
                                               .lookAgain = {RZ::MysteryShopViewRequest{}}});
}

void MysteryShop::refreshGoods() {
    page_.ask(RZ::MysteryShopReflashRequest{}, {.key = kPurchase,
                                                .answers = {[this](const RZ::MysteryShopReflashResponse& refresh) {
                                                    if (!refresh.isSuccess) return offerRecharge(refresh.errorUnit);
                                                    showFloatingText(getLanguageText(HasChanged), page_.panel());
                                                    if (RowList* list = list_.get()) list->showTop();
                                                    askForGoods();
                                                }},
                                                .lookAgain = {RZ::MysteryShopViewRequest{}}});
}

// --- What the tab shows

void MysteryShop::show(engine::Node* tab) {
    tab_ = tab;
    askForGoods();
    tab->schedule("end", [this](float) {
        if (!RZ::shop().mysteryShopRemainTime.hasJustEnded()) return;
        latestTime_ = 0;
        askForGoods();
    });
    tab->schedule(
        "hours", [this](float) { askForTime(); }, 1);

    const Layout page(tab);
    page.plate("arena_panel1.png", {1, 0.72f}, {0.5f, 0.07f}, {0.5f, 0});
    const Layout words(page.plate("value_bg.png", {kRow.width * 0.8f, kRow.height}, {0.05f, 0.77f}, {0, 1}));
    words.text(
        getLanguageText(Greeting), {0.5f, 0.5f},
        {.size = 25, .color = engine::kWhite, .box = {0.9f, 0.9f}, .horizontal = engine::HorizontalAlignment::Left});
    addGoods(page);
    addFooter(page);
}

void MysteryShop::addGoods(const Layout& page) {
    const auto [width, height] = page_.panel()->getContentSize();
    const engine::Size view{width * kRow.width, height * 0.45f};
    page.plate("arena_panel2.png", {kRow.width + 0.04f, 0.47f}, {0.01f, 0.22f}, {});
    page.add(engine::ColorLayer::create({200, 200, 200}, 200, view), {0.03f, 0.23f}, {});
    auto* list = createRecordList<RZMysteryShopUserData>(
        view, height * kRow.height, [] { return RZ::shop().mesteryShopItems; },
        [this](const Layout& row, RZMysteryShopUserData* entry) { fillRow(row, *entry); });
    list_ = page.add(list, {0.03f, 0.23f}, {});
    follow(
        page.text(kNoAnswerText, {0.5f, 0.455f}, {.width = 0.9f}),
        [this] { return isUnanswered_ && RZ::shop().mesteryShopItems.empty(); }, &engine::Node::setVisible);
}

void MysteryShop::fillRow(const Layout& row, const RZMysteryShopUserData& entry) {
    const Layout cell(row.plate("cellbg.png", {1, 1}, {0.5f, 0.5f}));
    const RZWareUserData& ware = *entry.wareData;
    const engine::Node* picture = cell.add(
        createItemCell(ware, {.border = CellBorder::Fine, .count = ware.count}, {&page_, infoAction(ware, &page_)}),
        {0.02f, 0.5f}, {0, 0.5f});
    const float start = cell.on(picture, {1, 0}).x;
    cell.text(ware.name, cell.on(picture, {1, 1}), {.size = 25, .width = 0.4f, .anchor = {0, 1.5f}});

    const float priceWidth = cell.sizeOf("g_panel.png").width * 0.8f;
    const Layout price(cell.plate("value_bg.png", {priceWidth, 0}, {start, 0.2f}, {0, 0.5f}));
    engine::Point at{0, 0.5f};
    if (const auto money = RZ::findMoney(entry.offer.priceType)) {
        at = price.on(price.picture(coinFrameOf(*money), at, {0, 0.5f}), {1, 0.5f});
    }
    price.text(std::to_string(entry.offer.price), at,
               {.size = 25, .color = engine::kWhite, .width = 0.96f - at.x, .anchor = {0, 0.5f}});

    const int uid = entry.offer.uid;
    const auto remaining = [uid] {
        const RZMysteryShopUserData* current = RZ::shop().getMysteryShopItemByUId(uid);
        return current ? current->offer.remainNum : 0;
    };
    auto* button = page_.createButton({.title = getLanguageText(Tip::Buy), .stretch = 3, .functionId = Function::Shop},
                                      [this, uid] { buy(uid); });
    cell.add(button, {0.95f, 0.55f}, {1, 0.5f});
    disableWhileAsked(button, kPurchase, [this, remaining] { return remaining() > 0 && areGoodsSeen(); });
    follow(cell.text("", {0.7f, 0.2f}, {.size = 25, .anchor = {0, 0.5f}}),
           [remaining] { return getLanguageText(PiecesLeft) + std::to_string(remaining()); });
}

/// Adds the time left, and the button that refreshes the goods. Below the button stands how many free refreshes or
/// tickets the player has.
void MysteryShop::addFooter(const Layout& page) {
    float top = 0.2f;
    const auto addLine = [&](int tip, engine::Color color) {
        auto* line = page.text(getLanguageText(tip), {0.05f, top},
                               {.size = 25, .color = color, .width = 0.67f, .anchor = {0, 1}});
        top = page.under(line).y;
        return line;
    };
    follow(addLine(TimeLeft, engine::kWhite), remainingTime);
    follow(
        addLine(FreeAgainDaily, kGreen), [] { return RZ::shop().isShowMysteryFreeLimit; }, &engine::Node::setVisible);
    addLine(GoodsWillGo, kGreen);
    addLine(NoQuestions, kOrange);

    auto* change = page_.createButton({.pressedFrame = "btn_bg.png", .title = getLanguageText(Change), .stretch = 3},
                                      [this] { refreshGoods(); });
    disableWhileAsked(change, kPurchase, [this] { return areGoodsSeen() && RZ::shop().mysteryFreeRefaushTime; });
    page.add(change, {0.93f, 0.18f}, {1, 0.5f});
    // Shows how many free refreshes are left. Without any, shows how many refresh tickets the player has.
    const auto addPrice = [&](float end, std::function<std::string()> read) {
        const Layout::TextLook look{.size = 25, .color = engine::kWhite, .anchor = {1, 1}};
        follow(page.text("", {end, page.under(change).y}, look), std::move(read));
    };
    addPrice(0.93f, [] {
        const int free = RZ::shop().mysteryFreeRefaushTime.value_or(0);
        return free > 0 ? fillFormat(getLanguageText(FreeChanges), free) : "";
    });
    addPrice(0.9f, [] {
        if (RZ::shop().mysteryFreeRefaushTime.value_or(1) > 0) return std::string();
        return fillFormat(getLanguageText(Tickets), RZ::bag().countOf(kRefreshTicket));
    });
}
