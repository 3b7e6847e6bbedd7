#include "UserData/Patrols.h"

#include "Protocol/AllPatrolViewResponse.h"
#include "UserData/Filing.h"

namespace RZ {

namespace {

void loadPatrols(const AllPatrolViewResponse& response) {
    patrols().remainPatrolTime = response.remainPatrolTimes;
    patrols().patrolDataVector = makeRecords<RZRivalUserData>(response.fightAgainstUnits);
}

}  // namespace

Filing filePatrols() {
    return {on(loadPatrols)};
}

}  // namespace RZ
