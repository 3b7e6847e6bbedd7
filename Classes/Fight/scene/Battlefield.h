#pragma once

#include "Fight/scene/RZFightUnit.h"
#include "Fight/script/RZFightReadyUserData.h"

#include <map>
#include <string>

/// The ground of a battle with the cards of both sides on it: the player's below, the enemy's above. Fighters are told
/// apart by the server's id, since the script brings records of its own.
class Battlefield : public engine::Node {
public:
    /// The picture of the stage lies in its middle. A stage without a picture shows bare ground.
    static Battlefield* create(engine::Size size, const std::string& mapFile);
    bool init(engine::Size size, const std::string& mapFile);

    /// Puts everybody on the field who doesn't wait in reserve. It is dim until the fight begins.
    void comeOnAllUnit(const RZFightReadyUserData& battle);
    void beginFight();

    /// Null for nobody, and for a fighter who isn't on the field. One who was replaced is still found.
    RZFightUnit* getFightUnit(const RZFightUnitData* fighter) const;
    RZFightUnit* getFightUnitByGuid(const std::string& guid) const;
    /// Whom a finger touches; null for nobody.
    RZFightUnit* getFightUnitAt(engine::Point screen) const;
    /// Another fighter takes the place of one on the field.
    void onReplaceUnit(RZFightUnit* old, RZFightUnitData* fighter);

    /// Nobody attacks any more.
    void onClearAllFunc();

    /// How large cards are among so many.
    static float getFightUnitScale(int columns);

private:
    void addAllies(const RZFightReadyUserData& battle);
    void addEnemies(const RZFightReadyUserData& battle);
    RZFightUnit* addUnit(RZFightUnitData* fighter, float scale);
    /// The middle of a column, counted from 1.
    float columnAt(int index, int columns) const;

    std::map<std::string, RZFightUnit*> unitsByGuid_;
    engine::Node* shade_ = nullptr;  ///< until the fight begins
};
