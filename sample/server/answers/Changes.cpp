/*
 * Changes what the player owns and sends the matching update message in the same call. The other
 * answers go through `give`, `take`, `removeCards` and the letter functions, so that the game's
 * copy of bag, cards, warehouse and letters follows the server's. Items end in `tellStack`, which
 * picks the message by the kind of item, while cards depend on `roomForCards`, which sends the
 * surplus to the warehouse. The functions that only tell, such as `tellRole` and `tellCard`,
 * expect the change to be made already.
 */
#include "sample/server/answers/Changes.h"

#include "sample/server/world/Cards.h"

#include <algorithm>

namespace practice {

namespace {

// Sends the new total, not the difference, so the stack must be changed before this is called.
void tellStack(Session& to, const Stack& changed) {
    // For the game, money and training pills are values of the role, not items.
    if (changed.id == item::coin) return tellRole(to, {{"coin", changed.count}});
    if (changed.id == item::allianceCoin) return tellRole(to, {{"unionDoller", changed.count}});
    if (changed.id == item::trainingPill) return tellRole(to, {{"quantity", changed.count}});
    constexpr int kChange = 1;
    to.send(message::UpdateContainerItem, Fields().byte(kChange).block(changed, stack));
}

void store(Session& to, const Ware& ware) {
    std::vector<Stored>& warehouse = to.player().warehouse;
    warehouse.push_back({to.player().newGuid("ware"), ware, {}});
    constexpr int kAdd = 1;
    to.send(message::UpdateWarehouseItem, Fields().byte(kAdd).blocks16(std::vector{warehouse.back()}, stored));
}

}  // namespace

void tellRole(Session& to, const Properties& properties) {
    to.send(message::UpdateRoleProp, Fields().blocks16(properties, property));
}

void tellCard(Session& to, const Card& card, const Properties& properties) {
    to.send(message::UpdateCardProp, Fields().text(card.guid).blocks16(properties, property));
}

int roomForCards(Session& to, bool areMasters) {
    // Turns each card into whether it is a drill master and counts those equal to `areMasters`.
    // With 68 ordinary cards and 4 masters, the room is 2 for ordinary cards and 6 for masters.
    const auto had = std::ranges::count(to.player().cards, areMasters,
                                        [&](const Card& card) { return isDrillMaster(to.world.tables, card.id); });
    return (areMasters ? kMasterCapacity : kCardCapacity) - static_cast<int>(had);
}

// Adds up both groups over all wares before comparing, since several wares may each fit alone but
// not together. Ordinary cards are tested first, so their tip is the one returned when neither
// group fits. Wares without cards always pass.
int whyNoRoomFor(Session& to, const std::vector<Ware>& wares) {
    int cards = 0, masters = 0;
    for (const Ware& each : wares) {
        if (each.kind == Kind::Card) (isDrillMaster(to.world.tables, each.id) ? masters : cards) += each.count;
    }
    if (cards > 0 && cards > roomForCards(to)) return tip::tooManyCards;
    return masters > 0 && masters > roomForCards(to, true) ? tip::tooManyMasters : 0;
}

Awards give(Session& to, const std::vector<Ware>& wares) {
    constexpr int kAdd = 1;
    Awards given;
    std::vector<Card> cards;
    for (const Ware& each : wares) {
        if (each.kind == Kind::Card) {
            given.push_back({each});
            for (int i = 0; i < each.count; ++i) {
                // Asked again for each single card, because every added card uses up room. With 69
                // of 70 places taken, a ware of 3 cards puts one among the player's cards and two
                // into the warehouse.
                if (roomForCards(to, isDrillMaster(to.world.tables, each.id)) > 0) {
                    cards.push_back(addCard(to.world.tables, to.player(), each.id));
                } else {
                    store(to, {Kind::Card, each.id, 1});
                }
            }
        } else {
            Stack& stack = to.player().stack(each.id);
            // The award keeps the count from before the addition, so this has to come ahead of the
            // next line.
            given.push_back({each, stack.count});
            stack.count += each.count;
            tellStack(to, stack);
        }
    }
    // The cards that found room go out together in one message after the loop; those in the
    // warehouse were already told one by one by `store`.
    if (!cards.empty()) to.send(message::UpdateCards, Fields().byte(kAdd).blocks8(cards, card));
    return given;
}

bool take(Session& to, int item, int count) {
    Stack& stack = to.player().stack(item);
    // All or nothing: the test comes before the subtraction, so the count doesn't fall below zero.
    // A count of 0 succeeds even with an empty stack, which lets callers pass a price of 0.
    if (stack.count < count) return false;
    stack.count -= count;
    tellStack(to, stack);
    return true;
}

int tooFewOf(int item) {
    return item == item::coin           ? tip::tooFewCoins
           : item == item::allianceCoin ? tip::tooFewAllianceCoins
                                        : tip::tooFewItems;
}

void removeCards(Session& to, const std::vector<std::string>& guids) {
    constexpr int kRemove = 2;
    const auto isRemoved = [&](const std::string& guid) { return std::ranges::count(guids, guid) > 0; };
    for (Team& each : to.player().teams) {
        // The place is emptied, not erased, so the other cards of the team keep their positions.
        std::ranges::replace_if(each.cards, isRemoved, "");
        std::ranges::replace_if(each.substitutes, isRemoved, "");
    }
    std::erase_if(to.player().cards, [&](const Card& card) { return isRemoved(card.guid); });
    to.send(message::UpdateCards, Fields().byte(kRemove).texts8(guids));
}

void sendLetter(Player& to, Letter sent) {
    constexpr int kAdd = 1;
    // Any guid that the caller has set is replaced, so one letter used as a pattern can be sent
    // many times and each copy gets its own.
    sent.guid = to.newGuid("letter");
    to.letters.push_back(std::move(sent));
    if (to.session)
        to.session->send(message::UpdateNoticeItem,
                         Fields().byte(kAdd).blocks16(std::vector{to.letters.back()}, letter));
}

void sendByMail(Player& to, const std::string& text, const std::vector<Ware>& wares) {
    for (const Ware& each : wares) sendLetter(to, {.tab = Tab::Gifts, .text = text, .ware = each});
}

void tellTeam(Session& to, const Team& changed) {
    to.send(message::UpdateQueueData, Fields().flag(true).block(changed, team));
}

Properties propertiesOf(const Values& values) {
    // The names are matched to the values by position, so they must stay in the order in which
    // `tellValues` lists them, and `values` must not be longer than this array.
    constexpr std::array kValueNames{"hp", "attack", "defense", "intelligence", "agile"};
    Properties properties;
    for (std::size_t i = 0; i < values.size(); ++i) properties.emplace_back(kValueNames[i], values[i]);
    return properties;
}

void tellValues(Session& to, Card& card) {
    // Must come first, since the values read below are the ones being calculated again.
    grow(to.world.tables, card);
    Properties properties = propertiesOf({card.hp, card.attack, card.defense, card.intelligence, card.agile});
    properties.insert(properties.end(), {{"hpmax", card.hpMax},
                                         {"combatpower", card.combatPower},
                                         {"potentiality", card.potential},
                                         {"servant", !card.servedCard.empty()},
                                         {"haveServant", card.isServed()}});
    tellCard(to, card, properties);
}

void teach(Session& to, Card& taught, int exp) {
    // `gainExperience` changes the card in place, so the old values have to be copied before it to
    // work out the gains. If attack rises from 40 to 46, the message lists 6.
    const Card before = taught;
    if (!gainExperience(to.world.tables, taught, exp)) {
        return to.send(message::AddCardExp, Fields().text(taught.guid).int32(taught.exp));
    }
    const Properties gained{
        {"hp", taught.hpMax - before.hpMax},          {"attack", taught.attack - before.attack},
        {"defense", taught.defense - before.defense}, {"intelligence", taught.intelligence - before.intelligence},
        {"agile", taught.agile - before.agile},       {"combatpower", taught.combatPower - before.combatPower}};
    to.send(message::CardUpgrade, Fields().block(taught, card).blocks8(gained, property));
}

}  // namespace practice
