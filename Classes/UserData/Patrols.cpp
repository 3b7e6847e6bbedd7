/*
 * Keeps the patrol rivals and the remaining fights as the server reports them: a full list
 * replaces both, a choice changes only the number.
 */
#include "UserData/Patrols.h"

#include "Protocol/AllPatrolViewResponse.h"
#include "Protocol/ChoosePatrolResponse.h"
#include "UserData/Filing.h"

namespace RZ {

namespace {

void loadPatrols(const AllPatrolViewResponse& response) {
    patrols().remainPatrolTime = response.remainPatrolTimes;
    patrols().patrolDataVector = makeRecords<RZRivalUserData>(response.fightAgainstUnits);
}

void countPatrols(const ChoosePatrolResponse& choice) {
    // After a failed choice, the old number stays.
    if (choice.isSuccess) patrols().remainPatrolTime = choice.remainPatrolTimes;
}

}  // namespace

Filing filePatrols() {
    return {on(loadPatrols), on(countPatrols)};
}

}  // namespace RZ
