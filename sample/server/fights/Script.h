#pragma once

#include "sample/server/wire/Fields.h"

#include <optional>
#include <utility>
#include <vector>

namespace practice {

// The script of a fight: all that the game shows of it, in the sequence of the events. Fighters are named by their
// numbers.

/// A fighter who takes the blow for another one.
struct Guard {
    int fighter = 0;
    int skill = 0;
};

/// How the target of a blow answers it: with a blow, or with buffs.
struct StrikeBack {
    int fighter = 0;
    int skill = 0;
    std::vector<int> buffs;  ///< that the attacker gains
    int hp = 0;              ///< change of the attacker's hit points; 0 without a blow
    int hpLeft = 0;
};

struct Hit {
    int target = 0;
    std::optional<Guard> guard;
    bool misses = false;
    int hp = 0;  ///< change of the target's hit points
    int hpLeft = 0;
    bool isCritical = false;
    std::vector<int> buffs;  ///< that the target gains
    std::optional<StrikeBack> strikeBack;
};

struct Attack {
    int attacker = 0;
    int skill = 0;  ///< 0 for a plain blow
    std::vector<Hit> hits;
};

/// What a fighter did when it was his turn, and what his buffs did to him.
struct Turn {
    int fighter = 0;
    std::vector<Attack> attacks;
    int hp = 0;  ///< change by his buffs; the game shows it at the end of the round
    int hpLeft = 0;
    bool diesAtOnce = false;  ///< his buffs have killed him, which the game shows at once
    std::vector<int> lostBuffs;
};

struct Round {
    std::vector<std::pair<int, int>> replacements;  ///< the reserve that comes, and the fighter that it replaces
    std::vector<Turn> turns;
    std::vector<std::pair<int, int>> wornOff;  ///< fighters, and the buffs that they lose
};

/// Makes a fighter stronger, or a whole side.
struct Bonus {
    enum Source { Comrades = 1, Title = 2 };
    int team = 1;
    int fighter = 0;  ///< 0 for the whole side
    Source source = Comrades;
    int percent = 100;
};

struct Script {
    int winner = 1;
    std::vector<int> hpLeft;  ///< of each fighter, by number; not sent, since the game counts hit points itself
    std::vector<Bonus> bonuses;
    std::vector<Attack> passives;
    std::vector<Round> rounds;
    std::vector<std::pair<int, int>> expGains;      ///< fighters, and the experience that they gain
    std::vector<std::pair<int, int>> initialBuffs;  ///< fighters, and the buffs with which they begin
};

/// Writes the part of a fight's message that comes after the fighters.
void writeScript(Fields& out, const Script& script);

}  // namespace practice
