/*
 * Reads experience from the numbered columns of the growth tables and counts the levels that an
 * amount pays for.
 */
#include "Data/Experience.h"

#include "Data/CardTables.h"
#include "Data/NumberedColumns.h"

int getUpgradeExp(int level, int growthClass) {
    using Row = RZUserUpgradeData;
    // The order of the getters is the class number: class 4 reads ExpHero.
    return numberedColumn<Row>(level, growthClass, {&Row::getExp, &Row::getExp2, &Row::getExp3, &Row::getExpHero});
}

int getUpgradeExpTotal(int level, int growthClass) {
    using Row = RZUserUpgradeData;
    return numberedColumn<Row>(level, growthClass,
                               {&Row::getExpTotal, &Row::getExpTotal2, &Row::getExpTotal3, &Row::getExpTotalHero});
}

int getSkillUpgradeExp(int level, int growthClass) {
    using Row = RZSkillUpgradeData;
    return numberedColumn<Row>(level, growthClass,
                               {&Row::getTC1Exp, &Row::getTC2Exp, &Row::getTC3Exp, &Row::getTC4Exp, &Row::getTC5Exp});
}

int levelsGained(int level, int highestLevel, int exp, int addedExp, const std::function<int(int level)>& expNeededAt) {
    if (addedExp < 0) return 0;
    // The sum is wider than int, so two large amounts can't overflow.
    long long left = static_cast<long long>(exp) + addedExp;
    int reached = level;
    // With 50 + 200 experience and needs of 100 and 120, 250 falls to 150, then 30: two levels
    // gained.
    while (reached < highestLevel) {
        const int need = expNeededAt(reached);
        // A need of 0 marks the end of the table; without this check, levels would be gained for
        // nothing up to `highestLevel`.
        if (need <= 0 || left < need) break;
        left -= need;
        ++reached;
    }
    return reached - level;
}
