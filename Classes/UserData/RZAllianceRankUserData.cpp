/*
 * Copies a ranking entry into the record and replaces its cards with new ones made from the entry.
 */
#include "UserData/RZAllianceRankUserData.h"

#include "Protocol/AllianceRankUnit.h"
#include "UserData/RivalCards.h"

void RZAllianceRankUserData::putDataWithUnit(const RZ::AllianceRankUnit& unit) {
    playerName = unit.playerName;
    roleId = unit.roleId;
    rank = unit.rank;
    score = unit.score;
    status = unit.status;
    cards = makeRivalCards(unit.cards);
}
