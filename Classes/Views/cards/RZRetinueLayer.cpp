/*
 * Shows the servants of one card in a popup and lets the player unlock or raise their places, fill
 * them and empty them. The layer draws from the records in `card_` and from `selectedPosition_`,
 * and `showPlaces` rebuilds the picture when either has changed. To change a place, the buttons
 * and popups send requests, which all pass through `changePlace`. The server's news arrives in
 * `hearServer`, which updates the record, selects its place and draws again.
 */
#include "Component/FloatingText.h"
#include "Component/Layout.h"
#include "Component/MoneyPanel.h"
#include "Component/Pictures.h"
#include "Component/RZConfirmSprite.h"
#include "Component/RZLabelTTF.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Protocol/ServantAddOrUpdateRequest.h"
#include "Protocol/ServantAddOrUpdateResponse.h"
#include "Protocol/ServantOpenPositionRequest.h"
#include "Protocol/ServantOpenPositionResponse.h"
#include "Protocol/ServantUpdatePositionResponse.h"
#include "Protocol/ServantViewRequest.h"
#include "Protocol/ServantViewResponse.h"
#include "UserData/RZCardServantUserData.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Text.h"
#include "Views/cards/CardTitle.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "engine/actions/Composed.h"
#include "engine/actions/Fades.h"

#include <array>

using engine::Node;
using engine::Point;
using engine::Ref;

namespace {

enum Words {
    // One text with the names of the gains, separated by commas. Their order must match `gains` in
    // `addGains`.
    Attributes = 500800,
    Raise = 501816,
    Gains = 501818,
    Open = 501824,
    ChooseServant = 501826,
    NotOpenYet = 501829
};

/// `Question::key` of all changes to the servants' places. Each change costs something, so only one request can be open
/// at a time, even for different places.
constexpr auto kServants = "servants";

/// Positions of the servants' places: at the six points of the star.
constexpr std::array<Point, 6> kPlaces{
    {{0.5f, 0.8f}, {0.3f, 0.72f}, {0.7f, 0.72f}, {0.3f, 0.57f}, {0.7f, 0.57f}, {0.5f, 0.5f}}};

/// The popup for the servants of a card, who stand in places that can be unlocked and raised. It shows changes only
/// when the server sends them.
class RZRetinueLayerLayer : public RZBaseLayer {
public:
    explicit RZRetinueLayerLayer(Ref<RZCardUserData> card) : card_(std::move(card)) {}
    bool init() override { return RZBaseLayer::init(card_->getName()); }
    void build() override;

private:
    /// Shows all places and the values of the selected one. If that place no longer exists, selects the first one.
    void showPlaces();
    void addPlace(const Layout& panel, const RZCardServantUserData& place);
    /// Adds the values of the selected place, and the buttons for it.
    void addSelected(const Layout& panel, const RZCardServantUserData& place);
    static void addFacts(const Layout& panel, const RZCardServantUserData& place);
    static void addGains(const Layout& panel, const RZCardServantUserData& place);

    void press(int position);
    void chooseServant();
    void showServant(RZCardUserData* servant);
    void placeServant(const std::string& guid);
    void raisePlace();
    void changePlace(const RZ::RZClientRequest& request);
    void hearServer();

    // Null if the card has no record for the selected position, for example when its list is
    // empty. The record is looked up on each call, so the result follows changes of the list and
    // of the selection.
    RZCardServantUserData* selected() const { return card_->getCardServantDataWithPositionID(selectedPosition_); }

    Ref<RZCardUserData> card_;
    int selectedPosition_ = 1;
    Ref<Node> places_;
    Ref<RZControlButton> raise_;  ///< the button that unlocks the selected place or raises its level
    // The blinking frame around the selected place. It is a child of the background and not of
    // `places_`, so it survives each rebuild and its animation runs on.
    Ref<engine::Sprite> marker_;
};

// Null if the place is empty, but also if it names a card that the player's data doesn't contain.
// Callers that must tell these cases apart ask `getIshaveServant` too.
RZCardUserData* servantAt(const RZCardServantUserData& place) {
    return place.getIshaveServant() ? RZ::player().getCardUserData(place.cardGuid) : nullptr;
}

}  // namespace

