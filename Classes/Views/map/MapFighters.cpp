/*
 * Keeps the records of the whole team and shows a card for each fighter in the formation.
 * fighters_ also holds the reserves, which have isIntoFormation unset and no card; the child nodes
 * are the cards. Fighters are found by guid in both. Changes from the server go into the record
 * first and then to the card, if there is one. A touch counts when it begins and ends on the same
 * fighter, and is reported with his reserve.
 */
#include "Views/map/MapFighters.h"

#include "UserData/Teams.h"
#include "Utils/Scales.h"
#include "engine/scene/Director.h"

#include <algorithm>

MapFighters* MapFighters::create(const std::vector<RZ::FightUnit>& units, OnTouched onTouched) {
    auto* made = engine::createObject<MapFighters>();
    made->onTouched_ = std::move(onTouched);
    made->fighters_ = RZ::makeRecords<RZFightUnitData>(units);
    for (const auto& fighter : made->fighters_) {
        if (fighter->isIntoFormation) made->showCard(fighter.get());
    }
    return made;
}

// Without `former` the place follows from the fighter's index and position. With it the new card
// lies exactly over the old one, which the caller still has to remove.
void MapFighters::showCard(RZFightUnitData* fighter, const RZFightUnit* former) {
    constexpr float kCardScale = 0.4f, kWidth = 0.9f, kBand = 0.25f, kTop = 0.3125f, kRows = 4;
    const engine::Size place = getCurrentResource().contentSize;
    const RZFormationUserData* formation = RZ::teams().getDefaultformation();
    // At least one column, since the width is divided by this number even when there is no
    // formation.
    const int columns = std::max(formation ? formation->getCfgdata()->getMaxUnitCount() : 0, 1);
    // `column` is half a column, so that odd multiples of it hit the centres. With a window and a
    // place 1000 wide and 5 columns, width is 900 and `column` 90: index 1 stands at 50 + 90 = 140
    // and index 5 at 50 + 810 = 860.
    const float width = kWidth * place.width, column = width / static_cast<float>(2 * columns);
    const float row = kBand / kRows * place.height;

    auto* card = RZFightUnit::create(fighter, kCardScale, false);
    card->setAnchorPoint(0.5f, 0);
    addChild(card);
    if (former) return card->setPosition(former->getPosition());
    // Each position lowers the card by half a row. The anchor is at the bottom, so the scaled
    // height is subtracted to align the top edges. In a place 1000 high, position 2 puts the top
    // edge at 312.5 - 62.5 = 250.
    card->setPosition((engine::Director::shared().getWinSize().width - width) / 2 +
                          static_cast<float>(2 * fighter->index - 1) * column,
                      kTop * place.height - static_cast<float>(fighter->position) * row / 2 -
                          card->getContentSize().height * kCardScale);
}

// The cast relies on all children being cards. A child of another type would break every search
// below.
template <class Accepts>
RZFightUnit* MapFighters::firstCard(const Accepts& accepts) const {
    for (const auto& child : getChildren()) {
        auto* card = static_cast<RZFightUnit*>(child.get());
        if (accepts(*card)) return card;
    }
    return nullptr;
}

RZFightUnit* MapFighters::findCard(const std::string& guid) const {
    return firstCard([&](const RZFightUnit& card) { return card.getData()->guid == guid; });
}

RZFightUnit* MapFighters::getCardAt(int index) const {
    return firstCard([index](const RZFightUnit& card) { return card.getData()->index == index; });
}

RZFightUnitData* MapFighters::getReserveOf(const RZFightUnitData& fighter) const {
    // A reserve shares the index of the fighter he stands behind and differs by isIntoFormation.
    // If several match, the first record counts.
    const auto reserve = std::ranges::find_if(
        fighters_, [&](const auto& other) { return other->index == fighter.index && !other->isIntoFormation; });
    return reserve == fighters_.end() ? nullptr : reserve->get();
}

