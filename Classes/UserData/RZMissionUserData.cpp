/*
 * Builds a mission in two layers: the table row gives its stories, awards and number lists, then
 * the server's unit adds the player's progress. The lists are split once, so that later queries
 * only search or index them. The awards of daily missions are computed from a level and replace
 * those of the row.
 */
#include "UserData/RZMissionUserData.h"

#include "Data/Formulas.h"
#include "Protocol/MissionUnit.h"
#include "Utils/Containers.h"
#include "Utils/Numbers.h"
#include "Utils/Text.h"

#include <algorithm>
#include <cmath>
#include <iterator>

namespace {

constexpr int kDaily = 5;
constexpr int kExpFormula = 3, kCoinFormula = 7;
constexpr int kNewForSeconds = 3600;

// Evaluates a*L^4 + b*L^3 + c*L^2 + d*L with the formula's four factors. At level 2 they are
// weighted with 16, 8, 4 and 2.
int awardAt(int level, int formula) {
    const auto term = [&](float power, const char* factor) {
        return std::pow(static_cast<float>(level), power) * getFormulaParamFactor(formula, factor);
    };
    const float award = term(4, "a") + term(3, "b") + term(2, "c") + term(1, "d");
    return boundedNumber(award + 0.5);
}

}  // namespace

void RZMissionUserData::putData() {
    const RZMissionInfoData* row = getCfgdata();
    acceptScript = row->getAcceptScript();
    awardScript = row->getAwardScript();
    failScrpit = row->getFailScrpit();
    awardExp = row->getAwardExp();
    awardCoin = row->getAwardCoin();
    arrows_ = splitToNumbers(row->getUIArrow(), ',');
    finishConditions_ = splitToNumbers(row->getFinishConditions(), ',');
}

// The row has to be loaded first: it restores all three scripts, and the loop below then clears
// those that were already told.
void RZMissionUserData::putDataWithUnit(const RZ::MissionUnit& unit) {
    initWithIDC(unit.cfgID);
    guid = unit.guid;
    status = unit.status;
    isRead = unit.isRead;
    isNew = unit.accpettime < kNewForSeconds;
    missionTerms = unit.termUnits;
    for (const int told : splitToNumbers(unit.gutends, ',')) {
        // A mission may use the same story twice, for instance at its beginning and its end. Each id in `gutends` marks
        // only one of them as shown.
        int* const scripts[] = {&acceptScript, &awardScript, &failScrpit};
        // Finds the first script that still has this id. If the accept and award scripts are both
        // 7, "7" clears only the accept script, while "7,7" clears both.
        const auto script = std::ranges::find(scripts, told, [](const int* each) { return *each; });
        if (script != std::end(scripts)) **script = 0;
    }
    calcMissionAward(1);
}

void RZMissionUserData::calcMissionAward(int level) {
    // Other missions keep the awards from their table row.
    if (getCfgdata()->getQuestType() != kDaily) return;
    awardExp = awardAt(level, kExpFormula);
    awardCoin = awardAt(level, kCoinFormula);
}

bool RZMissionUserData::checkUIArrow(int functionId) const {
    return status <= 1 && RZ::isContainsInVector(arrows_, functionId);
}

int RZMissionUserData::getFinishCondParam(int index) const {
    return index >= 0 && index < std::ssize(finishConditions_) ? finishConditions_[index] : -1;
}
