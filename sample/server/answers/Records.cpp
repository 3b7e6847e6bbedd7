/*
 * Writes the world's records into `Fields`, one function for each kind of record. The functions
 * share a shape, so that they can be passed to `block`, `blocks8` and `blocks16`, and larger
 * records are built from smaller ones in this way. Order and width of the fields are the format
 * that the game reads, so a change here has to match what it expects. Optional parts follow a flag
 * that says whether they are there, and points in time are sent as seconds relative to now.
 */
#include "sample/server/answers/Records.h"

namespace practice {

void reason(Fields& out, int tip) {
    out.int32(tip).int16(0);
}

void property(Fields& out, const Property& property) {
    out.text(property.first).int32(property.second);
}

void ware(Fields& out, const Ware& ware) {
    out.byte(static_cast<int>(ware.kind)).int32(ware.id).int32(ware.count);
}

void award(Fields& out, const Award& award) {
    const auto& [ware, before] = award;
    out.byte(static_cast<int>(ware.kind)).int32(ware.id);
    // Only items carry amounts, the old and the new one: 350 coins on top of 500 are written as
    // 500 and 850.
    if (ware.kind == Kind::Item) out.int32(before).int32(before + ware.count);
}

void stack(Fields& out, const Stack& stack) {
    out.text(stack.guid).int32(stack.id).int32(stack.count);
}

void stored(Fields& out, const Stored& stored) {
    constexpr int kPlace = 0;
    out.text(stored.guid).byte(kPlace).int32(stored.ware.id).int32(0);
    // The kind takes an int16 here, but a byte in `ware` and `award`.
    out.int16(static_cast<int>(stored.ware.kind)).int32(stored.ware.count).flag(stored.end.has_value());
    if (stored.end) out.int32(secondsUntil(*stored.end));
}

void skill(Fields& out, const Skill& skill) {
    out.text(skill.guid).int32(skill.id).int16(skill.level).int32(skill.exp).int32(skill.expMax);
    out.byte(skill.probability);
}

// Writes a card outside of a reincarnation; with the empty ring, `cardWithRing` does the rest.
void card(Fields& out, const Card& card) {
    cardWithRing(out, card, {});
}

void cardWithRing(Fields& out, const Card& card, const Reincarnation& ring) {
    // Without an undecided training, a default one fills the properties ending in "py", so that
    // the list has the same entries for each card.
    const Training undecided = card.training.value_or(Training{});
    // The names are bound by position, so they depend on the order of the values in `change`.
    const auto& [life, strength, defense, intelligence, agility] = undecided.change;
    Properties properties{{"level", card.level},
                          {"exp", card.exp},
                          {"expmax", card.expMax},
                          {"hp", card.hp},
                          {"hpmax", card.hpMax},
                          {"attack", card.attack},
                          {"defense", card.defense},
                          {"intelligence", card.intelligence},
                          {"agile", card.agile},
                          {"combatpower", card.combatPower},
                          {"potentiality", card.potential},
                          {"hppy", life},
                          {"attackpy", strength},
                          {"defensepy", defense},
                          {"intelligencepy", intelligence},
                          {"agilepy", agility},
                          {"potentialitypy", undecided.potential},
                          {"servant", !card.servedCard.empty()},
                          {"haveServant", card.isServed()}};
    // For the game, this property counts how often a card was reincarnated. Above ten, the game shows the card as used
    // up.
    constexpr int kTakesPart = 1, kUsedUp = 11;
    // A card outside the ring gets no such property at all. One that takes part is sent with 1, or
    // with 11 once it is among the used ones.
    if (ring.contains(card.guid)) {
        properties.emplace_back("reincarnate", std::ranges::count(ring.used, card.guid) > 0 ? kUsedUp : kTakesPart);
    }
    // A card has one skill at most, but it is written as a list, which stays empty without a
    // skill.
    std::vector<Skill> skills;
    if (card.skill) skills.push_back(*card.skill);

    out.text(card.guid).int32(card.id).flag(card.isMain);
    out.blocks16(properties, property).blocks8(skills, skill);
    out.blocks8(card.gems, [](Fields& gem, const auto& gems) { gem.int32(gems.first).byte(gems.second); });
}

void team(Fields& out, const Team& team) {
    // Writes only the taken places, each with its number counted from 1. If the first and third of
    // three places are filled, the list has two entries, numbered 1 and 3.
    const auto places = [&out](const Places& cards) {
        std::vector<std::pair<int, std::string>> taken;
        for (int i = 0; i < std::ssize(cards); ++i) {
            if (!cards[i].empty()) taken.emplace_back(i + 1, cards[i]);
        }
        out.blocks8(taken, [](Fields& place, const auto& card) { place.byte(card.first).text(card.second); });
    };
    out.text(team.guid).byte(team.number).int32(team.formation);
    places(team.cards);
    places(team.substitutes);
}

void mission(Fields& out, const Mission& mission) {
    // Every mission has a single condition.
    const std::vector<std::pair<int, int>> terms{{mission.wanted, mission.reached}};
    out.text(mission.guid).int32(mission.id).byte(static_cast<int>(mission.status));
    // The wanted amount comes before the reached one: a mission at 2 of 5 is written as 1, 5, 2.
    out.blocks8(terms,
                [](Fields& term, const auto& amounts) { term.byte(1).int16(amounts.first).int16(amounts.second); });
    // The game gets the mission's age in whole seconds at the time of writing, not the moment when
    // it was accepted.
    const auto age = std::chrono::duration_cast<std::chrono::seconds>(Clock::now() - mission.accepted);
    out.text(mission.toldStories).int32(static_cast<int>(age.count())).flag(mission.isRead);
}

void letter(Fields& out, const Letter& letter) {
    // The last flag tells which form follows: the number of a tip with an empty text, or the
    // letter's own text.
    out.text(letter.guid).int32(static_cast<int>(letter.tab)).flag(letter.tip > 0);
    if (letter.tip > 0) {
        out.int32(letter.tip).text("");
    } else {
        out.text(letter.text);
    }
    constexpr int kReport = 3;
    // A letter with a winner is a report. Its ware's kind and id are replaced by 3 and 0, while
    // the count is still sent.
    if (letter.winner) {
        out.int16(kReport).int32(0).int32(letter.ware.count);
    } else {
        out.int16(static_cast<int>(letter.ware.kind)).int32(letter.ware.id).int32(letter.ware.count);
    }
    out.flag(letter.isRead).flag(letter.end.has_value());
    if (letter.end) out.int32(secondsUntil(*letter.end));
    out.flag(letter.winner.has_value());
    // The winner's details come last, behind their own flag, and so after the optional time that
    // the letter has left.
    if (letter.winner) {
        out.text(letter.winner->id).text(letter.winner->name);
        out.int32(letter.winner->card).int32(letter.winner->level);
    }
}

}  // namespace practice
