// Stores the results of the forge in the player's cards.

#include "Protocol/EmpowerResultResponse.h"
#include "Protocol/EvolveResultResponse.h"
#include "Protocol/ItemFragmentsDataResponse.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/ReincarnateEndResultResponse.h"
#include "Protocol/ReincarnateResultResponse.h"
#include "Protocol/SkillUpgradeResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Bag.h"
#include "UserData/Filing.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Teams.h"

namespace RZ {

namespace {

void learnSkill(const SkillUpgradeResponse& response) {
    if (!response.isSuccess) return;
    if (RZCardUserData* card = player().getCardUserData(response.baseCard))
        card->putDataWithSkillUnit(response.skillUnit);
}

/// Replaces the evolved card by the new one. Does nothing if the new card has already come in a message of its own. If
/// both have the same id, the message that removes the old card may still be on its way, and would remove the new card.
/// So the game requests the player's cards again: the answer comes after that message.
void evolve(const EvolveResultResponse& response) {
    if (!response.isSuccess) return;
    const RZCardUserData* known = player().getCardUserData(response.cardUnit.guid);
    if (known && known->resIDC == response.cardUnit.resID) return;
    const bool keepsId = known != nullptr;
    player().putEvolvedCard(response.cardUnit);
    teams().findCards();
    if (keepsId) sendMsg(LoadGameRoleDataRequest{});
}

void empower(const EmpowerResultResponse& response) {
    RZCardUserData* card = response.isSuccess ? player().getCardUserData(response.cardUnit.guid) : nullptr;
    if (!card) return;
    card->putDataWithUnit(response.cardUnit);
    card->putGains(response.changePropsUnit.propUnits);
    if (card->isMainCard) player().updateDataWithMainCard(card);
}

void reincarnate(const ReincarnateResultResponse& response) {
    if (!response.isSuccess) return;
    player().reincarnate = boundedNumber(response.reqTimes);
    player().freeReincarnate = response.reqFreeTimes;
    if (RZCardUserData* card = player().getCardUserData(response.sourceCard)) card->isReincarnateEnd = true;
}

void endReincarnation(const ReincarnateEndResultResponse&) {
    player().reincarnate = player().freeReincarnate = 0;
    player().clearReincarnateData();
}

void joinFragments(const ItemFragmentsDataResponse& response) {
    if (!response.isSuccess) return;
    if (RZItemUserData* left = findByGUID(bag().fragmentItemDatas, response.itemUnit.guid))
        left->count = boundedNumber(response.itemUnit.count);
}

}  // namespace

Filing fileForge() {
    return {on(learnSkill), on(evolve), on(empower), on(reincarnate), on(endReincarnation), on(joinFragments)};
}

}  // namespace RZ
