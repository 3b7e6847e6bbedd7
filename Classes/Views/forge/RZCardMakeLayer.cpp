#include "Views/forge/RZCardMakeLayer.h"

#include "Component/Follow.h"
#include "Component/MoneyPanel.h"
#include "Component/RZLabelTTF.h"
#include "Component/cards/RZCardBoxSprite.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/EatExpRequest.h"
#include "Protocol/EatExpResponse.h"
#include "Protocol/EmpowerRequest.h"
#include "Protocol/EmpowerResultResponse.h"
#include "Protocol/EvolveRequest.h"
#include "Protocol/EvolveResultResponse.h"
#include "Protocol/LoadGameFragmentsDataRequest.h"
#include "Protocol/LoadGameFragmentsDataResponse.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/ReincarnateEndResultResponse.h"
#include "Protocol/ReincarnateInitRequest.h"
#include "Protocol/ReincarnateInitResultResponse.h"
#include "Protocol/ReincarnateRequest.h"
#include "Protocol/ReincarnateResultResponse.h"
#include "Protocol/SellCardsRequest.h"
#include "Protocol/SellCardsResultResponse.h"
#include "Protocol/SkillUpgradeRequest.h"
#include "Protocol/SkillUpgradeResponse.h"
#include "Protocol/UpdateCardsResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "UserData/Functions.h"
#include "UserData/Missions.h"
#include "UserData/Preferences.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"
#include "Utils/Colors.h"
#include "Utils/Text.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/forge/CardSorting.h"
#include "Views/forge/CompoundPage.h"
#include "Views/forge/ForgeGain.h"
#include "Views/framework/LoadingLayer.h"

#include <algorithm>
#include <array>

using engine::Sprite;

namespace {

constexpr int kSceneTag = 606;
constexpr int kColumns = 4;
constexpr int kChooserOrder = 100;

constexpr int kCost = 501303, kYield = 501304, kGemWarning = 501302, kRound = 501328;
constexpr int kAskCancel = 501327;

/// Scale of the price row and its buttons when there are two buttons.
constexpr float kShort = 0.8f;

/// In the request, this id stands for a place on the ring that has no chosen card.
constexpr auto kUnknownCard = "1000";
constexpr int kCancelsReincarnation = -100;

/// Lists the chosen cards that belong to a team, since the player may have forgotten that.
std::string warnOfTeams(const std::vector<RZCardUserData*>& leaving) {
    std::string warning;
    for (int number = 1; const RZQueueUserData* team = RZ::teams().getQueue(number); ++number) {
        std::string names;
        for (const RZCardUserData* card : leaving) {
            if (team->containOf(card)) names += (names.empty() ? "" : ", ") + card->getName();
        }
        if (!names.empty()) warning += (warning.empty() ? "" : "\n") + team->getName() + ": " + names;
    }
    return warning;
}

/// Ids of the texts that ask the player whether the work should begin.
struct Words {
    int message = 0;
    int question = 0;
};
Words wordsOf(CardMakeTypeEnum mode) {
    switch (mode) {
        case kCardMakeSkill:
            return {501314, 501315};
        case kCardMakeEvolve:
            return {501316, 501317};
        case kCardMakeEat:
            return {0, 501322};
        case kCardMakeReincarnate:
            return {0, 501325};
        case kCardMakeEmpower:
            return {0, 501319};
        default:
            return {0, 501318};
    }
}

constexpr CardMakeTypeEnum kTaughtModes[] = {kCardMakeSkill, kCardMakeEvolve, kCardMakeEat, kCardMakeEmpower,
                                             kCardMakeReincarnate};
bool isLessonOpen(CardMakeTypeEnum mode) {
    return RZ::missions().getCtrlMissionContainOfID(getLessonMission(mode)) != nullptr;
}

/// The mode of a running lesson that the player can follow; otherwise the wanted mode, or, if it is locked, the next
/// unlocked one in `kNearest`. Selling, joining fragments and the last mode in `kNearest` open even if they are locked.
CardMakeTypeEnum chooseMode(CardMakeTypeEnum mode) {
    const auto isLedTo = [](CardMakeTypeEnum each) { return isLessonOpen(each) && ForgeChoice::isPossible(each); };
    if (const auto taught = std::ranges::find_if(kTaughtModes, isLedTo); taught != std::end(kTaughtModes)) {
        return *taught;
    }

    constexpr CardMakeTypeEnum kNearest[] = {kCardMakeEat, kCardMakeSkill, kCardMakeEvolve, kCardMakeReincarnate,
                                             kCardMakeEmpower};
    for (std::size_t i = 0; i + 1 < std::size(kNearest); ++i) {
        if (mode == kNearest[i] && !RZ::functions().getFunctionStatus(getModeFunction(mode))) mode = kNearest[i + 1];
    }
    return mode;
}

/// The ids of these cards, the strongest card first. The server expects them like this, whatever order the player has
/// chosen for the list, and not in the order in which he chose the cards.
std::vector<std::string> guidsOf(std::vector<RZCardUserData*> cards) {
    std::ranges::stable_sort(cards, &RZCardUserData::sortPowerComp);
    std::vector<std::string> guids;
    for (const auto* card : cards) guids.push_back(card->guid);
    return guids;
}

/// The newest of the player's cards with this row id that are still marked as new; null if there is none.
RZCardUserData* findNewCard(int kind) {
    const auto isIt = [kind](const auto& card) { return card->resIDC == kind && card->isNew; };
    const auto& cards = RZ::player().cardUserDatas;
    const auto found = std::find_if(cards.rbegin(), cards.rend(), isIt);
    return found == cards.rend() ? nullptr : found->get();
}

void showNewCard(int kind) {
    // If the player has this card, shows its real values. A card made from the table row has only initial values.
    engine::Ref<RZCardUserData> card(findNewCard(kind));
    if (!card) card = RZCardUserData::createFromRow(kind);
    LoadingLayer::pushLayer(LoadingCardData::create(RZ::Records<RZCardUserData>{card}), true);
}

}  // namespace

