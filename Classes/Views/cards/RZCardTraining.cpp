// Training of a card: the player chooses one of four ways, sees how the card would change, and keeps or drops the
// change.

#include "Component/Follow.h"
#include "Component/RZLabelTTF.h"
#include "Data/Tips.h"
#include "Protocol/CardExtrRequest.h"
#include "Protocol/CardExtrResponse.h"
#include "Protocol/CardExtrSaveRequest.h"
#include "Protocol/CardExtrSaveResponse.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Text.h"
#include "Views/cards/RZCardLayer.h"
#include "Views/dialogs/RZTipHelper.h"
#include "engine/controls/ControlButton.h"
#include "engine/scene/Director.h"

#include <algorithm>

using engine::Node;
using engine::Point;

namespace {

enum Words { Train = 501408, Keep = 501409, PotentialLeft = 501628, Price = 501629 };

constexpr auto kTraining = "training";
constexpr int kOptions = 4;
// The texts of the options have consecutive ids, so option 2 uses 501632.
constexpr int kFirstOptionText = 501630;
constexpr auto kLeft = engine::HorizontalAlignment::Left;

// The tables of titles, values and changes are read with the same index, so their entries must
// stay in the same order. The rows are spread evenly with a margin at both ends: four rows would
// stand at heights 0.8, 0.6, 0.4 and 0.2.
void fillValues(const Layout& box, const RZCardUserData& card, bool showsChanges) {
    constexpr int kRows = std::size(RZCardUserData::CARD_XKPROP_VALUE);
    for (int i = 0; i < kRows; ++i) {
        const float height = 1 - (static_cast<float>(i) + 1) / (kRows + 1);
        const std::string title = RZCardUserData::CARD_XKPROP_TITLE[i];
        // Training changes the maximum of the hit points, not their current value.
        const std::string name = RZCardUserData::CARD_XKPROP_VALUE[i];
        const Node* value = box.text(title + ": " + intToString(card.getIntValue(name == "hp" ? "hpmax" : name)),
                                     {0.1f, height}, {.size = 25, .anchor = {0, 0.5f}});
        const int change = card.getIntValue(RZCardUserData::CARD_XKPROP_PYVALUE[i]);
        if (!showsChanges || change == 0) continue;
        const Point at = box.on(value, {1.1f, 0.5f});
        // Only a gain needs its sign added, because a negative number brings its own: 5 becomes
        // (+5) and -3 becomes (-3).
        auto* shown = RZLabelTTF::createWithDefaultStroke((change > 0 ? "(+" : "(") + intToString(change) + ")",
                                                          kTextFont, scaledFontSize(25), {255, 255, 0}, engine::kBlack);
        box.add(shown, at, {0, 0.5f});
        // Shrinks a long label so that it ends at 0.98 of the box's width, and never enlarges a
        // short one. A label 0.35 wide that starts at 0.7 has 0.28 left, so its scale is 0.8.
        shown->setScale(std::min(1.0f, (0.98f - at.x) / box.widthOf(shown)));
    }
}

// Stores the result beside the card's own values, which stay as they are until the player decides.
// settleTraining passes a default response to clear the proposal.
void takeProposal(RZCardUserData& card, const RZ::CardExtrResponse& training) {
    card.PYHP = training.HP;
    card.PYAttack = training.attack;
    card.PYDefense = training.defense;
    card.PYIntelligence = training.intelligence;
    card.PYAgile = training.agile;
    card.PYPotentiality = training.potentiality;
}

/// Whether the player has paid for a training and still has to keep or drop its result.
bool isUndecided(const RZCardUserData& card) {
    // Losses count as well as gains, and so does a change of the potential alone. A result of
    // nothing but zeros counts as decided.
    return card.PYPotentiality != 0 ||
           std::ranges::any_of(RZCardUserData::CARD_XKPROP_PYVALUE,
                               [&](const char* change) { return card.getIntValue(change) != 0; });
}

}  // namespace