LoadingData* LoadingRetinueLayerData::create(Ref<RZCardUserData> card) {
    // Only a list for this card counts as the answer; one for another card is passed over.
    const auto isOfCard = [guid = card->guid](const RZ::ServantViewResponse& servants) {
        return servants.cardId == guid;
    };
    return LoadingData::create(
        {.name = "LoadingRetinueLayerData",
         .units = {spriteSheet("ui-rankpay"), spriteSheet("ui-common"), spriteSheet("ui-cardform"),
                   serverRequest<RZ::ServantViewResponse>(RZ::ServantViewRequest{.cardGuid = card->guid}, isOfCard)},
         .view = makeScreen<RZRetinueLayerLayer>(card),
         .onGivenUp = [] { RZConfirmSprite::show(kNoAnswerText); },
         .patience = patienceWithoutRetry()});
}

void RZRetinueLayerLayer::build() {
    hearServer();
    const Layout panel(background_.get());
    panel.move(titleLabel_.get(), {0.5f, 0.89f});
    titleLabel_->setColor(engine::kBlack);
    addProfession(panel, titleLabel_.get(), *card_);
    marker_ = panel.picture("red_box.png", {0.5f, 0.5f});
    // `places_` is added later and with the default order, so the marker needs a higher one to
    // stay in front after each rebuild.
    marker_->setZOrder(1);
    marker_->setOpacity(0);
    marker_->runAction(
        engine::RepeatForever::create(engine::Sequence::create(engine::FadeIn::create(2), engine::FadeOut::create(3))));
    showPlaces();
}

void RZRetinueLayerLayer::showPlaces() {
    // With an empty list the old position stays and `selected()` is null: then only the star is
    // drawn, and the marker is hidden.
    if (!selected() && !card_->servantDatas.empty()) selectedPosition_ = card_->servantDatas.front()->getPositionID();
    if (places_) places_->removeFromParent();
    places_ = Node::create();
    places_->setContentSize(background_->getContentSize());
    background_->addChild(places_.get());
    const Layout panel(places_.get());
    panel.picture("6star.png", {0.5f, 0.65f})->setScale(1.5f);
    for (const auto& place : card_->servantDatas) addPlace(panel, *place);
    marker_->setVisible(selected() != nullptr);
    if (selected()) addSelected(panel, *selected());
}

// Draws a place as a button with a lock, the servant's head or a plus sign. If a servant is
// recorded but his card can't be found, the button stays bare, since a plus sign would call the
// place empty.
void RZRetinueLayerLayer::addPlace(const Layout& panel, const RZCardServantUserData& place) {
    const int position = place.getPositionID();
    auto* button = createButton({.frame = "ico_sborder3_bg.png"}, [this, position] { press(position); });
    // Positions count from 1 and must not exceed 6, the size of `kPlaces`. Position 3 uses
    // `kPlaces[2]`, the point at 0.7 and 0.72.
    panel.add(button, kPlaces[static_cast<std::size_t>(position - 1)]);
    const Layout inside(button);
    if (!place.isOpen) {
        inside.picture("lock.png", {0.5f, 0.5f});
    } else if (const RZCardUserData* servant = servantAt(place)) {
        Node* head = inside.add(engine::Sprite::create(servant->getHeadIco()), {0.5f, 0.5f});
        head->setScale(0.6f);
        inside.picture(servant->getCardRarityName(), inside.on(head, {1, 1}))->setScale(0.3f);
        inside.add(RZLabelTTF::createWithDefaultStroke("LV" + intToString(servant->level), kTextFont,
                                                       scaledFontSize(25), engine::kWhite, engine::kBlack),
                   inside.on(head, {0, 0}), {0, 0});
    } else if (!place.getIshaveServant()) {
        inside.picture("addhero.png", {0.5f, 0.5f});
    }
}

