#include "sample/server/fights/Battle.h"

#include <algorithm>
#include <functional>
#include <map>

// The rules of fights. They are simple, and use everything that the game can show.

namespace practice {

namespace {

enum Buff {
    Burning = 17010001,  // costs hit points every round
    Frozen,              // misses a turn
    Bound,               // misses a turn
    Silent,              // can't use skills
    Guarded,             // loses fewer hit points by blows
    Broken,              // loses more hit points by blows
    Enraged,             // strikes harder
    Regrowing,           // gains hit points every round
    Dazzled,             // misses the target in the next turn
    Weak,                // strikes less hard
};
constexpr int kAlways = 1000;  // rounds: never wears off

/// What a skill does: the column StuntFunction of SkillInfo.
enum Function { Harms = 1, Heals, Helps, Hinders };

/// The buff that each skill gives, by the skill's id.
const std::map<int, Buff> kSkillBuffs{{13010001, Dazzled}, {13010002, Burning},   {13010006, Broken},
                                      {13010008, Guarded}, {13010009, Burning},   {13010010, Bound},
                                      {13010013, Silent},  {13010014, Regrowing}, {13010015, Frozen},
                                      {13010024, Burning}, {13010025, Weak}};

class Umpire {
public:
    Umpire(World& world, Battle& battle) : world_(world) {
        for (const Fighter& each : battle.fighters) {
            states_.push_back({.fighter = &each, .hp = each.card.hp, .isOnField = !each.isReserve});
        }
    }

    Script judge() {
        constexpr int kLongest = 12;
        open();
        for (int i = 0; i < kLongest && hasAnybodyLeft(1) && hasAnybodyLeft(2); ++i) playRound();
        script_.winner = hasAnybodyLeft(2) ? 2 : 1;
        for (const State& each : states_) {
            script_.hpLeft.push_back(each.hp);
            // Cards gain experience if they are on the field at the end, and hadn't fallen before the fight.
            const bool hasFought = each.isOnField && each.fighter->card.hp > 0;
            if (each.fighter->team == 1 && hasFought) script_.expGains.emplace_back(each.number(), expGain());
        }
        return std::move(script_);
    }

private:
    struct State {
        const Fighter* fighter;
        int hp;
        bool isOnField;              ///< also true for a fallen fighter until a reserve replaces him
        std::map<int, int> buffs{};  ///< by buff: how many rounds it still lasts

        int number() const { return fighter->number; }
        bool isAlive() const { return isOnField && hp > 0; }
        bool has(Buff buff) const { return buffs.contains(buff); }
        bool isHurt() const { return hp < fighter->card.hpMax * 2 / 3; }
    };
    using States = std::vector<State*>;

    // --- Before the first round.

    void open() {
        for (const int team : {1, 2}) {
            if (sideOf(team).size() >= 4 && (team == 1 || chance(25)))
                script_.bonuses.push_back({.team = team, .percent = 110});
        }
        for (State& each : states_) {
            if (!each.isAlive()) continue;
            if (each.fighter->card.isMain) {
                script_.bonuses.push_back({.fighter = each.number(), .source = Bonus::Title, .percent = 125});
            }
            if (!each.fighter->card.gems.empty()) {
                each.buffs[Enraged] = kAlways;
                script_.initialBuffs.emplace_back(each.number(), Enraged);
            }
            if (functionOf(each) == Helps) script_.passives.push_back(help(each));
        }
    }

    Attack help(State& owner) {
        Attack passive{.attacker = owner.number(), .skill = owner.fighter->card.skill->id};
        for (State* each : sideOf(owner.fighter->team)) {
            passive.hits.push_back({.target = each->number(), .buffs = giveBuff(*each, buffOf(owner), 2)});
        }
        return passive;
    }

    // --- A round.

    void playRound() {
        Round& round = script_.rounds.emplace_back();
        sendReserves(round);

        States order;
        for (State& each : states_) order.push_back(&each);
        std::ranges::stable_sort(order, std::greater(), [](const State* each) { return each->fighter->card.agile; });
        for (State* each : order) {
            if (each->isAlive() && isFighting(3 - each->fighter->team)) round.turns.push_back(takeTurn(*each));
        }

        for (Turn& turn : round.turns) {
            State& state = states_[turn.fighter - 1];
            if (state.isAlive() && !turn.diesAtOnce) sufferBuffs(state, turn);
        }
        for (State& each : states_) {
            if (each.isAlive()) wearOff(each, round);
        }
    }

