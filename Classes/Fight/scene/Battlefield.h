#pragma once

#include "Fight/scene/RZFightUnit.h"
#include "Fight/script/RZFightReadyUserData.h"

#include <map>
#include <string>

/// The ground of a battle with the cards of both sides: the player's at the bottom, the enemy's at the top. Cards are
/// found by their fighter's guid, since the fight script has its own RZFightUnitData for each fighter.
class Battlefield : public engine::Node {
public:
    /// `mapFile`: the stage's picture, shown in the middle; empty for none.
    static Battlefield* create(engine::Size size, const std::string& mapFile);
    bool init(engine::Size size, const std::string& mapFile);

    /// Adds the cards of all fighters who aren't in reserve. The field is dark until the fight begins.
    void comeOnAllUnit(const RZFightReadyUserData& battle);
    void beginFight();

    /// Null if `fighter` is null or has no card on the field. The card of a fighter who was replaced is still found.
    RZFightUnit* getFightUnit(const RZFightUnitData* fighter) const;
    RZFightUnit* getFightUnitByGuid(const std::string& guid) const;
    /// The card under a finger, or null.
    RZFightUnit* getFightUnitAt(engine::Point screen) const;
    /// Replaces a fighter on the field by another one.
    void onReplaceUnit(RZFightUnit* old, RZFightUnitData* fighter);

    /// Stops all attacks.
    void onClearAllFunc();

    /// The scale of the cards on a field with this many columns.
    static float getFightUnitScale(int columns);

private:
    void addAllies(const RZFightReadyUserData& battle);
    void addEnemies(const RZFightReadyUserData& battle);
    RZFightUnit* addUnit(RZFightUnitData* fighter, float scale);
    /// The x of a column's middle; columns count from 1.
    float columnAt(int index, int columns) const;

    std::map<std::string, RZFightUnit*> unitsByGuid_;
    engine::Node* shade_ = nullptr;  ///< darkens the field until the fight begins
};