void RZRetinueLayerLayer::addSelected(const Layout& panel, const RZCardServantUserData& place) {
    addStrip(panel, 0.9f, {0.5f, 0.3f});
    addFacts(panel, place);
    addGains(panel, place);
    panel.move(marker_.get(), kPlaces[static_cast<std::size_t>(selectedPosition_ - 1)]);

    raise_ = createButton({.title = getLanguageText(place.isOpen ? Raise : Open), .stretch = 4.5f},
                          [this] { raisePlace(); });
    panel.add(raise_.get(), {0.25f, 0.13f});
    disableWhileAsked(raise_.get(), kServants)->setEnabled(place.hasNextStep());
    // Not tied to `isOpen`: on a locked place, `chooseServant` shows a floating text instead of
    // opening the page.
    auto* choose =
        createButton({.title = getLanguageText(ChooseServant), .stretch = 4.5f}, [this] { chooseServant(); });
    panel.add(choose, {0.75f, 0.13f});
    disableWhileAsked(choose, kServants);
}

void RZRetinueLayerLayer::addFacts(const Layout& panel, const RZCardServantUserData& place) {
    const auto addFact = [&](int caption, const std::string& value, float height, int size) {
        const Node* name = panel.text(getLanguageText(caption), {0.08f, height},
                                      {.font = kTitleFont, .size = size, .anchor = {0, 0.5f}});
        return panel.text(value, panel.on(name, {1.05f, 0.5f}),
                          {.font = kTitleFont, .size = size, .anchor = {0, 0.5f}});
    };
    addFact(501817, intToString(place.getPositionID()), 0.43f, 30);
    addFact(501819, intToString(place.positionLevel), 0.37f, 25);
    // `%g` drops trailing zeros: a share of 0.125 is shown as 12.5%, and 0.5 as 50%.
    addFact(501820, formatString("%g%%", place.getAttributeAdd() * 100), 0.32f, 25);
    addFact(501821, intToString(place.getRequireLevel()), 0.27f, 25);
    const Node* price = addFact(place.isOpen ? 501822 : 501825, intToString(place.getPrice()), 0.22f, 25);
    panel.picture(coinFrameOf(place.getCoinType()), panel.on(price, {1, 0.5f}), {0, 0.5f});
}

void RZRetinueLayerLayer::addGains(const Layout& panel, const RZCardServantUserData& place) {
    // The icons, `gains` and the names are read with the same index, so a new gain needs an entry
    // at the same place in each.
    constexpr std::array kIcons{"propico_hp.png", "propico_gj.png", "propico_fy.png", "propico_zl.png",
                                "propico_mj.png"};
    const std::array gains{place.HP, place.attack, place.defense, place.intelligence, place.agile};
    std::vector<std::string> names = splitToVector(getLanguageText(Attributes), ',');
    // If the text has fewer names than there are icons, the missing ones become empty, so
    // `names[i]` is valid in the loop below.
    names.resize(kIcons.size());

    panel.text(getLanguageText(Gains), {0.55f, 0.43f}, {.font = kTitleFont, .anchor = {0, 0.5f}});
    for (std::size_t i = 0; i < kIcons.size(); ++i) {
        const float height = 0.37f - 0.04f * static_cast<float>(i);
        const Node* icon = panel.picture(kIcons[i], {0.55f, height}, {0, 0.5f});
        panel.text(names[i], panel.on(icon, {1.1f, 0.5f}), {.font = kTitleFont, .size = 25, .anchor = {0, 0.5f}});
        panel.add(RZLabelTTF::createCaption("+" + intToString(gains[i]), 25, {0, 255, 0}), {0.7f, height}, {0, 0.5f});
    }
}