int MapFighters::getQueueCombatPower() const {
    int power = 0;
    for (const auto& fighter : fighters_) {
        // Added in 64 bits, so that the sum doesn't overflow before boundedNumber makes an int of
        // it.
        if (fighter->isIntoFormation) power = boundedNumber(std::int64_t{power} + fighter->combatPower);
    }
    return power;
}

bool MapFighters::isAnybodyHurt() const {
    return std::ranges::any_of(fighters_,
                               [](const auto& fighter) { return fighter->hp > 0 && fighter->hp < fighter->hpMax; });
}

// --- Changes by the server

void MapFighters::takeLevel(const RZCardUserData& card) {
    // Takes the same path as an update from the server. Only the fields that updateFightUnitProps
    // reads are filled in.
    RZ::FightUnit unit;
    unit.guid = card.guid;
    unit.hp = card.currentHP;
    unit.hpMax = card.HP;
    unit.exp = card.exp;
    unit.expMax = card.expMax;
    unit.level = card.level;
    unit.combatPower = card.combatPower;
    updateFightUnitProps(unit);
}

void MapFighters::updateFightUnitProps(const RZ::FightUnit& unit) {
    // An unknown guid is ignored. A reserve is updated too, but has no card to replace.
    RZFightUnitData* fighter = RZ::findByGUID(fighters_, unit.guid);
    if (!fighter) return;
    fighter->hp = unit.hp;
    fighter->hpMax = unit.hpMax;
    fighter->exp = unit.exp;
    fighter->expMax = unit.expMax;
    fighter->level = unit.level;
    fighter->combatPower = unit.combatPower;
    // The card is built anew to show all values. The old one has to be found before showCard adds
    // its successor, since both have the same guid until the old one is removed.
    if (RZFightUnit* card = findCard(unit.guid)) {
        showCard(fighter, card);
        card->removeFromParent();
    }
}

void MapFighters::updateFightUnitHP(const std::string& guid, const std::vector<RZ::PropertyUnit>& properties) {
    RZFightUnitData* fighter = RZ::findByGUID(fighters_, guid);
    if (!fighter) return;
    for (const RZ::PropertyUnit& each : properties) {
        if (each.name == "hp") fighter->hp = each.value;
        if (each.name == "hpmax") fighter->hpMax = each.value;
    }
    // After the loop, so that hp and hpmax may come in either order and the card changes once.
    if (RZFightUnit* card = findCard(guid)) card->changeHP(fighter->hp);
}

void MapFighters::replaceFightUnit(const std::string& cardIn, const std::string& cardOut) {
    RZFightUnit* leaving = findCard(cardOut);
    // A fighter who should leave but has no card stops the whole exchange, so nobody is added
    // without a place.
    if (!cardOut.empty() && !leaving) return;
    if (RZFightUnitData* fighter = RZ::findByGUID(fighters_, cardIn)) {
        fighter->isIntoFormation = true;
        showCard(fighter, leaving);
    }
    if (!leaving) return;
    // The record is reached through the card, so this comes before the removal, which can destroy
    // the card. The removal itself comes after showCard, which reads the old position.
    leaving->getData()->isIntoFormation = false;
    leaving->removeFromParent();
}

// --- Touches

RZFightUnit* MapFighters::cardUnder(engine::Point location) const {
    return firstCard([location](const RZFightUnit& card) { return card.containsPoint(location); });
}

bool MapFighters::onTouchBegan(engine::Touch& touch) {
    if (!touch.tryPress()) return false;
    // Requires a card at this location, the condition that coversPoint checks. The guid is kept
    // instead of the card, because an update can replace the card while the finger is down.
    touchedGuid_ = cardUnder(touch.getLocation())->getData()->guid;
    return true;
}

void MapFighters::onTouchEnded(engine::Touch& touch) {
    // The server may have put another card in this place since the touch began.
    const RZFightUnit* card = cardUnder(touch.getLocation());
    if (!card || card->getData()->guid != touchedGuid_) return;
    onTouched_(card->getData(), getReserveOf(*card->getData()));
}