void RZCardLayer::setPotentialityPanelStatus(bool isShown) {
    engine::Director::shared().touchDispatcher().noteChange();
    for (const auto& node : hiddenByTraining_) node->setVisible(!isShown);
    scrollView_->setContentOffset(scrollView_->minContainerOffset());
    // The list of unions scrolls only while it is visible and the card has unions.
    scrollView_->setTouchEnabled(!isShown && !card_->cardUniteds.empty());
    if (trainingPanel_) trainingPanel_->removeFromParent();
}

/// Replaces the lower part of the popup by a new panel. At first, the panel only shows what a training uses up: the
/// card's potential and the player's training pills.
Layout RZCardLayer::useTrainingPanel() {
    // This has to come before trainingPanel_ is assigned, because it removes the previous panel
    // through that member. Otherwise the old panel would stay on the background under the new one.
    setPotentialityPanelStatus(true);
    trainingPanel_ = Node::create();
    trainingPanel_->setContentSize(
        {background_->getContentSize().width * 0.86f, background_->getContentSize().height * 0.33f});
    Layout(background_.get()).add(trainingPanel_.get(), {0.5f, 0.41f}, {0.5f, 1});

    const Layout panel(trainingPanel_.get());
    const auto addCount = [&](const char* frame, float left, auto read) {
        Node* caption = panel.picture(frame, {left, 1}, {0, 1});
        caption->setScale(0.9f);
        follow(panel.text("", panel.on(caption, {1.06f, 0.5f}), {.anchor = {0, 0.5f}}), read);
    };
    addCount("potential.png", 0, [card = card_] { return card->potentiality; });
    addCount("trainpill.png", 0.5f, [] { return RZ::player().quantity; });
    return panel;
}

void RZCardLayer::showTraining() {
    // The proposal is cleared only when the answer to the decision arrives. Until then the card
    // still looks undecided, and without the check for a pending request the player would be asked
    // to decide again.
    if (isUndecided(*card_) && !isAsked(kTraining)) {
        showPotentialityResultPanel();
    } else {
        showPotentialityPanel();
    }
}

void RZCardLayer::showPotentialityPanel() {
    const Layout panel = useTrainingPanel();
    // Sizes inside the panel are fractions of the panel, which is 0.33 of the background's height.
    // The division turns 0.17 of the background into about 0.52 of the panel.
    const Layout box(panel.plate("prop_box.png", {1, 0.17f / 0.33f}, {0.5f, 0.86f}, {0.5f, 1}));
    for (int i = 0; i < kOptions; ++i) addOption(box, i);
    panel.text(fillFormat(getLanguageText(Price), 1), {0.5f, 0.3f}, {.font = kTitleFont, .size = 23});
    auto* button = createButton({.title = getLanguageText(Train), .stretch = 6}, [this] { train(); });
    panel.add(button, {0.5f, 0.12f});
    // Training and settling share one request key, so the button also waits for the answer to a
    // decision just made.
    disableWhileAsked(button, kTraining);
}

void RZCardLayer::addOption(const Layout& box, int option) {
    // Places the options in two columns and two rows: options 0 and 1 at height 0.747, options 2
    // and 3 at 0.288.
    const Point at{option % 2 == 0 ? 0.08f : 0.53f, 0.9f * (option < 2 ? 0.83f : 0.32f)};
    const Node* border = box.picture("choose_border.png", at);
    // Each option has its own mark, shown only while that option is chosen. The choice belongs to
    // the popup, so it outlasts a rebuilt panel.
    follow(
        box.picture("choose_seletecd.png", at), [this, option] { return trainingOption_ == option; },
        &Node::setVisible);
    const Point right = box.on(border, {1.1f, 0.5f});
    box.text(getLanguageText(kFirstOptionText + option), right - Point{0, 0.1f},
             {.size = 20, .box = {0.5f - 1.2f * box.widthOf(border), 0.5f}, .horizontal = kLeft, .anchor = {0, 0.5f}});

    auto* area = engine::ControlButton::create();
    // The touch area starts at the left edge of the border and covers 0.45 of the panel's width,
    // so a touch on the text chooses the option too.
    area->setContentSize({trainingPanel_->getContentSize().width * 0.45f, border->getContentSize().height * 1.5f});
    area->addTarget([this, option](auto...) { trainingOption_ = option; }, engine::ControlEvent::TouchDown);
    box.add(area, box.on(border, {0, 0.5f}), {0, 0.5f});
}

