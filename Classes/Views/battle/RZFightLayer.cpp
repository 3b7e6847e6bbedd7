#include "Views/battle/Openers.h"

#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/RZConfirmSprite.h"
#include "Component/RZLabelTTF.h"
#include "Component/TouchedItem.h"
#include "Data/Tips.h"
#include "Data/WorldTables.h"
#include "Fight/scene/FightPlayback.h"
#include "Fight/scene/RZStreamerSprite.h"
#include "Protocol/CapturableCardsResponse.h"
#include "Protocol/CaptureCardsRequest.h"
#include "Protocol/CaptureResultResponse.h"
#include "Protocol/CardUpgradeResponse.h"
#include "Protocol/ChangeFightCardPositionRequest.h"
#include "Protocol/ChangeFightCardPositionResponse.h"
#include "Protocol/EndFightRequest.h"
#include "Protocol/StartToFightRequest.h"
#include "Socket/SocketHub.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZZoneUserData.h"
#include "UserData/Teams.h"
#include "Utils/Fonts.h"
#include "Utils/Resources.h"
#include "Utils/Sounds.h"
#include "Views/arena/Openers.h"
#include "Views/cards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/LoadingOverlay.h"
#include "Views/framework/RZBaseScene.h"
#include "engine/actions/Actions.h"

#include <algorithm>
#include <optional>

using engine::Ref;

namespace {

constexpr int kSceneTag = 608;
constexpr int kNameOrder = 11;  ///< z-order of the enemy's name: in front of the cards, but behind a card that attacks
/// The requests for the script and for a capture. `askAndWait` adds the battle's number, which gives the
/// `Question::key`.
constexpr auto kScript = "fight", kCapture = "capture";
/// Timers: until the fight begins, and until a touched card opens the popup for swapping.
constexpr auto kBegin = "begin", kTouched = "touched";
constexpr float kPause = 0.5f;

/// A battle: both sides appear, and the fight plays by itself. Then follow the result, the cards' new levels, and the
/// enemies who can be captured. Then the page closes.
class RZFightLayer : public RZBaseScene {
public:
    /// `script` is null until the server sends it, except for a replay.
    RZFightLayer(engine::Ref<RZFightReadyUserData> battle, engine::Ref<RZFightUserData> script)
        : battle_(std::move(battle)), script_(std::move(script)) {}
    bool init() override;
    void build() override;
    void onEnter() override;
    void onExit() override;
    void cleanup() override;
    /// Tells the server that the battle is over, except after a replay. Then calls the `closeFunc` that the opening
    /// page has set.
    void doLeave(int result = Closing::Cancelled) override;
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;

private:
    using Step = void (RZFightLayer::*)();

    void listen();
    /// Sends a request whose answer the battle needs to continue. If no answer comes, gives up.
    void askAndWait(const RZ::RZClientRequest& request, const char* topic, RZ::MessageHandler answer);
    bool isOfThisBattle(const RZ::FightScriptResponse& response) const;
    void takeScript(const RZ::FightScriptResponse& response);
    void showWhoFights();
    void takeCapture(const RZ::CaptureResultResponse& result);
    void beginSoon(float wait = kPause);
    void beginToFight();
    void battleBegan();
    /// To be called if an answer was lost or is damaged. Tells the player, and closes the battle.
    void giveUp();

    // --- The player can swap his fighters with their reserves.
    void openSwap(RZFightUnit* unit);
    void onSwitchUnit(const RZ::ChangeFightCardPositionResponse& swap);

    // --- After the fight, in this order.
    void onPlayResult();
    void playExpAddData();
    void playUpgradeCard();
    void onShowIsCapturableCard();
    void onShowCapturableCard();
    void onPlayCapturableCard();
    void battleEnd();

    bool isReplay() const { return battle_.get() == script_.get(); }
    void waitFor(float seconds, Step step);
    /// Shows a popup, and runs `step` when the popup has disappeared. If the next popup opened earlier, a second tap
    /// could hit it by accident and let a beaten enemy go.
    void showThen(LoadingData* opener, Step step);
    RZ::Records<RZFightUnitData> fightersOf(const std::vector<std::string>& guids) const;