/// The first press on a place selects it. The next press opens the servant who stands there, or the page to choose one.
void RZRetinueLayerLayer::press(int position) {
    if (position != selectedPosition_) {
        selectedPosition_ = position;
        return showPlaces();
    }
    const RZCardServantUserData& place = *selected();
    // A locked place has nothing to open; it is unlocked with the `raise_` button. While a change
    // is open, the record may soon be outdated, so the press does nothing.
    if (!place.isOpen || isAsked(kServants)) return;
    if (!place.getIshaveServant()) return chooseServant();
    if (RZCardUserData* servant = servantAt(place)) showServant(servant);
}

// Checks the place itself, since the call can come from `press`, from the button beside `raise_`
// or from the popup of a servant.
void RZRetinueLayerLayer::chooseServant() {
    if (!selected() || !selected()->isOpen) return showFloatingText(getLanguageText(NotOpenYet), background_.get());
    const auto choose = whileAlive(this, [this](RZCardUserData* card) { placeServant(card->guid); });
    LoadingLayer::pushScene(LoadingFriendData::create(card_, choose));
}

void RZRetinueLayerLayer::showServant(RZCardUserData* servant) {
    const LoadingCardData::PlaceActions actions{
        .remove = whileAlive(this, [this](RZCardUserData*) { placeServant(""); }),
        .replace = whileAlive(this, [this](RZCardUserData*) { chooseServant(); })};
    LoadingLayer::showLayer(LoadingCardData::create(servant, actions), this);
}

void RZRetinueLayerLayer::placeServant(const std::string& guid) {
    changePlace(RZ::ServantAddOrUpdateRequest{
        .cardGuid = card_->guid, .positionID = selectedPosition_, .servantCardGuid = guid});
}

// One request both unlocks a place and raises it: it carries only the card and the position, not
// which of the two is meant.
void RZRetinueLayerLayer::raisePlace() {
    changePlace(RZ::ServantOpenPositionRequest{.cardGuid = card_->guid, .positionID = selectedPosition_});
}

// Sends a change without touching the place's record. After a refusal, a tip rises and the place
// stays as it was. After a success, `kServants` stays open until `ServantUpdatePositionResponse`
// arrives, and `hearServer` takes the new state from that same message.
void RZRetinueLayerLayer::changePlace(const RZ::RZClientRequest& request) {
    // This message only ends the request if it is a refusal. After a success, a message with the place's new state
    // follows and ends it.
    const auto isRefusal = [this](const RZ::ResultResponse& result) {
        if (!result.isSuccess) RZTipHelper::rise(result.errorUnit, background_.get());
        return !result.isSuccess;
    };
    ask(request, {.key = kServants,
                  .answers = {[isRefusal](const RZ::ServantAddOrUpdateResponse& placed) { return isRefusal(placed); },
                              [isRefusal](const RZ::ServantOpenPositionResponse& raised) { return isRefusal(raised); },
                              [](const RZ::ServantUpdatePositionResponse&) {}},
                  .lookAgain = {RZ::ServantViewRequest{.cardGuid = card_->guid}}});
}

void RZRetinueLayerLayer::hearServer() {
    const auto showNews = [this] {
        // Drawing comes first because it creates the new `raise_` button. Without a selected place
        // none is created, so `raise_` isn't touched then.
        showPlaces();
        // The player may still be tapping the button, which may now do something else.
        if (selected()) raise_->disableUntilSeen();
    };
    hear([showNews](const RZ::ServantViewResponse&) { showNews(); });
    hear([this, showNews](const RZ::ServantUpdatePositionResponse& update) {
        // The unit names a step by `resId`, and the position is found in that step's row. An
        // unknown step, or a place that the card doesn't have, leaves the page as it is.
        const auto* step = RZDataCache::sharedRZDataCache()->row<RZCardServaData>(update.servantUnit.resId);
        auto* place = step ? card_->getCardServantDataWithPositionID(step->getPositionID()) : nullptr;
        if (!place) return;
        place->putDataWithUnit(update.servantUnit);
        // Selects the place that changed, even if the player has pressed another since: after a
        // request for place 2 and a press on place 4, the update leads back to place 2.
        selectedPosition_ = step->getPositionID();
        showNews();
    });
}
