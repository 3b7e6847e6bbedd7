// What the forge makes of the player's cards.

#include "Protocol/EmpowerResultResponse.h"
#include "Protocol/EvolveResultResponse.h"
#include "Protocol/ItemFragmentsDataResponse.h"
#include "Protocol/ReincarnateEndResultResponse.h"
#include "Protocol/ReincarnateResultResponse.h"
#include "Protocol/SkillUpgradeResponse.h"
#include "UserData/Bag.h"
#include "UserData/Filing.h"
#include "UserData/RZRoleUserData.h"

namespace RZ {

namespace {

void learnSkill(const SkillUpgradeResponse& response) {
    if (!response.isSuccess) return;
    if (RZCardUserData* card = player().getCardUserData(response.baseCard))
        card->putDataWithSkillUnit(response.skillUnit);
}

/// The new card may have come by itself already.
void evolve(const EvolveResultResponse& response) {
    if (!response.isSuccess || player().getCardUserData(response.cardUnit.guid)) return;
    const auto card = RZCardUserData::create();
    card->initWithIDC(response.cardUnit.resID);
    card->putDataWithUnit(response.cardUnit);
    player().addCardUserData(card.get());
}

void empower(const EmpowerResultResponse& response) {
    RZCardUserData* card = response.isSuccess ? player().getCardUserData(response.cardUnit.guid) : nullptr;
    if (!card) return;
    card->putDataWithUnit(response.cardUnit);
    for (const PropertyUnit& gain : response.changePropsUnit.propUnits)
        card->putProperty(gain.name + "add", gain.value);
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
