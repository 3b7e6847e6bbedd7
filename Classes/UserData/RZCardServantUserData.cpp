/*
 * Keeps a card's servant: the server sends its values, while the required level, currency and
 * price come from the row that `nextStep` selects. That is the servant's own row while it is
 * closed, and the following row once it is open.
 */
#include "UserData/RZCardServantUserData.h"

#include "Data/RZDataCache.h"
#include "Protocol/ServantUnit.h"

namespace {
constexpr int kNeverReached = 100;
}

void RZCardServantUserData::init() {
    RZBaseUserData::init();
    bind("hp", HP);
    bind("attack", attack);
    bind("defense", defense);
    bind("intelligence", intelligence);
    bind("agile", agile);
}

void RZCardServantUserData::putDataWithUnit(const RZ::ServantUnit& unit) {
    // If the servant is the same, the message may contain only the values that have changed. So the other values are
    // kept.
    if (unit.servantCardId == cardGuid) {
        changeCfgData(unit.resId);
    } else {
        // A different servant must not inherit values, so this resets the bound members.
        initWithIDC(unit.resId);
    }
    isOpen = unit.isOpen;
    cardGuid = unit.servantCardId;
    positionLevel = isOpen ? unit.positionLevel : 0;
    // Must follow the reset above, which would wipe these values.
    putProperties(unit.propUnits);
}

int RZCardServantUserData::getRequireLevel() const {
    const auto* step = nextStep();
    return step ? step->getCharLevel() : kNeverReached;
}

Money RZCardServantUserData::getCoinType() const {
    const auto* step = nextStep();
    // After the last step, the current row still names a currency, though the price is 0.
    const int number = step ? step->getCoinType() : getCfgdata()->getCoinType();
    return RZ::findMoney(number).value_or(Money::UnionDollers);
}

int RZCardServantUserData::getPrice() const {
    const auto* step = nextStep();
    return step ? step->getPrice() : 0;
}

const RZCardServaData* RZCardServantUserData::nextStep() const {
    if (!isOpen) return getCfgdata();
    // An open servant on row 12 looks at row 13. If that row is missing or has another position,
    // there is no further step.
    const auto* next = RZDataCache::sharedRZDataCache()->row<RZCardServaData>(getCfgdata()->getFID() + 1);
    return next && next->getPositionID() == getPositionID() ? next : nullptr;
}