    static inline int battlesEver_ = 0;
    const int number_ = ++battlesEver_;  ///< makes the keys of each battle's requests unique
    engine::Ref<RZFightReadyUserData> battle_;
    engine::Ref<RZFightUserData> script_;
    engine::Ref<FightPlayback> playback_;
    std::optional<Interlude> music_;  ///< plays the battle's music while the page is visible; empty without a stage
    /// serial of the touch that holds a fighter; 0 for none. While it is set, other touches can't choose a fighter.
    unsigned choosing_ = 0;
    Ref<RZFightUnit> chosen_;  ///< the fighter whom the player touched last
    bool hasSwapped_ = false;  ///< the player has asked for other fighters on this page
    bool hasBegun_ = false;

    // These lists come from the server: `capturedUIDs_` after a capture, the others while the fight plays. The strings
    // are the server's ids of cards.
    std::vector<std::string> upgradedCards_;
    std::vector<std::string> capturableUIDs_;
    std::vector<std::string> dropCardUIDs_;
    std::vector<std::string> capturedUIDs_;

    Battlefield* field_ = nullptr;
};

LoadingData* openerOf(const Ref<RZFightReadyUserData>& battle, const Ref<RZFightUserData>& script) {
    return LoadingData::create(
        {.name = "LoadingFightData",
         .units = {spriteSheet("ui-effect"), spriteSheet("ui-infoeffect"), spriteSheet("ui-common"),
                   spriteSheet("ui-infofight"), spriteSheet("ui-battle")},
         .view = makeScreen<RZFightLayer>(battle, script),
         .sceneTag = kSceneTag});
}

const RZZoneMapInfoData* stageOf(const RZFightReadyUserData& battle) {
    return RZDataCache::sharedRZDataCache()->row<RZZoneMapInfoData>(battle.fightMapId);
}

/// The picture of the map on which the battle takes place: that of the battle's stage, or, if it has none, that of the
/// stage where the player is. Empty if there is none.
std::string mapFileOf(const RZFightReadyUserData& battle) {
    std::string picture;
    if (const RZZoneMapInfoData* stage = stageOf(battle)) {
        picture = stage->getResName();
    } else if (const auto& current = RZZoneUserData::sharedInstance()->fightMapData) {
        picture = current->getResName();
    }
    return picture.empty() ? "" : getResourcePath("map/" + picture);
}

}  // namespace

LoadingData* LoadingFightData::create(const RZ::ReadyToFightResponse& announcement) {
    const auto battle = RZFightReadyUserData::create();
    battle->putDataWithMessage(announcement);
    return openerOf(battle, nullptr);
}

LoadingData* LoadingFightData::create(const std::shared_ptr<const RZ::FightScriptResponse>& script) {
    const auto fight = RZFightUserData::create();
    fight->putDataWithReplayMessage(*script);
    return openerOf(fight, fight);
}

bool RZFightLayer::init() {
    return RZBaseScene::init("bg.png", "", "", "");
}

void RZFightLayer::build() {
    // The battle closes by itself.
    closeButton_->setVisible(false);
    shopButton_->setVisible(false);
    for (const char* effect : {"audio/hit4.mp3", "audio/lost.mp3", "audio/win.mp3"}) preloadEffect(effect);

    field_ = Battlefield::create(background_->getContentSize(), mapFileOf(*battle_));
    field_->comeOnAllUnit(*battle_);
    background_->addChild(field_);
    if (!battle_->enemyName.empty()) {
        auto* name = RZLabelTTF::createWithStrokeSize(battle_->enemyName, kTextFont, scaledFontSize(40), {255, 255, 0},
                                                      engine::kBlack, 1);
        Layout(field_).add(name, {0.5f, 0.95f})->setZOrder(kNameOrder);
    }
    listen();
    beginSoon();
}