bool canFollowForgeLesson(const RZMissionUserData& mission) {
    const auto* taught = std::ranges::find(kTaughtModes, mission.resIDC, getLessonMission);
    return taught == std::end(kTaughtModes) || ForgeChoice::isPossible(*taught);
}

LoadingData* LoadingCardMakeData::create() {
    return create(static_cast<CardMakeTypeEnum>(RZ::preferences().cardMakeIndex));
}

LoadingData* LoadingCardMakeData::create(CardMakeTypeEnum wanted) {
    const CardMakeTypeEnum mode = chooseMode(wanted);
    LoadingData::Plan plan{.name = "LoadingCardMakeData",
                           .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-cardmake"),
                                     spriteSheet("ui-strongskill")},
                           .view = mode == kCardMakeCompound ? makeCompoundPage() : makeScreen<RZCardMakeLayer>(mode),
                           .sceneTag = kSceneTag};
    if (wanted == kCardMakeReincarnate || mode == kCardMakeReincarnate) {
        plan.units.push_back(serverRequest<RZ::ReincarnateInitResultResponse>(RZ::ReincarnateInitRequest{}));
    }
    if (wanted == kCardMakeCompound) {
        plan.units.push_back(serverRequest<RZ::LoadGameFragmentsDataResponse>(RZ::LoadGameFragmentsDataRequest{}));
    }
    return LoadingData::create(std::move(plan));
}

// --- What stands on the page.

void RZCardMakeLayer::build() {
    ForgePage::build();
    const Layout page(background_.get());
    addHint([this] { return choice_.getHint(); });
    const auto [width, height] = background_->getContentSize();
    const engine::Point firstRow{0.5f, priceY() + page.sizeOf("btn_bg.png").height};
    const engine::Point stage = mode_ == kCardMakeSell ? firstRow : kRingCenter;
    places_ = ForgePlaces::create({width, height}, {width * stage.x, height * stage.y}, choice_,
                                  [this](const std::string& key) { changeChoice([&] { choice_.takeBack(key); }); });
    background_->addChild(places_.get());

    addList(page);
    addGain(page, listLeft(), choice_, [this] { return isAgreed(); });
    if (mode_ == kCardMakeEmpower) {
        addGems(page);
    } else {
        addPrice(page);
        addBalance();
    }
    addSorting();
    if (mode_ == kCardMakeReincarnate) {
        addCancel(page);
        // When the server ends the reincarnation, the page is reset. If an animation is playing, the page is reset
        // after it.
        follow(list_.get(), isReincarnating, [this](auto*, bool isOn) {
            if (!isOn && !isShowing()) beginAnew();
        });
    }
    disableWhileAsked(confirm_.get(), kWork, [this] { return choice_.isReady() && !isBusy(); });
    refresh();

    hear([this](const RZ::ReincarnateInitResultResponse&) {
        if (isShowing()) return;
        // A running reincarnation shows the cards that it began with. Otherwise the player's choice stays.
        if (mode_ == kCardMakeReincarnate && isReincarnating()) return beginAnew();
        refresh();
    });
    const auto showCards = [this] {
        if (!isBusy()) refresh();
    };
    hear([showCards](const RZ::UpdateCardsResponse&) { showCards(); });
    // The teams come last when all of the player's data are loaded again.
    hear([showCards](const RZ::LoadGameQueueDataResponse&) { showCards(); });
    // When a team comes back, its cards can be used again.
    const auto read = [this] {
        return std::array{isBusy(), RZ::teams().isAway(1), RZ::teams().isAway(2), RZ::teams().isAway(3)};
    };
    follow(list_.get(), read, [showCards](auto*, const auto&) { showCards(); });
}

