/*
 * Places the cards of both sides on the map and finds them again by guid or screen point.
 * `comeOnAllUnit` adds the cards and a shade; `beginFight` then removes the shade and starts the
 * player's cards. Until then, `shade_` is set, which also tells `onReplaceUnit` that the fight
 * hasn't begun. Each card has a current position and a stored home position. Replaced cards are
 * hidden and stay in `unitsByGuid_`, so they can come back.
 */
#include "Fight/scene/Battlefield.h"

#include "Component/Pictures.h"

#include <algorithm>

using engine::Point;
using engine::Size;
using engine::Sprite;

namespace {

// The shade lies between the two sides: it covers the map and the enemies but not the player's
// cards.
constexpr int kEnemyOrder = 8, kShadeOrder = 9, kAllyOrder = 10;

/// The number of columns in which the cards stand.
int columnsOf(const RZFormationUserData* formation, const RZ::Records<RZFightUnitData>& fighters) {
    // The formation's own count has priority. Without a formation, or with a count of 0, the
    // highest index among the fighters decides, with 3 as the minimum.
    if (const int columns = formation ? formation->getCfgdata()->getMaxUnitCount() : 0; columns > 0) return columns;
    int columns = 3;
    for (const auto& fighter : fighters) columns = std::max(columns, fighter->index);
    return columns;
}

// Counts the whole list, so a boss with a replacement waiting isn't alone.
bool isLoneBoss(const RZ::Records<RZFightUnitData>& enemies) {
    return enemies.size() == 1 && enemies.front()->getCfgdata()->getIsBOSS() != 0;
}

}  // namespace

Battlefield* Battlefield::create(Size size, const std::string& mapFile) {
    return engine::createObject<Battlefield>(size, mapFile);
}

bool Battlefield::init(Size size, const std::string& mapFile) {
    setContentSize(size);
    // Without a map file, the field simply has no background.
    if (mapFile.empty()) return true;
    Sprite* map = Sprite::create(mapFile);
    map->setPosition(size.width / 2, size.height / 2);
    addChild(map);
    return true;
}

// Each further column takes 0.15 off: 3 columns give 1.05, 4 give 0.9 and 5 give 0.75. At 10
// columns the scale would be 0, so the count must stay below that.
float Battlefield::getFightUnitScale(int columns) {
    return static_cast<float>(1 - (columns - 3) * 0.1 - (columns - 4) * 0.05);
}

void Battlefield::comeOnAllUnit(const RZFightReadyUserData& battle) {
    addAllies(battle);
    addEnemies(battle);
    shade_ = createColorRect(getContentSize(), {50, 50, 50}, 127);
    shade_->setPosition(getContentSize().width / 2, getContentSize().height / 2);
    addChild(shade_, kShadeOrder);
}

void Battlefield::addAllies(const RZFightReadyUserData& battle) {
    const auto [width, height] = getContentSize();
    const int columns = columnsOf(battle.allyFormation.get(), battle.allyFightUnits);
    const float scale = getFightUnitScale(columns) * 0.55f, rowStep = height / 16;
    for (const auto& fighter : battle.allyFightUnits) {
        // Fighters outside the formation get no card yet; `onReplaceUnit` makes it when they come
        // in.
        if (!fighter->isIntoFormation) continue;
        RZFightUnit* unit = addUnit(fighter.get(), scale);
        // Positions refer to a card's bottom edge, so its scaled height is subtracted. With a
        // height of 1600, the front is at 572 less the card, and a fighter at position 2 has its
        // home 200 below that but starts only 100 below.
        const float front = height * (0.12f + 0.95f / 4) - unit->getContentSize().height * scale;
        const float x = columnAt(fighter->index, columns);
        const float way = static_cast<float>(fighter->position) * rowStep;
        unit->setPosition(x, front - way);
        // Stores the position just set as the home position, so it must come before the card is
        // moved again.
        unit->setOldPosition();
        // Until the fight begins, the player's cards stand closer to the enemy.
        unit->setPosition(x, front - way / 2);
    }
}