void RZCardLayer::showPotentialityResultPanel() {
    const Layout panel = useTrainingPanel();
    constexpr engine::Size kBox{0.389f / 0.86f, 0.16f / 0.33f};
    // The left box ends at 0.45 and the right one starts at 0.55, which leaves a gap for the arrow
    // at 0.5. Both list the card's current values, and only the right one adds the changes.
    Node* before = panel.plate("prop_box.png", kBox, {0.45f, 0.86f}, {1, 1});
    fillValues(Layout(before), *card_, false);
    fillValues(Layout(panel.plate("prop_box.png", kBox, {0.55f, 0.86f}, {0, 1})), *card_, true);
    panel.picture("updata_arrow.png", {0.5f, panel.on(before, {0, 0.5f}).y})->setScale(0.9f);
    panel.text(fillFormat(getLanguageText(PotentialLeft), card_->PYPotentiality), {0.5f, 0.3f},
               {.font = kTitleFont, .size = 23});
    const auto addButton = [&](int title, float x, bool keeps) {
        auto* button = createButton({.title = getLanguageText(title), .stretch = 4.5f, .costs = true},
                                    [this, keeps] { settleTraining(keeps); });
        panel.add(button, {x, 0.12f});
        button->disableUntilSeen();
    };
    addButton(Tip::GiveUp, 0.25f, false);
    addButton(Keep, 0.75f, true);
}

// The answers to the requests below change the card even if the popup has been closed.

void RZCardLayer::train() {
    // A refused request to keep leaves the proposal on the card while the panel for training is
    // already open. The button then leads back to that result instead of asking for another
    // training.
    if (isUndecided(*card_)) return showPotentialityResultPanel();
    const std::function<void()> show = whileAlive(this, [this] { showPotentialityResultPanel(); });
    // The handler holds the card itself, while show and refuse are bound to the life of the popup.
    // The proposal is stored before show runs, because the result panel reads it from the card.
    const auto take = [card = card_, show, refuse = whenRefused()](const RZ::CardExtrResponse& training) {
        if (!training.isSuccess) return refuse(training.errorUnit);
        takeProposal(*card, training);
        show();
    };
    // Options count from 0 here but from 1 in the request, so the four choices are sent as 1 to 4.
    askServer(RZ::CardExtrRequest{.cardGuid = card_->guid, .option = trainingOption_ + 1},
              {.key = kTraining, .answers = {take}});
}

void RZCardLayer::settleTraining(bool keep) {
    const auto settle = [card = card_, keep, refuse = whenRefused()](const RZ::CardExtrSaveResponse& settled) {
        if (!settled.isSuccess) refuse(settled.errorUnit);
        // The server also refuses if it has no result to decide about. Then the player couldn't train the card again.
        if (settled.isSuccess || !keep) takeProposal(*card, {});
    };
    askServer(RZ::CardExtrSaveRequest{.saveFlag = keep, .cardGuid = card_->guid},
              {.key = kTraining, .answers = {settle}});
    // Switches panels without waiting for the answer. The new panel's button is disabled
    // meanwhile, since the request above is already pending under the same key.
    showPotentialityPanel();
}

// Gives the answer handlers a way to show the server's reason that does nothing once the popup is
// gone, since the message is drawn on its background.
std::function<void(const RZ::ErrorOperationUnit& reason)> RZCardLayer::whenRefused() {
    return whileAlive(this,
                      [this](const RZ::ErrorOperationUnit& reason) { RZTipHelper::rise(reason, background_.get()); });
}
