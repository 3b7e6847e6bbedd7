/*
 * Moves things out of the warehouse, uses up items, opens locked boxes and joins fragments into
 * cards. The handlers for the bag find a stack by its guid, check its type in the ItemInfo table,
 * take what the action costs and then hand out the result. A stack with a count of 0 can stay in
 * the bag, so findStack treats it as missing. Checks come before the first change, so that a
 * refused request costs the player nothing.
 */
#include "sample/server/answers/Answers.h"
#include "sample/server/answers/Changes.h"
#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Missions.h"
#include "sample/server/answers/Supplies.h"

#include <algorithm>

// The bag, the warehouse, locked boxes and fragments.

namespace practice {

namespace {

enum ItemType { Consumable = 3, Fragments = 8, LockedBox = 9 };

int typeOf(Session& to, int item) {
    return to.world.tables.number("ItemInfo", item, "ItemType");
}

/// Null when the player has none of this item left.
Stack* findStack(Session& to, const std::string& guid) {
    auto& bag = to.player().bag;
    const auto found = std::ranges::find(bag, guid, &Stack::guid);
    return found == bag.end() || found->count == 0 ? nullptr : &*found;
}

/// Takes the thing with the given guid out of the warehouse, or without a guid everything for which there is room.
void takeOut(Session& to, Request& in) {
    const std::string guid = in.text();
    std::vector<Stored>& warehouse = to.player().warehouse;
    std::vector<std::string> out;
    std::vector<Ware> taken;
    int reason = 0;
    for (const Stored& each : warehouse) {
        if (!guid.empty() && each.guid != guid) continue;
        // Each thing is added on trial and the whole list is checked, since all of them share the
        // same room. If the third of four has no room, it is removed again and the fourth is still
        // tried together with the first two.
        taken.push_back(each.ware);
        if (const int tip = whyNoRoomFor(to, taken)) {
            reason = tip;
            taken.pop_back();
        } else {
            out.push_back(each.guid);
        }
    }
    // A request to take out everything succeeds on an empty warehouse.
    if (out.empty() && (reason || !guid.empty())) return to.refuse(reason ? reason : tip::noItem);

    std::erase_if(warehouse, [&](const Stored& each) { return std::ranges::count(out, each.guid) > 0; });
    if (reason) {
        // Some things may have been taken out although others had no room. The game learns from
        // this message which ones have left the warehouse, and the refusal then says why the rest
        // stays.
        constexpr int kLeave = 2;
        to.send(message::UpdateWarehouseItem, Fields().byte(kLeave).texts16(out));
        to.refuse(reason);
    } else {
        to.reply(Fields().flag(true).text(guid));
    }
    give(to, taken);
}

/// Soup heals living cards, a lamp revives fallen ones. If `guids` is empty, a lamp revives all fallen cards.
void heal(Session& to, const std::vector<std::string>& guids, bool isLamp) {
    for (Card& each : to.player().cards) {
        // Without guids, a lamp is meant for all cards, but soup for none.
        const bool isMeant = guids.empty() ? isLamp : std::ranges::count(guids, each.guid) > 0;
        // Skips living cards for a lamp and fallen ones for soup. With a lamp, hp 120 gives true
        // == true and is skipped, while hp 0 gives false == true and is revived.
        if (!isMeant || (each.hp > 0) == isLamp) continue;
        each.hp = each.hpMax;
        tellCard(to, each, {{"hp", each.hp}});
    }
}

void useItem(Session& to, Request& in) {
    const std::string guid = in.text();
    const int asked = in.byte();
    const std::vector<std::string> cards = in.texts8();
    // One item is used up for each chosen card.
    const int count = std::max(asked, static_cast<int>(cards.size()));

    const Stack* stack = findStack(to, guid);
    if (!stack || typeOf(to, stack->id) != Consumable) return to.refuse(Fields().text(guid), tip::noItem);
    if (stack->id == item::trainingPill) return to.refuse(Fields().text(guid), tip::onlyInTraining);
    // Copied here because take works on the bag that `stack` points into.
    const int item = stack->id;
    if (stack->count < count) return to.refuse(Fields().text(guid), tip::tooFewItems);

    enum Use { Heals = 1, GivesStamina, GivesEnergy, Revives };
    constexpr int kDrink = 50, kLittleEnergy = 1, kMuchEnergy = 5, kSmallDrum = 30013301, kKnightOrder = 30013501;
    const int use = to.world.tables.number("ItemInfo", item, "ItemSubType");
    // renewChallenges doesn't just check, it also refills the challenges, and the || makes sure
    // that it runs for the knight order alone. So this must stay the last check: a refusal after
    // it would leave the player with new challenges and an unused item.
    const bool helps = use == Revives ? std::ranges::count(to.player().cards, 0, &Card::hp) > 0
                                      : item != kKnightOrder || renewChallenges(to);
    if (!helps) return to.refuse(Fields().text(guid), tip::notNeeded);
    // The count was checked above, so the result of take isn't needed.
    take(to, item, count);
    switch (use) {
        case Heals:
        case Revives:
            heal(to, cards, use == Revives);
            break;
        case GivesStamina:
            // Two drinks give 100 stamina.
            change(to, kStamina, count * kDrink);
            break;
        case GivesEnergy:
            // Two small drums give 2 energy, two of any other item of this use give 10.
            change(to, kEnergy, count * (item == kSmallDrum ? kLittleEnergy : kMuchEnergy));
            break;
    }
    to.reply(Fields().text(guid).flag(true));
    noteDeed(to, Deed::UseItem, count, item);
}

void openBox(Session& to, Request& in) {
    const Stack* box = findStack(to, in.text());
    if (!box || typeOf(to, box->id) != LockedBox) return to.refuse(tip::noItem);
    // For a box, the column ShardCardID names the key; joinFragments reads the same column as the
    // card to make. A value of 0 means that the box opens without a key.
    const int item = box->id, key = to.world.tables.number("ItemInfo", item, "ShardCardID");
    if (key > 0 && !take(to, key, 1)) return to.refuse(tip::tooFewItems);

    // Can't fail for lack of a box, since findStack has found at least one. The key goes first,
    // because it may be missing and the box must then stay.
    take(to, item, 1);
    // Gives 500 to 1499 coins: a roll of 2345 leaves 345 and makes 845.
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

/// Turns fragments into a card, if there are enough.
void joinFragments(Session& to, Request& in) {
    const Stack* found = findStack(to, in.text());
    if (!found || typeOf(to, found->id) != Fragments) return to.refuse(tip::noItem);
    const int item = found->id;
    const engine::Value& row = to.world.tables.row("ItemInfo", item);
    const Ware made{Kind::Card, row["ShardCardID"].asInt(), 1};
    // Checked before the fragments are taken, or they would be lost when there is no room for the
    // card.
    if (const int tip = whyNoRoomFor(to, {made})) return to.refuse(tip);
    if (!take(to, item, row["ShardNum"].asInt())) return to.refuse(tip::tooFewItems);

    // Must come before the reply, unlike in the other handlers: the reply reads the new card's
    // guid from the end of the player's cards. It also reports the fragments that are left after
    // take.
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
    // The reply to UseItem begins with the item's guid even when it is refused, so its entry
    // supplies that field, just as useItem does in its own refusals.
    return {{{11253, "LoadGameWarehouseData", message::LoadGameWarehouseData},
             [](Session& to, Request& in) {
                 in.byte();
                 // The message can't hold more things than this. The game gets the others after the player has taken
                 // out some of these.
                 constexpr std::size_t kMost = 1000;
                 const auto& warehouse = to.player().warehouse;
                 const auto end = warehouse.begin() + static_cast<long>(std::min(warehouse.size(), kMost));
                 to.reply(Fields().blocks16(std::vector(warehouse.begin(), end), stored));
             }},
            {{11255, "TakeOutWarehouseItem", message::TakeOutWarhouseResult}, takeOut},
            {{11257, "UseItem", message::UseItem},
             useItem,
             false,
             [](Session&, Request& in) { return Fields().text(in.text()); }},
            {{11263, "LoadGameFragmentsData"},
             [](Session& to, Request&) { to.reply(Fields().blocks16(fragmentsOf(to), stack)); }},
            {{11265, "ItemFragments"}, joinFragments},
            {{11267, "LockBoxAwardRec"}, openBox}};
}

}  // namespace practice
