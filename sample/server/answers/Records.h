#pragma once

#include "sample/server/wire/Fields.h"
#include "sample/server/world/Player.h"

#include <string>
#include <utility>
#include <vector>

namespace practice {

// These functions write the records in messages. They leave out the length that comes before a record.

/// A value of the role or of a card, by the name under which the game knows it.
using Property = std::pair<std::string, int>;
using Properties = std::vector<Property>;

/// What the player has got, and how many of it he had before.
struct Award {
    Ware ware;
    int before = 0;
};
using Awards = std::vector<Award>;

void reason(Fields& out, int tip);
void property(Fields& out, const Property& property);
void ware(Fields& out, const Ware& ware);
void award(Fields& out, const Award& award);
void stack(Fields& out, const Stack& stack);
void stored(Fields& out, const Stored& stored);
void skill(Fields& out, const Skill& skill);
void card(Fields& out, const Card& card);
/// Writes a card with its part in the reincarnation that is under way.
void cardWithRing(Fields& out, const Card& card, const Reincarnation& ring);
void team(Fields& out, const Team& team);
void mission(Fields& out, const Mission& mission);
void letter(Fields& out, const Letter& letter);

}  // namespace practice