void RZCardMakeLayer::addList(const Layout& page) {
    const engine::Size box = Sprite::createWithSpriteFrameName("head_bg.png")->getContentSize();
    list_ = GridList::create({kColumns * box.width, 2.5f * box.height}, kColumns, box.height,
                             [this](const Layout& cell, int index) { addBox(cell, index); });
    list_->setTouched([this](int index) {
        const engine::Ref<RZCardUserData> card = listed_[index];
        changeChoice([&] { choice_.toggle(card.get()); });
    });
    list_->setHeld([this](int index) {
        const auto& card = listed_[index];
        if (!isLocked() && !choice_.isDisabled(card.get()))
            LoadingLayer::showSingleLayer(LoadingCardData::create(card), this);
    });
    page.add(list_.get(), {listLeft(), listBottom()}, {});
}

void RZCardMakeLayer::addBox(const Layout& cell, int index) {
    const engine::Ref<RZCardUserData> card = listed_[index];
    auto* box = cell.add(RZCardBoxSprite::create(card.get()), {0.5f, 0.5f});
    struct Look {
        bool isMain, isChosen, isDisabled, isPointedTo, isPressed, isSold;
        bool operator==(const Look&) const = default;
    };
    follow(
        box,
        [this, card, index] {
            const bool isChosen = choice_.contains(card.get());
            const bool isMain = choice_.getMain() == card.get();
            return Look{isMain,
                        isChosen && !isMain,
                        choice_.isDisabled(card.get()),
                        choice_.isPointedTo(card.get()),
                        !isLocked() && list_->getPressedIndex() == index,
                        isChosen && mode_ == kCardMakeSell && isShowing()};
        },
        [](RZCardBoxSprite* changed, const Look& look) {
            changed->setIsEnabled(look.isDisabled);
            changed->setUnenableIsSelected(look.isChosen);
            changed->setIsMain(look.isMain);
            changed->setIsFocused(look.isPointedTo);
            changed->setIsPressed(look.isPressed);
            changed->setVisible(!look.isSold);
        });
}

/// Adds the price, and the confirm button beside it.
void RZCardMakeLayer::addPrice(const Layout& page) {
    engine::Node* row = addPriceRow(page, 1, 4);
    if (mode_ == kCardMakeReincarnate) {
        follow(
            row, [] { return !isReincarnating(); }, &engine::Node::setVisible);
        follow(addPriceRow(page, kShort, 2 * 4 * kShort), isReincarnating, &engine::Node::setVisible);
    }
    confirm_ =
        createButton({.title = getLanguageText(Tip::Confirm), .fontSize = 25, .stretch = 4}, [this] { confirm(); });
    page.add(confirm_.get(), {1 - listLeft(), priceY()}, {1, 0.5f});
}

/// Adds the row that shows the price. `length`: the row's length, as a fraction of the list's width. `buttons`: the
/// width of all buttons beside the row, in widths of the button's picture.
engine::Node* RZCardMakeLayer::addPriceRow(const Layout& page, float length, float buttons) {
    engine::Node* board =
        page.plate("pay_panel_bg1.png", {kColumns * boxSize().width, page.sizeOf("btn_bg.png").height},
                   {listLeft(), priceY()}, {0, 0.5f});
    board->setScaleX(length);
    const Layout row(board);
    const auto* caption = row.text(getLanguageText(mode_ == kCardMakeSell ? kYield : kCost), {0.05f, 0.5f},
                                   {.font = kTitleFont, .color = engine::kWhite, .anchor = {0, 0.5f}});
    const float from = row.on(caption, {1, 0.5f}).x + 0.01f;
    const float to = (1 - row.sizeOf("btn_bg.png").width * buttons) / length - 0.01f;
    row.plate("pay_panel_bg2.png", {to - from, 0.7f}, {to, 0.5f}, {1, 0.5f});
    Sprite* coin = row.picture(coinFrameOf(choice_.getMoney()), {to - 0.015f, 0.5f}, {1, 0.5f});
    coin->setScale(0.7f);
    const engine::Point end = row.on(coin, {0, 0.5f});
    follow(row.text("", end, {.size = 25, .color = engine::kWhite, .width = end.x - from, .anchor = {1, 0.5f}}),
           heldWhile([this] { return isAgreed(); }, [this] { return choice_.getPrice(); }));
    return board;
}

