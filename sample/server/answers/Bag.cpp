#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/answers/Supplies.h"

#include <algorithm>

// The bag, the warehouse, and what is inside of things.

namespace practice {

namespace {

enum ItemType { Consumable = 3, Fragments = 8, LockedBox = 9 };

int typeOf(Session& to, int item) {
    return to.world.tables.number("ItemInfo", item, "ItemType");
}

/// Null when the player has none of it left.
Stack* findStack(Session& to, const std::string& guid) {
    auto& bag = to.player().bag;
    const auto found = std::ranges::find(bag, guid, &Stack::guid);
    return found == bag.end() || found->count == 0 ? nullptr : &*found;
}

/// Takes one thing out of the warehouse, or everything when no guid is given.
void takeOut(Session& to, Request& in) {
    const std::string guid = in.text();
    const auto isMeant = [&](const Stored& each) { return guid.empty() || each.guid == guid; };
    std::vector<Ware> taken;
    for (const Stored& each : to.player().warehouse) {
        if (isMeant(each)) taken.push_back(each.ware);
    }
    if (taken.empty()) return to.refuse(tip::noItem);
    if (const int tip = whyNoRoomFor(to, taken)) return to.refuse(tip);

    std::erase_if(to.player().warehouse, isMeant);
    to.reply(Fields().flag(true).text(guid));
    give(to, taken);
}

/// Soup is for those who stand, a lamp for those who have fallen: without a choice, for all of them.
void heal(Session& to, const std::vector<std::string>& guids, bool isLamp) {
    for (Card& each : to.player().cards) {
        const bool isMeant = guids.empty() ? isLamp : std::ranges::count(guids, each.guid) > 0;
        if (!isMeant || (each.hp > 0) == isLamp) continue;
        each.hp = each.hpMax;
        tellCard(to, each, {{"hp", each.hp}});
    }
}

void useItem(Session& to, Request& in) {
    const std::string guid = in.text();
    const int asked = in.byte();
    const std::vector<std::string> cards = in.texts8();
    // One for each who gets some.
    const int count = std::max(asked, static_cast<int>(cards.size()));

    const Stack* stack = findStack(to, guid);
    if (!stack || typeOf(to, stack->id) != Consumable) return to.refuse(Fields().text(guid), tip::noItem);
    if (stack->id == item::trainingPill) return to.refuse(Fields().text(guid), tip::onlyInTraining);
    const int item = stack->id;
    if (!take(to, item, count)) return to.refuse(Fields().text(guid), tip::tooFewItems);

    enum Use { Heals = 1, GivesStamina, GivesEnergy, Revives };
    constexpr int kDrink = 50, kLittleEnergy = 1, kMuchEnergy = 5, kSmallDrum = 30013301;
    const int use = to.world.tables.number("ItemInfo", item, "ItemSubType");
    switch (use) {
        case Heals:
        case Revives:
            heal(to, cards, use == Revives);
            break;
        case GivesStamina:
            change(to, kStamina, count * kDrink);
            break;
        case GivesEnergy:
            change(to, kEnergy, count * (item == kSmallDrum ? kLittleEnergy : kMuchEnergy));
            break;
    }
    constexpr int kKnightOrder = 30013501;
    if (item == kKnightOrder) renewChallenges(to);
    to.reply(Fields().text(guid).flag(true));
    noteDeed(to, Deed::UseItem, count, item);
}

void openBox(Session& to, Request& in) {
    const Stack* box = findStack(to, in.text());
    if (!box || typeOf(to, box->id) != LockedBox) return to.refuse(tip::noItem);
    const int item = box->id, key = to.world.tables.number("ItemInfo", item, "ShardCardID");
    if (key > 0 && !take(to, key, 1)) return to.refuse(tip::tooFewItems);

    take(to, item, 1);
    const std::vector<Ware> inside{{Kind::Item, item::coin, 500 + static_cast<int>(to.world.dice() % 1000)},
                                   {Kind::Item, 30013601, 1}};
    to.reply(Fields().flag(true).blocks16(inside, ware));
    give(to, inside);
    noteDeed(to, Deed::OpenChest);
}

std::vector<Stack> fragmentsOf(Session& to) {
    std::vector<Stack> fragments;
    for (const Stack& each : to.player().bag) {
        if (each.count > 0 && typeOf(to, each.id) == Fragments) fragments.push_back(each);
    }
    return fragments;
}

/// Makes a card of enough fragments.
void joinFragments(Session& to, Request& in) {
    const Stack* found = findStack(to, in.text());
    if (!found || typeOf(to, found->id) != Fragments) return to.refuse(tip::noItem);
    const int item = found->id;
    const engine::Value& row = to.world.tables.row("ItemInfo", item);
    const Ware made{Kind::Card, row["ShardCardID"].asInt(), 1};
    if (const int tip = whyNoRoomFor(to, {made})) return to.refuse(tip);
    if (!take(to, item, row["ShardNum"].asInt())) return to.refuse(tip::tooFewItems);

    give(to, {made});
    to.reply(Fields()
                 .flag(true)
                 .int16(static_cast<int>(made.kind))
                 .text(to.player().cards.back().guid)
                 .int32(made.id)
                 .int32(0)
                 .block(to.player().stack(item), stack));
}

}  // namespace

Answers bagAnswers() {
    return {{11253, "LoadGameWarehouseData", 11256,
             [](Session& to, Request& in) {
                 in.byte();
                 to.reply(Fields().blocks16(to.player().warehouse, stored));
             }},
            {11255, "TakeOutWarehouseItem", 11258, takeOut},
            {11257, "UseItem", 11262, useItem, false, [](Session&, Request& in) { return Fields().text(in.text()); }},
            {11263, "LoadGameFragmentsData", 11264,
             [](Session& to, Request&) { to.reply(Fields().blocks16(fragmentsOf(to), stack)); }},
            {11265, "ItemFragments", 11266, joinFragments},
            {11267, "LockBoxAwardRec", 11268, openBox}};
}

}  // namespace practice