void RZFightLayer::listen() {
    hear([this](const RZ::CardUpgradeResponse& upgrade) {
        RZCardUserData* card = RZ::player().getCardUserData(upgrade.cardUnit.guid);
        if (!card) return;
        card->putGains(upgrade.propUnits);
        upgradedCards_.push_back(card->guid);
    });
    hear([this](const RZ::CapturableCardsResponse& left) {
        capturableUIDs_ = left.cardUIDs;
        dropCardUIDs_.insert(dropCardUIDs_.end(), left.dropCardUIDs.begin(), left.dropCardUIDs.end());
    });
}

void RZFightLayer::onEnter() {
    RZBaseScene::onEnter();
    if (battle_->fightMapId < 1) return;
    const RZZoneMapInfoData* stage = stageOf(*battle_);
    music_.emplace(stage ? stage->getWav1() : "");
}

void RZFightLayer::onExit() {
    music_.reset();
    RZBaseScene::onExit();
}

void RZFightLayer::cleanup() {
    if (playback_) playback_->stop();
    RZBaseScene::cleanup();
}

void RZFightLayer::waitFor(float seconds, Step step) {
    runAction(engine::Sequence::create(engine::DelayTime::create(seconds),
                                       engine::CallFunc::create([this, step] { (this->*step)(); })));
}

// --- The fight.

void RZFightLayer::beginSoon(float wait) {
    scheduleOnce(
        kBegin, [this](float) { beginToFight(); }, wait);
}

void RZFightLayer::beginToFight() {
    // The fight waits for the swap that the player has chosen here. It doesn't wait for one on the road before, whose
    // answer may be lost.
    if (hasSwapped_ && isAsked(kFighterSwap)) return beginSoon();
    hasBegun_ = true;
    if (script_) return battleBegan();
    askAndWait(RZ::StartToFightRequest(), kScript, [this](const RZ::FightScriptResponse& response) {
        if (!isOfThisBattle(response)) return false;
        takeScript(response);
        return true;
    });
}

void RZFightLayer::askAndWait(const RZ::RZClientRequest& request, const char* topic, RZ::MessageHandler answer) {
    // If the game gives up, the player has lost his capture or his challenge. So it waits long, but not as long once a
    // notice has come, which may be the refusal.
    constexpr int kWheelOrder = 60;
    // The request of the previous battle may still be open, and a second question with the same key wouldn't be sent.
    // So each battle has its own keys.
    const std::string key = topic + std::to_string(number_);
    ask(request, {.key = key,
                  .answers = {std::move(answer)},
                  .patience = kLongestPatience,
                  .patienceAfterNotice = kLongPatience,
                  .onNoAnswer = [this] { giveUp(); }});
    // The wheel appears only after a second, since most answers come sooner.
    engine::Sprite* wheel = createWaitingWheel();
    wheel->setPosition(field_->getContentSize().width / 2, field_->getContentSize().height * 0.42f);
    wheel->setOpacity(0);
    wheel->runAction(engine::Sequence::create(engine::DelayTime::create(1), engine::FadeIn::create(0.3f)));
    field_->addChild(wheel, kWheelOrder);
    follow(
        wheel, [key] { return isAsked(key); }, &engine::Node::setVisible);
}

/// False if all enemies of the script are strangers: the script of an earlier battle, which the game has given up, may
/// still come.
bool RZFightLayer::isOfThisBattle(const RZ::FightScriptResponse& response) const {
    constexpr int kAllies = 1;
    bool hasStrangers = false;
    for (const RZ::FightUnit& unit : response.unitDatas) {
        if (unit.teamNumber == kAllies) continue;
        if (battle_->getFightUnitDataByGuid(unit.guid)) return true;
        hasStrangers = true;
    }
    return response.isDamaged() || !hasStrangers;
}

void RZFightLayer::takeScript(const RZ::FightScriptResponse& response) {
    if (response.isDamaged()) return giveUp();
    script_ = RZFightUserData::create();
    script_->putDataWithMessage(response);
    showWhoFights();
    battleBegan();
}