    /// A reserve replaces the fallen fighter in its own column. If a side then still has nobody left on the field, one
    /// of its reserves replaces a fallen fighter in another column.
    void sendReserves(Round& round) {
        const auto isBehind = [](const State& reserve, const State& fallen) {
            return reserve.fighter->column == fallen.fighter->column;
        };
        const auto isLast = [this](const State& reserve, const State&) { return !isFighting(reserve.fighter->team); };
        for (State& fallen : states_) replace(fallen, isBehind, round);
        for (State& fallen : states_) replace(fallen, isLast, round);
    }

    template <class Condition>
    void replace(State& fallen, Condition comes, Round& round) {
        if (!fallen.isOnField || fallen.hp > 0) return;
        const auto reserve = std::ranges::find_if(states_, [&](const State& each) {
            return !each.isOnField && each.hp > 0 && each.fighter->team == fallen.fighter->team && comes(each, fallen);
        });
        if (reserve == states_.end()) return;
        fallen.isOnField = false;
        reserve->isOnField = true;
        round.replacements.emplace_back(reserve->number(), fallen.number());
    }

    Turn takeTurn(State& self) {
        Turn turn{.fighter = self.number()};
        for (const Buff buff : {Frozen, Bound}) {
            if (self.buffs.erase(buff) > 0) turn.lostBuffs.push_back(buff);
        }
        if (!turn.lostBuffs.empty()) return turn;

        turn.attacks.push_back(act(self));
        constexpr int kQuick = 140;
        const int enemies = 3 - self.fighter->team;
        if (turn.attacks.front().skill == 0 && self.fighter->card.agile > kQuick && self.isAlive() && chance(20) &&
            isFighting(enemies)) {
            turn.attacks.push_back(strike(self));
        }
        if (self.buffs.erase(Dazzled) > 0) turn.lostBuffs.push_back(Dazzled);
        // Buffs cost hit points at the end of a round. But if they will kill the fighter, he dies in his turn.
        if (self.isAlive() && self.hp + changeByBuffs(self) <= 0) {
            sufferBuffs(self, turn);
            turn.diesAtOnce = true;
        }
        return turn;
    }

    static int changeByBuffs(const State& self) {
        const int share = self.fighter->card.hpMax / 12;
        return (self.has(Regrowing) ? share : 0) - (self.has(Burning) ? share : 0);
    }

    void sufferBuffs(State& self, Turn& turn) {
        turn.hp = changeHp(self, changeByBuffs(self));
        turn.hpLeft = self.hp;
    }

    static void wearOff(State& self, Round& round) {
        for (auto buff = self.buffs.begin(); buff != self.buffs.end();) {
            if (buff->second >= kAlways || --buff->second > 0) {
                ++buff;
            } else {
                round.wornOff.emplace_back(self.number(), buff->first);
                buff = self.buffs.erase(buff);
            }
        }
    }

    // --- Attacks.

    Attack act(State& self) {
        const int function = functionOf(self);
        const bool canUseSkill = function != 0 && function != Helps && !self.has(Silent);
        if (!canUseSkill || !chance(self.fighter->card.skill->probability)) return strike(self);
        if (function != Heals) return useSkill(self, sideOf(3 - self.fighter->team));
        const States own = sideOf(self.fighter->team);
        return std::ranges::any_of(own, &State::isHurt) ? useSkill(self, own) : strike(self);
    }

    /// A plain blow at the nearest enemy.
    Attack strike(State& self) {
        States enemies = sideOf(3 - self.fighter->team);
        State& target = **std::ranges::min_element(enemies, {}, [&](const State* each) {
            return std::pair(each->fighter->row, std::abs(each->fighter->column - self.fighter->column));
        });
        Attack attack{.attacker = self.number()};
        State* guard = findGuard(target);
        Hit hit = harm(self, guard ? *guard : target, 1);
        hit.target = target.number();
        if (guard) hit.guard = Guard{guard->number(), guard->fighter->card.skill->id};
        if (!guard && target.isAlive()) hit.strikeBack = strikeBack(target, self);
        attack.hits.push_back(std::move(hit));
        return attack;
    }

    Attack useSkill(State& self, States targets) {
        const int skill = self.fighter->card.skill->id, function = functionOf(self);
        const bool hitsAll = world_.tables.row("SkillInfo", skill)["RangeType"].asBool();
        if (!hitsAll) targets = {*std::ranges::min_element(targets, {}, &State::hp)};

        Attack attack{.attacker = self.number(), .skill = skill};
        for (State* each : targets) {
            Hit hit{.target = each->number(), .hpLeft = each->hp};
            if (function == Harms) hit = harm(self, *each, hitsAll ? 0.7 : 1.4);
            if (function == Heals) {
                hit.hp = changeHp(*each, each->fighter->card.hpMax / 4);
                hit.hpLeft = each->hp;
            }
            if (function == Hinders) hit.misses = chance(25);
            const bool takesBuff = function != Harms || chance(35);
            if (!hit.misses && each->isAlive() && takesBuff) hit.buffs = giveBuff(*each, buffOf(self), 2);
            attack.hits.push_back(std::move(hit));
        }
        return attack;
    }