void RZCardMakeLayer::addGems(const Layout& page) {
    const auto [width, height] = background_->getContentSize();
    gems_ = GemPanel::create({width, height * 0.29f},
                             [this](int colour) { changeChoice([&] { choice_.addGem(colour); }); });
    page.add(gems_.get(), {0.5f, 0.12f}, {0.5f, 0});
    // The counts can change while this page is open: the player can buy gems in the shop.
    const auto countGems = [] {
        std::array<int, ForgeChoice::kGemColours> counts{};
        for (int colour = 0; colour < ForgeChoice::kGemColours; ++colour) {
            counts[colour] = RZ::bag().getItemUserDataById(Item::gem(colour))->count;
        }
        return counts;
    };
    follow(gems_.get(), heldWhile([this] { return isAgreed(); }, countGems),
           [this](GemPanel* gems, const auto&) { gems->show(choice_); });
    confirm_ =
        createButton({.title = getLanguageText(Tip::Confirm), .fontSize = 25, .stretch = 5}, [this] { confirm(); });
    Layout(bottomBar_.get()).add(confirm_.get(), {0.5f, 0.6f});
    auto* warning = page.add(RZLabelTTF::createWithDefaultStroke(getLanguageText(kGemWarning), kTextFont,
                                                                 scaledFontSize(30), engine::kWhite, engine::kBlack),
                             {0.5f, 0.44f});
    for (engine::Node* part : {static_cast<engine::Node*>(confirm_.get()), static_cast<engine::Node*>(warning)}) {
        follow(
            part, [this] { return choice_.getMain() != nullptr; }, &engine::Node::setVisible);
    }
}

/// Adds the player's gold and union dollars, at the left and right edge of the page.
void RZCardMakeLayer::addBalance() {
    const float half = background_->getContentSize().width / bottomBar_->getContentSize().width / 2;
    const Layout bar(bottomBar_.get());
    addMoneyPanel(bar, Money::Gold, {0.5f - half, 0.35f}, {0, 0.5f});
    addMoneyPanel(bar, Money::UnionDollers, {0.5f + half, 0.35f}, {1, 0.5f});
}

/// Adds the button that shows the list's order, in the middle of the bottom bar. It opens the list of all orders.
void RZCardMakeLayer::addSorting() {
    auto* sort = createButton({.title = getCardOrder(), .fontSize = 25, .stretch = 4}, [this] {
        auto* chooser = createCardOrderChooser([this] { refreshFromTop(); });
        // The chooser has no background of its own, and here it lies over the cards.
        Layout(chooser).plate("cellbg.png", {1, 1}, {0.5f, 0.5f})->setZOrder(-1);
        Layout(this).add(chooser, {0.5f, 0}, {0.5f, 0})->setZOrder(kChooserOrder);
    });
    sort->enableWhile([this] { return !isBusy(); });
    follow(sort, getCardOrder, [](RZControlButton* button, const char* order) { button->setTitle(order); });
    follow(
        sort, [this] { return list_->isVisible(); }, &engine::Node::setVisible);
    Layout(bottomBar_.get()).add(sort, {0.5f, 0.35f});
}

