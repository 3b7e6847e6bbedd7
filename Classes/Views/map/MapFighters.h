#pragma once

#include "Fight/scene/RZFightUnit.h"
#include "Fight/script/RZFightUnitData.h"
#include "Protocol/PropertyUnit.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <string>
#include <vector>

/// The player's team at the foot of an adventure map: a card for each who stands in the formation. The others wait for
/// one to make room.
class MapFighters : public engine::Node, public engine::TouchDelegate {
public:
    using Touched = std::function<void(RZFightUnitData* fighter, RZFightUnitData* partner)>;

    /// `touched` gets the fighter whose card the player touches, and who could stand there instead, or null.
    static MapFighters* create(const std::vector<RZ::FightUnit>& units, Touched touched);

    void updateFightUnitProps(const RZ::FightUnit& unit);
    void updateFightUnitHP(const std::string& guid, const std::vector<RZ::PropertyUnit>& properties);
    /// Either may be empty: then nobody comes, or nobody goes.
    void replaceFightUnit(const std::string& cardIn, const std::string& cardOut);

    /// Somebody is hurt, and still stands.
    bool isAnybodyHurt() const;
    /// Null for none.
    RZFightUnit* getCardAt(int index) const;
    /// Who could stand in the fighter's place, or null.
    RZFightUnitData* getReserveOf(const RZFightUnitData& fighter) const;

    /// Closed ones let touches through to what lies behind them.
    void setOpen(bool isOpen) { isOpen_ = isOpen; }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    engine::Node* touchNode() override { return this; }

private:
    /// In the place of the former card, if there is one.
    void showCard(RZFightUnitData* fighter, const RZFightUnit* former = nullptr);
    template <class Accepts>
    RZFightUnit* firstCard(const Accepts& accepts) const;
    RZFightUnit* findCard(const std::string& guid) const;
    RZFightUnit* cardUnder(const engine::Touch& touch) const;

    RZ::Records<RZFightUnitData> fighters_;
    Touched touched_;
    std::string touchedGuid_;
    bool isOpen_ = true;
};
