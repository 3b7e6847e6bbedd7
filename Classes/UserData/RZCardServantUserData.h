#pragma once

#include "Data/CardTables.h"
#include "UserData/Money.h"
#include "UserData/RZBaseUserData.h"

#include <string>

namespace RZ {
struct ServantUnit;
}

/// A place in which another card of the player can serve this card. Owned by the card. The table row describes the
/// place's current level.
class RZCardServantUserData : public RowUserData<RZCardServantUserData, RZCardServaData> {
public:
    bool isOpen = false;
    std::string cardGuid;   // server id of the servant; empty for none
    int positionLevel = 0;  // 0 while the place is locked

    // The values that the card gains.
    int HP = 0;
    int attack = 0;
    int defense = 0;
    int intelligence = 0;
    int agile = 0;

    void init() override;
    void putDataWithUnit(const RZ::ServantUnit& unit);

    int getPositionID() const { return getCfgdata()->getPositionID(); }
    bool getIshaveServant() const { return !cardGuid.empty(); }
    /// The fraction of the servant's values that the card gains.
    float getAttributeAdd() const { return static_cast<float>(getCfgdata()->getAttributeAdd()) / 10000; }

    // The conditions for unlocking the place, or for raising it to the next step.
    int getRequireLevel() const;
    Money getCoinType() const;
    int getPrice() const;
    bool hasNextStep() const { return nextStep() != nullptr; }

private:
    /// Null if the place has reached its last step.
    const RZCardServaData* nextStep() const;
};
