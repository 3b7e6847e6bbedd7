// The mystery shop, the second tab of the shop.

#include "Component/FloatingText.h"
#include "Component/Follow.h"
#include "Component/ItemCells.h"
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
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "UserData/Shop.h"
#include "Utils/Text.h"
#include "Utils/Time.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/ThingInfo.h"
#include "Views/shop/GoodsRow.h"
#include "Views/shop/RZShopLayer.h"
#include "engine/scene/Director.h"

namespace {

// Keys for getLanguageText. FreeChanges and Tickets are patterns that take a number, while
// TimeLeft and PiecesLeft are put in front of a value.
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

/// The question for the goods. Until they have come, nobody knows what the buttons would buy.
constexpr auto kGoods = "black market";
// Has nothing to do, because the list and the rows read the goods from RZ::shop(); it only names
// the type of the expected answer.
constexpr auto kGoodsCome = [](const RZ::MysteryShopViewResponse&) {};

/// Others may have come under the numbers of those that show.
void forgetGoods() {
    // This also stops rows that still show: a uid that isn't found counts as 0 pieces left, and
    // buyInMysteryShop returns before it asks.
    RZ::shop().mesteryShopItems.clear();
    showFloatingText(kNoAnswerText, engine::Director::shared().getRunningScene());
}

bool isOver() {
    return RZ::shop().mysteryShopRemainTime == 0;
}

std::string remainingTime() {
    const int left = RZ::shop().mysteryShopRemainTime;
    // Once the time is up the line is blank instead of showing a zero.
    return left > 0 ? getLanguageText(TimeLeft) + formatDuration(left) : "";
}

/// What the next change of goods costs: one of the free ones, or a ticket.
std::string refreshPrice() {
    // Free changes come first: with 2 of them left the text names 2, and with 0 it turns to the
    // tickets. The number there is how many tickets the player has, not a price.
    const int free = RZ::shop().mysteryFreeRefaushTime;
    if (free > 0) return fillFormat(getLanguageText(FreeChanges), free);
    return fillFormat(getLanguageText(Tickets), RZ::bag().getItemUserDataById(kRefreshTicket)->count);
}

}  // namespace

// Works from the uid that the button kept and looks it up again when pressed. The handler uses
// background_, so the question goes through the page's own ask and not through askServer as in
// buyOffer.
void RZShopLayer::buyInMysteryShop(int uid) {
    // The goods may have changed since the button was made.
    if (!RZ::shop().getMysteryShopItemByUId(uid)) return;
    ask(RZ::MysteryShopBuyRequest{uid}, {.key = kPurchase,
                                         .answers = {[this](const RZ::MysteryShopBuyResponse& purchase) {
                                             if (!purchase.isSuccess)
                                                 RZTipHelper::rise(purchase.errorUnit, background_.get());
                                         }},
                                         .lookAgain = {RZ::MysteryShopViewRequest{}}});
}

// Uses the same key as a purchase. The buttons for both are tied to kPurchase, so neither action
// can be started from them while the other still waits for its answer.
void RZShopLayer::changeGoods() {
    ask(RZ::MysteryShopReflashRequest{}, {.key = kPurchase,
                                          .answers = {[this](const RZ::MysteryShopReflashResponse& refresh) {
                                              if (!refresh.isSuccess) return offerRecharge(refresh.errorUnit);
                                              constexpr engine::Color kYellow{255, 255, 0};
                                              showFloatingText(getLanguageText(HasChanged), background_.get(), kYellow);
                                              // The answer is read only for its success; the new
                                              // goods come with a request of their own, and until
                                              // that is answered the buttons stay closed.
                                              askForGoods();
                                          }},
                                          .lookAgain = {RZ::MysteryShopViewRequest{}}});
}

// The key kGoods is what the buttons and the list's empty text check while the goods are on their
// way. If no answer comes, forgetGoods drops the old ones.
void RZShopLayer::askForGoods() {
    ask(RZ::MysteryShopViewRequest{},
        {.key = kGoods, .answers = {kGoodsCome}, .lookAgain = {RZ::MysteryShopViewRequest{}}, .silent = forgetGoods});
}