/// Adds the button that ends a running reincarnation, and the text that counts its rounds.
void RZCardMakeLayer::addCancel(const Layout& page) {
    const auto giveUp = [this] {
        if (isBusy()) return;
        askToGoOn({.question = getLanguageText(kAskCancel)}, [this] {
            order(RZ::ReincarnateRequest{.reqTimes = kCancelsReincarnation},
                  {[](const RZ::ReincarnateEndResultResponse&) {},
                   [this](const RZ::ReincarnateResultResponse& refusal) {
                       if (!refusal.isSuccess) refuse(refusal.errorUnit);
                   }},
                  {RZ::ReincarnateInitRequest{}});
        });
    };
    cancel_ = createStrokeButton({.title = getLanguageText(Tip::GiveUp), .fontSize = 25, .stretch = 4 * kShort},
                                 silently(giveUp));
    disableWhileAsked(cancel_.get(), kWork, [this] { return !isBusy(); });
    // The cancel button stands left of the confirm button, which gets shorter to make room.
    page.add(cancel_.get(), {1 - listLeft(), priceY()}, {2, 0.5f});
    const engine::Size alone = confirm_->getContentSize();
    follow(cancel_.get(), isReincarnating, [this, alone](RZControlButton* cancel, bool isShown) {
        cancel->setVisible(isShown);
        confirm_->setContentSize(isShown ? cancel->getContentSize() : alone);
    });
    // Black with a golden outline stands out from the dark sky.
    auto* round =
        page.add(RZLabelTTF::createWithDefaultStroke("", kTextFont, scaledFontSize(40), engine::kBlack, getGoldColor()),
                 {0.5f, 0.87f});
    follow(round, [] { return fillFormat(getLanguageText(kRound), RZ::player().reincarnate + 1); });
    follow(round, isReincarnating, &engine::Label::setVisible);
}

// --- The choice.

bool RZCardMakeLayer::isLocked() const {
    return isBusy() || (mode_ == kCardMakeReincarnate && isReincarnating());
}

bool RZCardMakeLayer::isAgreed() const {
    return isBusy() && !choice_.getThings().empty();
}

void RZCardMakeLayer::changeChoice(const std::function<void()>& change) {
    if (isLocked()) return;
    change();
    refreshFromTop();
}

void RZCardMakeLayer::refreshFromTop() {
    const auto before = listed_;
    refresh();
    if (listed_ != before) list_->showTop();
}

void RZCardMakeLayer::refresh() {
    choice_.dropLost();
    places_->show();
    if (gems_) gems_->show(choice_);
    list_->setVisible(!gems_ || !choice_.getMain());

    auto listed = choice_.getListed();
    sortInCardOrder(listed);
    if (listed == listed_) return;
    listed_ = std::move(listed);
    list_->showAll(listed_.size());
}

// --- The work.

void RZCardMakeLayer::confirm() {
    if (isBusy() || !choice_.isReady()) return;
    const auto [message, question] = wordsOf(mode_);
    std::string text = message > 0 ? getLanguageText(message) : "";
    const std::string warning = warnOfTeams(choice_.getOthers());
    if (!text.empty() && !warning.empty()) text += "\n";
    askToGoOn({.message = text + warning,
               .question = getLanguageText(question),
               .payCoin = choice_.getPrice(),
               .isIncome = mode_ == kCardMakeSell,
               .payType = choice_.getMoney()},
              [this] { send(); });
}

void RZCardMakeLayer::askToGoOn(RZWaingUIData question, std::function<void()> onAgreed) {
    question.kind = mode_ == kCardMakeEmpower ? kWarningCost : kWarningCostWithBalance;
    question.title = getLanguageText(Tip::Hint);
    LoadingLayer::showLayer(LoadingWaringData::create(std::move(question), whileAlive(this, std::move(onAgreed))),
                            this);
}

void RZCardMakeLayer::send() {
    if (isBusy() || !choice_.isReady()) return;
    const std::string main = choice_.getMain() ? choice_.getMain()->guid : "";
    std::vector<std::string> others = guidsOf(choice_.getOthers());
    switch (mode_) {
        case kCardMakeSkill:
            return orderWork<RZ::SkillUpgradeResponse>(RZ::SkillUpgradeRequest{.baseCard = main, .cardGuids = others});
        case kCardMakeEat:
            return orderWork<RZ::EatExpResponse>(RZ::EatExpRequest{.baseCard = main, .cardGuids = others});
        case kCardMakeEvolve:
            return orderWork<RZ::EvolveResultResponse>(
                RZ::EvolveRequest{.baseCard = main, .materialCard = others.front()});
        case kCardMakeSell:
            return orderWork<RZ::SellCardsResultResponse>(RZ::SellCardsRequest{.cardGuids = others});
        case kCardMakeReincarnate:
            others.resize(std::max<std::size_t>(others.size(), ForgeChoice::kRingPlaces), kUnknownCard);
            return orderWork<RZ::ReincarnateResultResponse>(
                RZ::ReincarnateRequest{.reqTimes = RZ::player().reincarnate, .cardGuids = others});
        case kCardMakeEmpower: {
            RZ::EmpowerRequest request{.baseCard = main};
            for (int colour = 0; colour < ForgeChoice::kGemColours; ++colour) {
                const int count = choice_.getGemCount(colour);
                const auto* gem = RZ::bag().getItemUserDataById(Item::gem(colour));
                if (count > 0) request.items.push_back({gem->guid, static_cast<std::uint8_t>(count)});
            }
            return orderWork<RZ::EmpowerResultResponse>(request);
        }
        case kCardMakeCompound:
            return;
    }
}

