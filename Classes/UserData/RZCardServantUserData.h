#pragma once

#include "Data/CardTables.h"
#include "UserData/RZBaseUserData.h"

#include <string>

namespace RZ {
struct ServantUnit;
}

/// A place beside a card in which another card of the player's can serve it. The card owns it. Its row is the step
/// that the place has reached.
class RZCardServantUserData : public RowUserData<RZCardServantUserData, RZCardServaData> {
public:
    bool isOpen = false;
    std::string cardGuid;   // the card that serves here; empty for none
    int positionLevel = 0;  // 0 while closed

    // What the card gains.
    int HP = 0;
    int attack = 0;
    int defense = 0;
    int intelligence = 0;
    int agile = 0;

    void init() override;
    void putDataWithUnit(const RZ::ServantUnit& unit);

    int getPositionID() const { return getCfgdata()->getPositionID(); }
    bool getIshaveServant() const { return !cardGuid.empty(); }
    /// The share of the servant's values that the card gains.
    float getAttributeAdd() const { return static_cast<float>(getCfgdata()->getAttributeAdd()) / 10000; }

    // What opening the place takes, or raising it to its next step.
    int getRequireLevel() const;
    int getCoinType() const;
    int getPrice() const;

private:
    /// Null when the place is at its last step.
    const RZCardServaData* nextStep() const;
};