/// Shows the fighters whom the script names. If the answer to a swap was lost, the server may still have swapped the
/// fighters.
void RZFightLayer::showWhoFights() {
    for (const auto& ally : script_->allyFightUnits) {
        RZFightUnitData* fighter = battle_->getFightUnitDataByGuid(ally->guid);
        if (!ally->isIntoFormation || !fighter || fighter->isIntoFormation) continue;
        field_->onReplaceUnit(field_->getFightUnit(fighter->partner), fighter);
    }
}

void RZFightLayer::battleBegan() {
    playback_ = Ref<FightPlayback>::adopt(
        new FightPlayback(field_, script_.get(), whileAlive(this, [this] { onPlayResult(); })));
    playback_->battleBegan();
}

void RZFightLayer::giveUp() {
    RZConfirmSprite::show(kNoAnswerText, whileAlive(this, [this] { battleEnd(); }));
}

// --- Changing places.

bool RZFightLayer::onTouchBegan(engine::Touch& touch) {
    if (hasBegun_ || isReplay() || choosing_ != 0) return true;
    // The second tap of a double tap on the popup for swapping hits the fighter behind the popup. `isMeant` is false
    // for such a tap.
    if (!touch.isMeant()) return true;
    RZFightUnit* unit = field_->getFightUnitAt(touch.getLocation());
    if (unit && unit->getData()->isAlly()) {
        choosing_ = touch.serial();
        chosen_ = unit;
        // The fight doesn't begin while the player is choosing.
        unschedule(kBegin);
        if (isScheduled(kTouched)) return true;
        scheduleOnce(
            kTouched, [this](float) { openSwap(chosen_.get()); }, 0.8f);
    } else if (isScheduled(kTouched) && !isGrip(touch)) {
        unschedule(kTouched);
        beginSoon();
    }
    return true;
}

void RZFightLayer::onTouchEnded(engine::Touch& touch) {
    if (touch.serial() == choosing_) choosing_ = 0;
}

void RZFightLayer::onTouchCancelled(engine::Touch& touch) {
    if (touch.serial() == choosing_) choosing_ = 0;
    RZBaseScene::onTouchCancelled(touch);
}

void RZFightLayer::openSwap(RZFightUnit* unit) {
    const auto choose = whileAlive(this, [this](const RZFightUnitData& fighter) {
        ask(RZ::ChangeFightCardPositionRequest{.index = static_cast<std::uint8_t>(fighter.index)},
            {.key = kFighterSwap,
             .answers = {[this](const RZ::ChangeFightCardPositionResponse& swap) { onSwitchUnit(swap); }},
             .patience = kShortPatience});
        hasSwapped_ = true;
        beginSoon();
    });
    LoadingData* popup = LoadingFightPlaceData::create(unit->getData(), unit->getData()->partner, choose);
    popup->closeFunc = whileAlive(this, [this](int) { beginSoon(kShrinkSeconds + kPause); });
    LoadingLayer::showLayer(popup, this);
}

void RZFightLayer::onSwitchUnit(const RZ::ChangeFightCardPositionResponse& swap) {
    if (!swap.isSuccess) return RZTipHelper::ShowErrorMessageUnit(swap.errorUnit, this);
    field_->onReplaceUnit(field_->getFightUnitByGuid(swap.cardOut), battle_->getFightUnitDataByGuid(swap.cardIn));
}

// --- After the fight.

void RZFightLayer::showThen(LoadingData* opener, Step step) {
    opener->closeFunc = whileAlive(this, [this, step](int) { waitFor(kShrinkSeconds, step); });
    LoadingLayer::showLayer(opener, this);
}

void RZFightLayer::onPlayResult() {
    if (script_->fightType == RZFightUserData::kStageFight) return playExpAddData();
    // This popup closes without an animation, so the next step needn't wait for one.
    LoadingData* result = LoadingPVPResultData::create(battle_, script_);
    result->closeFunc = whileAlive(this, [this](int) { playExpAddData(); });
    LoadingLayer::showLayer(result, this);
}