template <class Response>
void RZCardMakeLayer::orderWork(const RZ::RZClientRequest& request) {
    std::vector<RZ::RZClientRequest> lookAgain;
    if (mode_ == kCardMakeReincarnate) lookAgain.emplace_back(RZ::ReincarnateInitRequest{});
    RZ::MessageHandler elsewhere;
    if constexpr (std::is_same_v<Response, RZ::ReincarnateResultResponse>) {
        elsewhere = [](const Response& response) {
            // Loads which cards take part now, so that other work doesn't offer them. This page would mark them itself.
            RZ::sendMsg(RZ::ReincarnateInitRequest{});
            showNewCard(response.newCard);
        };
    }
    order(request, {[this](const Response& response) { takeAnswer(response); }}, std::move(lookAgain), elsewhere);
}

template <class Response>
void RZCardMakeLayer::takeAnswer(const Response& response) {
    if (!response.isSuccess) return refuse(response.errorUnit);
    if constexpr (std::is_same_v<Response, RZ::SellCardsResultResponse>) {
        loseCards("");
        playShow([this](auto* veil, auto next) { places_->play(veil, nullptr, next); }, [this] { beginAnew(); });
    } else if constexpr (std::is_same_v<Response, RZ::ReincarnateResultResponse>) {
        showReincarnated(response);
    } else if constexpr (requires { response.baseCard; }) {
        takeResult(RZ::player().getCardUserData(response.baseCard), kCardViewInfo);
    } else {
        constexpr bool hasGained = std::is_same_v<Response, RZ::EmpowerResultResponse>;
        takeResult(RZ::player().getCardUserData(response.cardUnit.guid), hasGained ? kCardViewUpgraded : kCardViewInfo);
    }
}

/// Removes the used cards from the player's state at once, since the server's message about them may come late.
void RZCardMakeLayer::loseCards(const std::string& kept) {
    std::vector<std::string> lost;
    for (const ForgeChoice::Thing& thing : choice_.getThings()) {
        if (thing.card && thing.key != kept) lost.push_back(thing.key);
    }
    RZ::player().loseCards(lost);
    RZ::teams().findCards();
}

void RZCardMakeLayer::takeResult(RZCardUserData* result, CardViewTypeEnum view) {
    if (!result) return beginAnew();
    const engine::Ref<RZCardUserData> card(result);
    loseCards(card->guid);
    pointBack();
    playShow([&](auto* veil, auto next) { places_->play(veil, result, std::move(next)); },
             [this, card, view] {
                 LoadingLayer::pushLayer(LoadingCardData::create(card, view), true);
                 beginAnew();
             });
}

/// Called after successful work, except after a sale. During a lesson, except the one about reincarnation, adds an
/// arrow that points to the close button.
void RZCardMakeLayer::pointBack() {
    const auto pointsBack = [](CardMakeTypeEnum mode) { return mode != kCardMakeReincarnate && isLessonOpen(mode); };
    if (std::ranges::any_of(kTaughtModes, pointsBack)) closeButton_->createUIArraw();
}

void RZCardMakeLayer::showReincarnated(const RZ::ReincarnateResultResponse& response) {
    pointBack();
    for (const ForgeChoice::Thing& thing : choice_.getThings()) {
        thing.card->isReincarnate = true;
        // Marks the card in the choice: after the last step, the server may already have removed it from the player's
        // cards.
        if (thing.key == response.sourceCard) thing.card->isReincarnateEnd = true;
    }
    const auto card = RZCardUserData::createFromRow(response.newCard);
    playShow([&](auto* veil, auto next) { places_->play(veil, card.get(), std::move(next)); },
             [this, card] {
                 showNewCard(card->resIDC);
                 if (isReincarnating()) return refresh();
                 RZ::player().clearReincarnateData();
                 beginAnew();
             });
}

void RZCardMakeLayer::refuse(const RZ::ErrorOperationUnit& reason) {
    refresh();
    RZTipHelper::confirm(reason);
}

void RZCardMakeLayer::beginAnew() {
    choice_.beginAnew();
    refresh();
    // With gems and reincarnations, the list keeps its position.
    if (mode_ != kCardMakeEmpower && mode_ != kCardMakeReincarnate) list_->showTop();
}