void Battlefield::addEnemies(const RZFightReadyUserData& battle) {
    // With a height of 1000, a row step is 69: position 1 stands at 500 and position 2 at 569.
    const float height = getContentSize().height, rowStep = height * 0.3f * 0.23f;
    const int columns = columnsOf(battle.enemyFormation.get(), battle.enemyFightUnits);
    // A lone boss is larger than usual: with 3 columns, other enemies get about 0.65.
    const float scale = isLoneBoss(battle.enemyFightUnits) ? 0.8f : getFightUnitScale(columns) * 0.62f;
    for (const auto& fighter : battle.enemyFightUnits) {
        if (fighter->isReplace) continue;
        RZFightUnit* unit = addUnit(fighter.get(), scale);
        unit->setPosition(columnAt(fighter->index, columns),
                          height / 2 + static_cast<float>(fighter->position - 1) * rowStep);
        unit->setOldPosition();
    }
}

// `index` starts at 1, and a margin of 5% stays free on each side. With 3 columns, the cards stand
// at 20%, 50% and 80% of the width.
float Battlefield::columnAt(int index, int columns) const {
    const float place = (static_cast<float>(index) - 0.5f) / static_cast<float>(columns);
    return getContentSize().width * (0.05f + 0.9f * place);
}

RZFightUnit* Battlefield::addUnit(RZFightUnitData* fighter, float scale) {
    const int z = fighter->isAlly() ? kAllyOrder : kEnemyOrder;
    RZFightUnit* unit = RZFightUnit::create(fighter, scale, true);
    unit->setAnchorPoint(0.5f, 0);
    unit->setUnitZorder(z);
    addChild(unit, z);
    // The map holds plain pointers, so a card must not be taken off the field while it is listed
    // here.
    unitsByGuid_.emplace(fighter->guid, unit);
    return unit;
}

// Needs the shade from `comeOnAllUnit`, so it may be called only once after it.
void Battlefield::beginFight() {
    shade_->removeFromParent();
    shade_ = nullptr;
    for (const auto& [guid, unit] : unitsByGuid_) {
        if (unit->getData()->isAlly()) unit->beginFight();
    }
}

RZFightUnit* Battlefield::getFightUnit(const RZFightUnitData* fighter) const {
    return fighter ? getFightUnitByGuid(fighter->guid) : nullptr;
}

RZFightUnit* Battlefield::getFightUnitByGuid(const std::string& guid) const {
    const auto found = unitsByGuid_.find(guid);
    return found == unitsByGuid_.end() ? nullptr : found->second;
}

// Hidden cards are skipped, so a replaced card can't be hit. Where cards overlap, the first in the
// map's order is returned, whichever is drawn on top.
RZFightUnit* Battlefield::getFightUnitAt(Point screen) const {
    for (const auto& [guid, unit] : unitsByGuid_) {
        if (unit->isVisible() && unit->containsPoint(screen)) return unit;
    }
    return nullptr;
}

void Battlefield::onReplaceUnit(RZFightUnit* old, RZFightUnitData* fighter) {
    if (!old || !fighter) return;
    RZFightUnit* unit = getFightUnit(fighter);
    if (unit == old) return;
    // A fighter who stood here before still has his card, which is reused. A new card takes the
    // scale of the old one.
    if (!unit) unit = addUnit(fighter, old->getCardScale());
    old->setVisible(false);
    old->getData()->isIntoFormation = false;
    fighter->isIntoFormation = true;
    unit->setVisible(true);
    // The new card inherits the home position, not the current one, since the old card may be away
    // from home at this moment.
    unit->setPosition(old->getOldPosition());
    unit->setOldPosition();
    // Before the fight begins, the player's cards stand closer to the enemy than their home positions. So the new card
    // first takes the current position of the old card.
    if (shade_) unit->setPosition(old->getPosition());
}

void Battlefield::onClearAllFunc() {
    // Includes the hidden cards of replaced fighters.
    for (const auto& [guid, unit] : unitsByGuid_) unit->onClearAllFunc();
}