void RZFightLayer::playExpAddData() {
    for (const RZFightExpAddData& lesson : script_->fightExpAddDatas) {
        if (RZFightUnit* unit = field_->getFightUnit(lesson.card)) unit->changeExp(lesson.exp);
    }
    waitFor(script_->fightExpAddDatas.empty() ? 0.5f : 1.5f, &RZFightLayer::playUpgradeCard);
}

void RZFightLayer::playUpgradeCard() {
    if (upgradedCards_.empty()) return onShowIsCapturableCard();
    const Ref<RZCardUserData> card = RZ::player().getCardUserData(upgradedCards_.front());
    upgradedCards_.erase(upgradedCards_.begin());
    if (!card) return playUpgradeCard();
    auto* banner = RZStreamerSprite::createWithUpgrade("streamer_red_bar.png", *card);
    banner->actionFunc = whileAlive(this, [this, card] {
        showThen(LoadingCardData::create(card, kCardViewUpgraded, RZ::teams().getQueue(1)),
                 &RZFightLayer::playUpgradeCard);
    });
    banner->showOn(field_);
    banner->comeOn();
}

RZ::Records<RZFightUnitData> RZFightLayer::fightersOf(const std::vector<std::string>& guids) const {
    RZ::Records<RZFightUnitData> fighters;
    for (const std::string& guid : guids) {
        if (const RZFightUnit* unit = field_->getFightUnitByGuid(guid)) fighters.push_back(unit->getData());
    }
    return fighters;
}

void RZFightLayer::onShowIsCapturableCard() {
    const auto fighters = fightersOf(dropCardUIDs_);
    if (fighters.empty()) return onShowCapturableCard();
    showThen(LoadingAttractData::create(fighters), &RZFightLayer::onShowCapturableCard);
}

void RZFightLayer::onShowCapturableCard() {
    // The script also contains enemies who stayed in reserve. They can be captured, too.
    RZ::Records<RZFightUnitData> fighters;
    for (const std::string& guid : capturableUIDs_) {
        if (RZFightUnitData* fighter = script_->getFightUnitDataByGuid(guid)) fighters.emplace_back(fighter);
    }
    if (fighters.empty()) return onPlayCapturableCard();
    const auto capture = whileAlive(this, [this](const RZItemUserData& tool) {
        askAndWait(RZ::CaptureCardsRequest{.cardUID = tool.guid}, kCapture,
                   [this](const RZ::CaptureResultResponse& result) { takeCapture(result); });
    });
    showThen(LoadingAttractData::create(fighters, capture), &RZFightLayer::battleEnd);
}

void RZFightLayer::takeCapture(const RZ::CaptureResultResponse& result) {
    capturedUIDs_ = result.cardUIDs;
    // Without a reason, the rope has just missed. The enemies who get away show that.
    if (result.isSuccess || !result.errorUnit.hasText()) return onPlayCapturableCard();
    // The page closes only after the player has read the refusal.
    RZConfirmSprite::show(RZTipHelper::getErrorMessageWithErrorUnit(result.errorUnit),
                          whileAlive(this, [this] { onPlayCapturableCard(); }));
}

void RZFightLayer::onPlayCapturableCard() {
    if (capturableUIDs_.empty()) return waitFor(0.1f, &RZFightLayer::battleEnd);
    playEffect("audio/attract.mp3");
    for (const std::string& guid : capturableUIDs_) {
        if (RZFightUnit* unit = field_->getFightUnitByGuid(guid)) {
            unit->capturable(std::ranges::count(capturedUIDs_, guid) > 0);
        }
    }
    waitFor(1.2f, &RZFightLayer::battleEnd);
}

void RZFightLayer::battleEnd() {
    runAction(
        engine::Sequence::create(engine::DelayTime::create(0.5f), engine::CallFunc::create([this] { doLeave(); })));
}

void RZFightLayer::doLeave(int result) {
    if (!isLeaving_ && !isReplay()) RZ::sendMsg(RZ::EndFightRequest());
    RZBaseScene::doLeave(result);
}
