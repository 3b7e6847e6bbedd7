/*
 * Shows fighters in several states on a gallery page: whole, hurt, fallen, under buffs, and in the
 * middle of repeated effects. Each fighter starts as a plain battle record, which is turned into
 * unit data and then into a node. Helpers then add buffs or a timer to that node. The sheets with
 * the effects are loaded before the first unit is made.
 */
#include "Data/RZDataCache.h"
#include "Fight/scene/RZFightUnit.h"
#include "Utils/Resources.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "tests/gallery/Gallery.h"

using namespace engine;

namespace {

constexpr int kKnight = 12010001, kWolf = 12012002, kDragon = 12020007;

// The maximum is fixed at 1200 hit points, so the hp passed in decides the state: 1200 is unhurt,
// 700 is a bit over half, and 0 is fallen.
RZFightUnit* unitOf(int card, int team, int hp) {
    RZ::FightUnit record;
    record.resourceID = card;
    record.teamNumber = static_cast<std::uint8_t>(team);
    record.hpMax = 1200;
    record.hp = hp;
    const auto fighter = RZFightUnitData::create();
    fighter->putDataWithUnit(record);
    auto* unit = RZFightUnit::create(fighter.get(), 0.4f, false);
    unit->setAnchorPoint(0.5f, 0.5f);
    return unit;
}

// Adds a buff for each row of the buff table, so new rows turn up here without a change to this
// code.
Node* withAllBuffs(RZFightUnit* unit) {
    for (const auto* buff : RZDataCache::sharedRZDataCache()->rows<RZBuffInfoData>()) unit->addBuff(buff);
    return unit;
}

template <class Action>
Node* repeating(RZFightUnit* unit, Action action) {
    unit->setOldPosition();
    // The action first runs after 0.3 seconds and then every two seconds. The timer belongs to the
    // unit it acts on, so the bare pointer is used only by the unit's own timer.
    unit->schedule(
        "again", [unit, action](float) { action(*unit); }, 2, Node::kForever, 0.3f);
    return unit;
}

}  // namespace

GalleryShelf battleShelf() {
    return {"Battle", [](GalleryPage& page) {
                for (const char* sheet : {"ui-effect", "ui-infofight"}) {
                    SpriteFrameCache::shared().addSpriteFramesWithFile(
                        getResourcePath("ui/" + std::string(sheet) + ".plist"));
                }
                page.setCells(3, 0.27f);
                page.show("hero", unitOf(kKnight, 1, 1200));
                page.show("boss", unitOf(kDragon, 2, 700));
                page.show("fallen", unitOf(kWolf, 1, 0));
                page.show("all buffs", withAllBuffs(unitOf(kKnight, 1, 1200)));
                // 1110 is what remains of 1200 after a loss of 90. Each round passes the same two
                // numbers, so the hit can repeat without wearing the wolf down.
                page.show("hit", repeating(unitOf(kWolf, 2, 1200), [](RZFightUnit& unit) {
                              unit.changeHP(-90, 1110, true);
                              unit.playAttackedEffect(nullptr, false);
                              unit.shake(1);
                          }));
                page.show("missed", repeating(unitOf(kWolf, 2, 1200), [](RZFightUnit& unit) { unit.skillFailing(); }));
                page.show("stronger",
                          repeating(unitOf(kKnight, 1, 1200), [](RZFightUnit& unit) { unit.multiple(1.25f); }));
                page.show("learns", repeating(unitOf(kKnight, 1, 1200), [](RZFightUnit& unit) { unit.changeExp(45); }));
            }};
}