/// With a new time the server has other things, perhaps under the same numbers.
void RZShopLayer::listenToMysteryShop() {
    hear([this](const RZ::MysteryShopRemainTimeResponse&) {
        // The button of the open tab is the disabled one, so a disabled mysteryTab_ means that
        // this page shows.
        const bool isShown = !mysteryTab_->isEnabled();
        // The time is read from RZ::shop(), so the answer must have been stored there before this
        // handler runs. If it is still 0, no goods are requested, and the repeated question in
        // showMysteryShop goes on.
        if (isShown && !isOver()) askForGoods();
    });
}

// Asks for fresh goods at each opening, then builds the page around whatever RZ::shop() holds; the
// list and the followed texts catch up when the answer comes. Both timers are scheduled on
// content_, the node that holds the tab's contents.
void RZShopLayer::showMysteryShop() {
    askForGoods();
    content_->schedule("end", [this](float) {
        // The test is takeEnd and not isOver, which stays true until a new time arrives and would
        // request the goods again at each call.
        if (RZ::shop().mysteryShopRemainTime.takeEnd()) askForGoods();
    });
    // Asks for a new time as long as the old one has run out, but not while the goods are awaited.
    // The answer reaches the handler in listenToMysteryShop, which then requests the goods.
    const auto askForTime = [](float) {
        if (isOver() && !isAsked(kGoods)) RZ::sendMsg(RZ::MysteryShopRemainTimeRequest{});
    };
    content_->schedule("hours", askForTime, 1);

    const Layout page(content_.get());
    const auto [width, height] = content_->getContentSize();
    page.plate("arena_panel1.png", {1, top_ - bottom_}, {0.5f, bottom_}, {0.5f, 0});
    constexpr float kRulesHeight = 0.16f, kWordsHeight = 0.08f;
    const Layout words(page.plate("value_bg.png", {0.9f, kWordsHeight}, {0.5f, top_ - 0.02f}, {0.5f, 1}));
    words.text(getLanguageText(Greeting), {0.5f, 0.5f},
               {.size = 25,
                .color = engine::kWhite,
                .box = {0.94f, 0},
                .horizontal = engine::HorizontalAlignment::Left,
                .vertical = engine::VerticalAlignment::Center});

    // The 0.03 is the 0.02 above the greeting and 0.01 below it. With top_ at 0.9 and bottom_ at
    // 0.1, the greeting spans 0.88 to 0.80, and the list's plate starts at 0.26 and is 0.53 high,
    // ending at 0.79.
    const float listBottom = bottom_ + kRulesHeight, listHeight = top_ - kWordsHeight - 0.03f - listBottom;
    page.plate("arena_panel2.png", {0.96f, listHeight}, {0.5f, listBottom}, {0.5f, 0});
    // The size is multiplied out because the list takes it in the units of content_, while page
    // places things by fractions. It is 0.02 lower than its plate, which leaves 0.01 free above
    // and below. The goods come through a function, so the list can read them again after a
    // change.
    auto* list = createRecordList<RZMysteryShopUserData>(
        {width * 0.92f, height * (listHeight - 0.02f)}, height * 0.15f, [] { return RZ::shop().mesteryShopItems; },
        [this](const Layout& row, RZMysteryShopUserData* entry) { fillMysteryRow(row, *entry); });
    page.add(list, {0.04f, listBottom + 0.01f}, {0, 0});
    // While the goods are awaited the empty list stays blank, as it isn't known yet that there is
    // nothing to buy.
    follow(
        list, [] { return isAsked(kGoods); },
        [this](RowList* shown, bool isAsked) { shown->setEmptyText(isAsked ? "" : nothingText(Tip::Nothing)); });
    addDownArrow(list, page);
    addHours(page);
}

