/*
 * Builds the player's formations from the server's ids and looks up where a place stands.
 */
#include "UserData/RZFormationUserData.h"

#include "Data/NumberedColumns.h"
#include "Protocol/LoadAllFormationSetResponse.h"

RZ::Records<RZFormationUserData> RZFormationUserData::putDatasWithMessage(
    const RZ::LoadAllFormationSetResponse& response) {
    RZ::Records<RZFormationUserData> formations;
    for (const int id : response.formationIDs) {
        const auto formation = createWithIDC(id);
        // Ids without a row are left out before the index is given, so the indices have no gaps
        // and match the list.
        if (!formation->getCfgdata()->isBound()) continue;
        formation->index = static_cast<int>(formations.size());
        formations.push_back(formation);
    }
    return formations;
}

// Place 3, for example, reads Number3.
int RZFormationUserData::getPositionByIndex(int place) const {
    using Row = RZFormationInfoData;
    return numberedColumn<Row>(
        getCfgdata(), place,
        {&Row::getNumber1, &Row::getNumber2, &Row::getNumber3, &Row::getNumber4, &Row::getNumber5});
}