    Hit harm(State& self, State& target, double power) {
        Hit hit{.target = target.number(), .hpLeft = target.hp};
        hit.misses = self.has(Dazzled) || chance(6);
        if (hit.misses) return hit;
        hit.isCritical = chance(12);
        hit.hp = changeHp(target, -strengthOf(self, target, hit.isCritical ? power * 1.6 : power));
        hit.hpLeft = target.hp;
        return hit;
    }

    int strengthOf(const State& self, const State& target, double power) {
        const Card &own = self.fighter->card, &other = target.fighter->card;
        const double attack = std::max(own.attack, own.intelligence);
        double strength = power * 4 * attack * attack / (attack + other.defense);
        strength *= (self.has(Enraged) ? 1.2 : 1) * (self.has(Weak) ? 0.7 : 1);
        strength *= (target.has(Guarded) ? 0.7 : 1) * (target.has(Broken) ? 1.3 : 1);
        for (const Bonus& each : script_.bonuses) {
            const bool counts = each.fighter > 0 ? each.fighter == self.number() : each.team == self.fighter->team;
            if (counts) strength *= each.percent / 100.0;
        }
        return std::max(static_cast<int>(strength * (90 + static_cast<int>(world_.dice() % 21)) / 100), 1);
    }

    /// A fighter whose skill helps others may take a blow in the target's place.
    State* findGuard(const State& target) {
        if (!chance(35)) return nullptr;
        for (State* each : sideOf(target.fighter->team)) {
            if (each != &target && functionOf(*each) == Helps) return each;
        }
        return nullptr;
    }

    /// How the target answers a blow: a fighter with a hindering skill may use it, a strong one may strike back.
    std::optional<StrikeBack> strikeBack(State& self, State& attacker) {
        constexpr int kStrength = 2;
        const Card& card = self.fighter->card;
        if (functionOf(self) == Hinders && !self.has(Silent) && chance(15)) {
            return StrikeBack{self.number(), card.skill->id, giveBuff(attacker, buffOf(self), 2)};
        }
        if (world_.tables.number("CardPropInfo", card.id, "CardType") != kStrength || !chance(25)) return {};
        const int hp = changeHp(attacker, -strengthOf(self, attacker, 0.6));
        return StrikeBack{.fighter = self.number(), .hp = hp, .hpLeft = attacker.hp};
    }

    // --- Helpers for the steps above.

    bool chance(int percent) { return static_cast<int>(world_.dice() % 100) < percent; }
    int expGain() { return 20 + static_cast<int>(world_.dice() % 20) * 5; }

    States sideOf(int team) {
        States side;
        for (State& each : states_) {
            if (each.fighter->team == team && each.isAlive()) side.push_back(&each);
        }
        return side;
    }
    bool isFighting(int team) { return !sideOf(team).empty(); }
    /// Whether a side has anybody alive, on the field or in reserve.
    bool hasAnybodyLeft(int team) const {
        return std::ranges::any_of(states_,
                                   [&](const State& each) { return each.fighter->team == team && each.hp > 0; });
    }

    /// 0 for a fighter without a skill.
    int functionOf(const State& self) {
        const auto& skill = self.fighter->card.skill;
        return skill ? world_.tables.number("SkillInfo", skill->id, "StuntFunction") : 0;
    }
    static int buffOf(const State& self) {
        const auto buff = kSkillBuffs.find(self.fighter->card.skill->id);
        return buff == kSkillBuffs.end() ? 0 : buff->second;
    }

    /// Gives a fighter a buff. If he has it already, it only lasts longer, and nothing is returned.
    static std::vector<int> giveBuff(State& target, int buff, int rounds) {
        if (buff == 0) return {};
        const bool isNew = target.buffs.emplace(buff, rounds).second;
        target.buffs[buff] = std::max(target.buffs[buff], rounds);
        return isNew ? std::vector<int>{buff} : std::vector<int>();
    }

    /// Changes a fighter's hit points, and returns the change. For a fatal blow, returns the full strength of the blow,
    /// which may be more than the fighter had left.
    static int changeHp(State& target, int hp) {
        const int before = target.hp;
        target.hp = std::clamp(before + hp, 0, target.fighter->card.hpMax);
        return target.hp > 0 ? target.hp - before : hp;
    }

    World& world_;
    std::vector<State> states_;  // fighter number n has the index n - 1
    Script script_;
};

}  // namespace

const Script& fight(World& world, Battle& battle) {
    if (!battle.script) battle.script = Umpire(world, battle).judge();
    return *battle.script;
}

}  // namespace practice