/// Until when the goods stay, and how to get others.
void RZShopLayer::addHours(const Layout& page) {
    // Lines go down by 0.034 from 0.15 above bottom_, so the fourth is at 0.048. All of them start
    // below the list, which begins at 0.16.
    const auto line = [&](int index, engine::Color color) {
        const float place = bottom_ + 0.15f - 0.034f * static_cast<float>(index);
        return page.text("", {0.05f, place}, {.size = 25, .color = color, .anchor = {0, 1}});
    };
    follow(line(0, engine::kWhite), remainingTime);
    // If the flag is off the line is blank but keeps its place, so the fixed lines below don't
    // move.
    follow(line(1, kGreen), [] { return RZ::shop().isShowMysteryFreeLimit ? getLanguageText(FreeAgainDaily) : ""; });
    line(2, kGreen)->setString(getLanguageText(GoodsWillGo));
    line(3, kOrange)->setString(getLanguageText(NoQuestions));

    auto* refresh = createButton({.title = getLanguageText(Change), .stretch = 3}, [this] { changeGoods(); });
    // The key covers purchases and changes only; a request for the goods runs under kGoods and
    // needs the extra condition.
    closeWhileAsked(refresh, kPurchase, [] { return !isAsked(kGoods); });
    page.add(refresh, {0.94f, bottom_ + 0.145f}, {1, 1});
    // Placed by the button's lower edge, so the button must have been added to the page first.
    follow(
        page.text("", {0.94f, page.under(refresh).y - 0.005f}, {.size = 25, .color = engine::kWhite, .anchor = {1, 1}}),
        refreshPrice);
}

void RZShopLayer::fillMysteryRow(const Layout& row, const RZMysteryShopUserData& entry) {
    const Layout plate(row.plate("cellbg.png", {0.99f, 0.96f}, {0.5f, 0.5f}));
    const RZWareUserData& ware = *entry.wareData;
    auto* picture = createItemCell(ware, {.count = ware.count}, whenPressed(tellOf(ware, this)));
    plate.add(picture, {0.02f, 0.5f}, {0, 0.5f});
    // The name and the price start 5% of the picture's width to the right of it, so they move
    // along if the picture's size changes.
    const float start = plate.on(picture, {1.05f, 0}).x;
    plate.text(ware.name, {start, 0.85f}, {.font = kTitleFont, .width = 0.44f, .anchor = {0, 1}});

    const Layout price(plate.plate("value_bg.png", {0.24f, 0.28f}, {start, 0.28f}, {0, 0.5f}));
    constexpr int kGold = 1, kUnionDollers = 2;
    const int type = entry.offer.priceType;
    // For another kind of price the icon is left out; the number keeps its place at 0.35 either
    // way.
    if (type == kGold || type == kUnionDollers) {
        price.picture(type == kGold ? "ico_g.png" : "ico_lmb.png", {0.02f, 0.5f}, {0, 0.5f})->setScale(0.7f);
    }
    price.text(std::to_string(entry.offer.price), {0.35f, 0.5f},
               {.size = 25, .color = engine::kWhite, .anchor = {0, 0.5f}});

    // The closures below keep the number and not a reference to the entry, because the list of
    // goods can be cleared or replaced while the row still shows.
    const int uid = entry.offer.uid;
    const auto remaining = [uid] {
        const RZMysteryShopUserData* current = RZ::shop().getMysteryShopItemByUId(uid);
        // Goods that have gone count as 0 pieces, which closes the button and shows 0 in the
        // label.
        return current ? current->offer.remainNum : 0;
    };
    auto* button = createButton({.title = getLanguageText(Tip::Buy), .stretch = 3, .functionId = Function::Shop},
                                [this, uid] { buyInMysteryShop(uid); });
    plate.add(button, {0.965f, 0.62f}, {1, 0.5f});
    // Three things close the button: an unanswered purchase or change, no pieces left, and goods
    // on their way, when the uid may soon stand for something else.
    closeWhileAsked(button, kPurchase, [remaining] { return remaining() > 0 && !isAsked(kGoods); });
    follow(plate.text("", {plate.on(button, {0.5f, 0}).x, 0.18f}, {.size = 25}),
           [remaining] { return getLanguageText(PiecesLeft) + std::to_string(remaining()); });
}
