// The adventure map's handlers for messages of the server.

#include "Views/map/RZGameBattleMap.h"

#include "Component/effects/RZElementCache.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/ArrivedAtTheLocationResponse.h"
#include "Protocol/BulletinResponse.h"
#include "Protocol/CardBagFullResponse.h"
#include "Protocol/CardUpgradeResponse.h"
#include "Protocol/ChangeFightCardPositionResponse.h"
#include "Protocol/ChoosePVPTargetResponse.h"
#include "Protocol/GoForwardResponse.h"
#include "Protocol/GutStartResponse.h"
#include "Protocol/LoadGameZoneDataResponse.h"
#include "Protocol/LoadMissionDataResponse.h"
#include "Protocol/NoticeResponse.h"
#include "Protocol/OpenBoxAwardResponse.h"
#include "Protocol/PVPFightResultResponse.h"
#include "Protocol/ReadyToPVPResponse.h"
#include "Protocol/ResetMapLocationResponse.h"
#include "Protocol/SpendActPointNoticeResponse.h"
#include "Protocol/UpdateCardPropResponse.h"
#include "Protocol/UpdateFightUnitPropsResponse.h"
#include "Protocol/UpdateMissionDataResponse.h"
#include "Protocol/UpdateMissionPointsResponse.h"
#include "Protocol/UpdateNumbericValueResponse.h"
#include "Protocol/UseItemResponse.h"
#include "UserData/Missions.h"
#include "UserData/RZRivalResultUserData.h"
#include "UserData/RZRoleUserData.h"
#include "Views/arena/FightHosts.h"
#include "Views/arena/Openers.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/map/MapAwards.h"
#include "Views/map/Openers.h"
#include "Views/map/RZGameBattleMapCtrlLayer.h"

#include <utility>

namespace {
// Language id of the message that is queued when the server reports a full card bag.
constexpr int kTooManyCards = 501617;
constexpr int kStoryTag = 1234;  ///< tag of a story that the server begins on the road
}  // namespace

// Each handler captures this map and reacts to one message type. Several of them share flags, so a
// change in one can alter what another does: needRefreshMissionPanel_, for example, is set by the
// mission update and used up by the next arrival.
void RZGameBattleMap::listen() {
    // The server can say in two ways why it doesn't answer: in a notice, and in a bulletin that opens at once.
    hear([this](const RZ::NoticeResponse& notice) {
        // A notice without text gives the player no explanation, so it doesn't count as a reason
        // for the silence.
        if (notice.infoUnit.hasText()) silence_.noteReason();
    });
    hear([this](const RZ::BulletinResponse& bulletin) {
        constexpr int kAtOnce = 2;
        if (bulletin.color == kAtOnce) silence_.noteReason();
    });
    hear([this](const RZ::LoadMapMonstersDataResponse& monsters) { placeRole(monsters); });
    hear([this](const RZ::GoForwardResponse& answer) {
        // An answer counts only while the role is waiting for it. One that arrives before the role
        // exists or in another state is dropped, so a repeated answer can't start a second walk.
        if (!role_ || role_->getState() != RZ::RZGameBattleMapRole::State::Asking) return;
        if (answer.isSuccess) return startToWalk();
        // A refusal takes the move back first and shows the reason afterwards.
        role_->cancelMove();
        processErrorMessage(answer.errorUnit);
    });
    // The order matters here: the role takes in the arrival, then the mission panel is brought up
    // to date, and only then may the next step begin.
    hear([this](const RZ::ArrivedAtTheLocationResponse& arrival) {
        if (!role_) return;
        role_->arrivedAtLoaction(arrival.isAutoGoForward);
        // Reads and clears the flag in one go. Two mission updates during one walk therefore lead
        // to a single extra refresh on arrival.
        if (std::exchange(needRefreshMissionPanel_, false)) controls_->refreshMissionPanel();
        if (arrival.isAutoGoForward) readyToGoForward(0);
    });
    hear([this](const RZ::ResetMapLocationResponse& reset) {
        RZ::RZFootPoint* point = info_->getFootPoint(reset.location);
        // The figure moves only if the point exists on this map and the role has accepted it.
        // Otherwise neither changes place, so the role's position and the picture don't drift
        // apart.
        if (role_ && point && role_->resetCurrentPoint(*point)) walker_->standAt(*point);
    });
    hear([this](const RZ::UseItemResponse& use) {
        // Only a success ends the wait; after a failed use the flag stays as it was.
        if (use.isSuccess) isWaitingActItem_ = false;
    });
    hear([this](const RZ::UpdateMissionPointsResponse& mission) { info_->setMissionPoints(mission.points); });
    // The panel is refreshed while the finished missions are still in the list, and they are
    // cleared after that. The flag makes the next arrival refresh the panel once more, then
    // without them.
    hear([this](const RZ::UpdateMissionDataResponse&) {
        controls_->refreshMissionPanel();
        RZ::missions().clearFinishedMissions();
        needRefreshMissionPanel_ = true;
    });
    hear([this](const RZ::LoadMissionDataResponse&) { controls_->refreshMissionPanel(); });
    hear([this](const RZ::GutStartResponse& story) {
        LoadingData* opener = LoadingGutData::create(story.gutId);
        // The tag is set before the opener is queued, so that a story from the road can be told
        // from other waiting openers.
        opener->tag = kStoryTag;
        insertWaitingData(opener);
    });
    // The message carries the amount spent as a positive number, and the display takes a change: 5
    // spent points are passed on as -5.
    hear([this](const RZ::SpendActPointNoticeResponse& spent) { rolePropChangeEvent("fico_tili.png", -spent.act); });
    hear([this](const RZ::OpenBoxAwardResponse& box) { itemAward(box.award); });
    hear([this](const RZ::CardBagFullResponse&) {
        insertWaitingData(LoadingWaringData::create({.title = getLanguageText(Tip::Notice),
                                                     .message = getLanguageText(kTooManyCards),
                                                     .okButton = getLanguageText(Tip::Confirm),
                                                     .cancelButton = ""}));
    });
    // Zone data alone doesn't end the stage. It has to arrive while the map is on the road and the
    // player is no longer at war.
    hear([this](const RZ::LoadGameZoneDataResponse&) {
        // From a page above the map, the player has changed to other worlds. That ends the stage.
        if (state_ == State::OnRoad && !RZ::player().getIsAtWar()) makeWayFor(LoadingAreaData::create());
    });
    // Only stored here; a later message replaces an earlier one.
    hear([this](const RZ::NextZoneResponse& next) { nextZone_ = next; });
    hear([this](const RZ::ClearZoneSceneResponse& end) { clearZone(end); });
}

