/*
 * Turns the server's description of a battle into two teams of linked fighters. The header's
 * `putBattle` calls `putFightUnits`, which sorts the fighters by side, indexes them by number and
 * then pairs allies. The two lists own the fighters; the index and the partner links are plain
 * pointers into them.
 */
#include "Fight/script/RZFightReadyUserData.h"

void RZFightReadyUserData::putDataWithMessage(const RZ::ReadyToFightResponse& response) {
    enemyName = response.enemyName;
    ownFightPower = response.myCardPower;
    enemyFightPower = response.enemyCardPower;
    putBattle(response);
}

RZFightUnitData* RZFightReadyUserData::getFightUnitDataByFid(int fid) const {
    const auto found = fightUnitsByFid_.find(fid);
    return found == fightUnitsByFid_.end() ? nullptr : found->second;
}

RZFightUnitData* RZFightReadyUserData::getFightUnitDataByGuid(std::string_view guid) const {
    RZFightUnitData* ally = RZ::findByGUID(allyFightUnits, guid);
    return ally ? ally : RZ::findByGUID(enemyFightUnits, guid);
}

engine::Ref<RZFormationUserData> RZFightReadyUserData::makeFormation(int id) {
    return id > 0 ? RZFormationUserData::createWithIDC(id) : nullptr;
}

void RZFightReadyUserData::putFightUnits(const std::vector<RZ::FightUnit>& units) {
    for (const RZ::FightUnit& unit : units) {
        const auto fighter = RZFightUnitData::create();
        fighter->putDataWithUnit(unit);
        (fighter->isAlly() ? allyFightUnits : enemyFightUnits).push_back(fighter);
        // `emplace` keeps an existing entry, so a repeated number still leads to the first
        // fighter.
        fightUnitsByFid_.emplace(fighter->fid, fighter.get());
    }
    findPartners();
}

void RZFightReadyUserData::findPartners() {
    std::map<int, RZFightUnitData*> firstInColumn;
    for (const auto& ally : allyFightUnits) {
        // Allies in columns 2, 3, 2: the third finds column 2 taken, so he and the first become
        // partners, and the second keeps null.
        const auto [column, isFirst] = firstInColumn.emplace(ally->index, ally.get());
        if (isFirst) continue;
        ally->partner = column->second;
        column->second->partner = ally.get();
    }
}
