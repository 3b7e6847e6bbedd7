#pragma once

#include "sample/server/wire/Fields.h"

#include <optional>
#include <utility>
#include <vector>

namespace practice {

// A fight on paper: all that the game shows of it, in the order in which it happened. Fighters go by their numbers.

struct BuffChange {
    int buff = 0;
    bool gains = true;
};

/// Somebody steps in and takes the blow for another.
struct Guard {
    int fighter = 0;
    int skill = 0;
};

/// What whoever was hit does to the attacker: a blow, or buffs.
struct StrikeBack {
    int fighter = 0;
    int skill = 0;
    std::vector<BuffChange> buffs;
    int hp = 0;  ///< the change; 0 when there is no blow
    int left = 0;
};

struct Hit {
    int target = 0;
    std::optional<Guard> guard;
    bool misses = false;
    int hp = 0;  ///< the change
    int left = 0;
    bool isCritical = false;
    std::vector<BuffChange> buffs;
    std::optional<StrikeBack> answer;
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
    int hp = 0;  ///< the change by his buffs, which the game shows at the end of the round
    int left = 0;
    bool diesAtOnce = false;  ///< unless it was too much
    std::vector<int> lostBuffs;
};

struct Round {
    std::vector<std::pair<int, int>> replacements;  ///< who comes, and for whom
    std::vector<Turn> turns;
    std::vector<std::pair<int, int>> wornOff;  ///< fighters and their buffs
};

/// Makes a fighter stronger, or a whole side.
struct Bonus {
    enum Source { Comrades = 1, Title = 2 };
    int team = 1;
    int fighter = 0;  ///< 0 for all of them
    Source source = Comrades;
    int percent = 100;
};

struct Script {
    int winner = 1;
    std::vector<int> hpLeft;  ///< of each fighter, in order of their numbers; the game counts for itself
    std::vector<Bonus> bonuses;
    std::vector<Attack> passives;
    std::vector<Round> rounds;
    std::vector<std::pair<int, int>> lessons;        ///< fighters and the experience that they gained
    std::vector<std::pair<int, int>> standingBuffs;  ///< fighters and the buffs that they came with
};

/// Everything behind the fighters.
void course(Fields& out, const Script& script);

}  // namespace practice