// These handlers pass changes of the cards on to the fighters shown in the controls. They use
// controls_ without a test, so the controls must exist before the first of these messages is
// handled.
void RZGameBattleMap::listenToTeam() {
    hear([this](const RZ::CardUpgradeResponse& risen) {
        const RZCardUserData* card = RZ::player().getCardUserData(risen.cardUnit.guid);
        // A guid that isn't among the player's cards is ignored.
        if (!card) return;
        controls_->getFighters().takeLevel(*card);
        // The level is taken over for whichever card has risen, but the effect plays on the
        // walking figure, which stands for the main card alone.
        if (walker_ && card->isMainCard) RZElementCache::sharedInstance()->playSkill("effect5015", walker_);
    });
    hear([this](const RZ::ChangeFightCardPositionResponse& swap) {
        constexpr int kOnMap = 1;
        // A swap made for another type of fight leaves the team on this map untouched, as does a
        // refused one.
        if (!swap.isSuccess || swap.fightType != kOnMap) return;
        controls_->getFighters().replaceFightUnit(swap.cardIn, swap.cardOut);
    });
    hear([this](const RZ::UpdateFightUnitPropsResponse& changed) {
        controls_->getFighters().updateFightUnitProps(changed.fightUnit);
    });
    // Unlike the handler above, which gets a whole fight unit, this one gets a card's guid and a
    // list of changed properties.
    hear([this](const RZ::UpdateCardPropResponse& changed) {
        controls_->getFighters().updateFightUnitHP(changed.guid, changed.propUnits);
    });
}

void RZGameBattleMap::listenToRivals() {
    // Shared way into a battle: it resets the flag for the words about rivals and queues the
    // battle. The kind records whether the player chose the fight himself, so waiting screens can
    // be told apart later.
    const auto open = [this](LoadingData* battle, bool isChosen) {
        isPVPWordsShowing_ = false;
        screens_.add(battle, isChosen ? MapScreens::Kind::ChosenFight : MapScreens::Kind::Fight);
    };
    // The three callbacks cover the possible outcomes: a list of rivals to show, a refusal with
    // its reason, and a battle to open.
    hostFights(this, {[this](const auto& rivals) { return openRivals(rivals); },
                      [this](const auto& reason) { processErrorMessage(reason); }, open});
    hear([this](const RZ::ChoosePVPTargetResponse& choice) {
        // Only the player's last fight can be repeated. The offer for an earlier one may still be waiting, as after a
        // revenge, which starts in the mail.
        if (choice.isSuccess) screens_.remove(MapScreens::Kind::Rematch);
    });
    // The remaining time has two sources, this offer and the counter below. The later message
    // wins, and a fight result sets it to 0.
    hear([this](const RZ::ReadyToPVPResponse& offer) { PVPRemainingTime_ = offer.remainingTime; });
    hear([this](const RZ::UpdateNumbericValueResponse& counter) {
        if (counter.tag == Counter::RivalsTime) PVPRemainingTime_ = counter.value;
    });
    // The countdown and the pending result are cleared before anything is queued, whether the
    // fight was won or lost.
    hear([this](const RZ::PVPFightResultResponse& result) {
        PVPRemainingTime_ = 0;
        isResultDue_ = false;
        // Only a defeat brings the offer of another fight. It is queued under its own kind,
        // because the handler for a chosen target removes it by that kind.
        if (!result.isWin) {
            auto record = RZRivalResultUserData::create();
            record->putDataWithMessage(result);
            screens_.add(LoadingFAResultData::create(record), MapScreens::Kind::Rematch);
        }
        // Awards are queued after a defeat too, behind the offer to fight again. An empty list
        // adds nothing.
        for (LoadingData* opener : showAwards(result.awardUnits)) insertWaitingData(opener);
    });
}
