#pragma once

#include "Fight/scene/RZFightUnit.h"
#include "Fight/script/RZFightUnitData.h"
#include "Protocol/PropertyUnit.h"
#include "UserData/RZCardUserData.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <string>
#include <vector>

/// The player's team at the bottom of an adventure map: a card for each fighter in the formation. Their reserves are
/// hidden until they replace a fighter.
class MapFighters : public engine::Node, public engine::TouchDelegate {
public:
    using OnTouched = std::function<void(RZFightUnitData* fighter, RZFightUnitData* partner)>;

    /// `onTouched` is called with the fighter whose card the player touches, and with his reserve or null.
    static MapFighters* create(const std::vector<RZ::FightUnit>& units, OnTouched onTouched);

    void updateFightUnitProps(const RZ::FightUnit& unit);
    /// A card has reached a new level, which may also have healed it.
    void takeLevel(const RZCardUserData& card);
    void updateFightUnitHP(const std::string& guid, const std::vector<RZ::PropertyUnit>& properties);
    /// Replaces one fighter's card by another. If `cardIn` is empty, the place stays empty. If `cardOut` is empty, the
    /// place was empty before.
    void replaceFightUnit(const std::string& cardIn, const std::string& cardOut);

    /// The combat power of all fighters in the formation. No screen uses it yet: the popups that show a team's power
    /// read it from the team (`RZQueueUserData`).
    int getQueueCombatPower() const;
    /// Whether a living fighter or reserve has lost hit points.
    bool isAnybodyHurt() const;
    /// The card at a place of the formation, or null.
    RZFightUnit* getCardAt(int index) const;
    /// The fighter's reserve, or null.
    RZFightUnitData* getReserveOf(const RZFightUnitData& fighter) const;

    /// While closed, the cards ignore touches, which then reach what lies behind them.
    void setOpen(bool isOpen) { isOpen_ = isOpen; }
    engine::TouchDelegate* touchDelegate() override { return this; }
    bool coversPoint(engine::Point location) override { return isOpen_ && cardUnder(location); }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    bool followsOneFinger() const override { return true; }

private:
    /// Adds a fighter's card, at the position of `former` if there is one.
    void showCard(RZFightUnitData* fighter, const RZFightUnit* former = nullptr);
    template <class Accepts>
    RZFightUnit* firstCard(const Accepts& accepts) const;
    RZFightUnit* findCard(const std::string& guid) const;
    RZFightUnit* cardUnder(engine::Point location) const;

    RZ::Records<RZFightUnitData> fighters_;
    OnTouched onTouched_;
    std::string touchedGuid_;
    bool isOpen_ = true;
};
