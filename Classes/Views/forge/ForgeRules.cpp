/*
 * Calculates prices and gains from the cards' values and the factors in the formula table, without
 * keeping any state. The sums grow card by card and are cut to whole numbers at each card, so
 * regrouping an expression or changing its number type can change the result. The price for eating
 * builds on the experience gained, and the gain from evolving on the next card of the line and its
 * base values.
 */
#include "Views/forge/ForgeRules.h"

#include "Data/Formulas.h"
#include "Data/RZDataCache.h"
#include "Utils/Numbers.h"

#include <algorithm>
#include <cmath>
#include <string>

namespace {

enum Formula { kCombatPower = 2, kEat = 11, kSell = 12, kEatCost = 13, kReincarnate = 14, kEvolve = 16, kSkill = 17 };

int rounded(float value) {
    // Adds the half in double precision, since a large float can't hold it: 8388609 + 0.5 would
    // become 8388610 in single precision before the fraction is dropped.
    return boundedNumber(static_cast<double>(value) + 0.5);
}

/// A master gives more experience if it is the first card of the pupil's evolution line.
int skillExpFrom(const RZCardUserData* pupil, const RZCardUserData& master) {
    constexpr int kOwnKind = 5;
    const int exp = master.getCfgdata()->getEatExp();
    // A master worth 20 gives 100 to a pupil whose `getFeed` is the master's row id, and 20 to
    // others or while there is no pupil.
    return pupil && pupil->getFeed() == master.getResIDC() ? exp * kOwnKind : exp;
}

}  // namespace

int getSkillExp(const RZCardUserData* pupil, const CardsView& masters) {
    int exp = 0;
    for (const auto* master : masters) exp += skillExpFrom(pupil, *master);
    return exp;
}

int getSkillPrice(const RZCardUserData& pupil, const CardsView& masters) {
    const float a = getFormulaParamFactor(kSkill, "a");
    int total = 0;
    for (const auto* master : masters) {
        const float price = static_cast<float>(master->getCfgdata()->getQuality()) * a *
                            static_cast<float>(skillExpFrom(&pupil, *master));
        // Rounds at each master, not at the end. Two masters at 37.5 cost 38 each, 76 together,
        // though the exact sum is 75.
        total = boundedNumber(static_cast<double>(total) + (static_cast<double>(price) + 0.5));
    }
    return total;
}

int getEatenExp(const RZCardUserData& eater, const CardsView& eaten) {
    const float a = getFormulaParamFactor(kEat, "a"), b = getFormulaParamFactor(kEat, "b");
    const auto nextExp = static_cast<float>(eater.getNextExpMax());
    // A level of 0 would make the division below fail.
    const auto level = static_cast<float>(std::max(eater.level, 1));
    int total = 0;
    for (const auto* card : eaten) {
        // For example, an eater of level 20 that needs 1000 eats a card of level 10 and quality 3.
        // With a = 20 and b = 10, that gives 1000 * 0.5 * 50 / 100 = 250.
        const float left = nextExp * (static_cast<float>(card->level) / level) *
                               (static_cast<float>(card->getCfgdata()->getQuality()) * b + a) / 100 +
                           0.5f;
        total = boundedNumber(static_cast<float>(total) + left);
    }
    return total;
}

int getEatPrice(const RZCardUserData& eater, const CardsView& eaten, int roleLevel) {
    const float a = getFormulaParamFactor(kEatCost, "a"), b = getFormulaParamFactor(kEatCost, "b");
    const int exp = getEatenExp(eater, eaten);
    // Counts the levels above the player's own. An eater of level 28 that gains 4 is 2 above a
    // player of level 30, so a price of 500 with b = 1.5 becomes 500 * 2.25 = 1125. At 0 the power
    // is 1 and the price stays.
    const int above = std::max(eater.level + eater.getLevelWithExp(exp) - roleLevel, 0);
    const int price = boundedNumber(static_cast<float>(exp) * a);
    return boundedNumber(static_cast<float>(price) * std::pow(b, static_cast<float>(above)));
}

int getEvolvePrice(const RZCardUserData& card) {
    const RZCardPropInfoData& row = *card.getCfgdata();
    return rounded(static_cast<float>(row.getQuality()) * getFormulaParamFactor(kEvolve, "a") *
                   static_cast<float>(row.getPrice()));
}

const RZCardPropInfoData* getNextRankCard(const RZCardPropInfoData& row) {
    // Rows without a line share such a value, and would otherwise be taken for one line.
    if (row.getFeed() < 1) return nullptr;
    const auto line = RZDataCache::sharedRZDataCache()->rowsWhere<&RZCardPropInfoData::getFeed>(row.getFeed());
    const auto next = std::ranges::find(line, row.getRank() + 1, &RZCardPropInfoData::getRank);
    return next == line.end() ? nullptr : *next;
}

std::array<int, 5> getBaseValues(const RZCardPropInfoData& row, int level) {
    if (level == 1) {
        return {row.getHP(), row.getAttack(), row.getDefense(), row.getIntelligence(), row.getAgile()};
    }
    const auto* growth = RZDataCache::sharedRZDataCache()->row<RZCardBaseParamData>(row.getGrowClassic());
    if (!growth) return {};
    const auto a = static_cast<float>(growth->getA() / 10000.0);
    const auto b = static_cast<float>(growth->getB()), c = static_cast<float>(growth->getC());
    // The jump counts only above its level: with a jump level of 20, it begins at 21.
    const bool jumps = growth->getJumpLevel() > 0 && level > growth->getJumpLevel();
    const auto jump = static_cast<float>(jumps ? growth->getJumpValue() : 0);
    const auto steps = static_cast<float>(level - 1);
    // At level 11 there are 10 steps. With a = 0.5, b = 3, c = 20 and no jump, the base is 50 + 30
    // + 20 = 100, and a factor of 15000 makes it 150.
    const int base = boundedNumber(steps * a * steps + steps * b + c + jump);
    const auto grown = [base](int factor) {
        // Multiplies in 64 bits, since a base of 300000 times 15000 no longer fits into an `int`.
        return boundedNumber(static_cast<float>(std::int64_t{base} * factor) / 10000);
    };
    return {grown(row.getHPX()), grown(row.getAtkX()), grown(row.getDefX()), grown(row.getIntX()),
            grown(row.getAgiX())};
}

std::array<int, 6> getEvolveGain(const RZCardUserData* card, const RZCardUserData* material) {
    std::array<int, 6> gain{};
    if (!material) return gain;
    const bool isFull = material->level >= material->levelMax && material->rank < material->rankMax;
    const float share = isFull ? 0.3f : 0.1f;
    const std::array values{material->HP,           material->attack, material->defense,
                            material->intelligence, material->agile,  material->combatPower};
    std::ranges::transform(values, gain.begin(),
                           [share](int value) { return boundedNumber(static_cast<float>(value) * share); });
    const RZCardPropInfoData* next = card ? getNextRankCard(*card->getCfgdata()) : nullptr;
    // Without a card that can evolve, the gain is just the material's share, with the combat power
    // taken from the material too.
    if (!next) return gain;

    const auto now = getBaseValues(*card->getCfgdata(), card->level), then = getBaseValues(*next, card->level);
    float power = 0;
    for (std::size_t i = 0; i < now.size(); ++i) {
        // Adds the step to the next card at the same level. Life that rises from 1000 to 1200,
        // with a share of 300 from the material, gains 500.
        gain[i] += then[i] - now[i];
        power += static_cast<float>(gain[i]) * getFormulaParamFactor(kCombatPower, std::to_string(i + 1) + "BF");
    }
    // Replaces the material's share of combat power with the power of the five gains above.
    gain.back() = rounded(power);
    return gain;
}

int getSellPrice(const CardsView& cards) {
    const float a = getFormulaParamFactor(kSell, "a"), b = getFormulaParamFactor(kSell, "b"),
                c = getFormulaParamFactor(kSell, "c"), d = getFormulaParamFactor(kSell, "d");
    int total = 0;
    for (const auto* card : cards) {
        const auto level = static_cast<float>(card->level);
        const int price = rounded(std::pow(level, 4.0f) * a + std::pow(level, 3.0f) * b + std::pow(level, 2.0f) * c +
                                  level * d + static_cast<float>(card->getCfgdata()->getPrice()));
        total = boundedNumber(std::int64_t{total} + price);
    }
    return total;
}

int getReincarnatePrice(const CardsView& cards) {
    int total = 0;
    for (const auto* card : cards) {
        // A quality of 1 or less costs nothing. For the others, the quality is the name of the
        // factor: "2" to "5".
        if (card->quality <= 1) continue;
        // The table ends at this quality. Better cards cost the same.
        const std::string quality = std::to_string(std::min(card->quality, 5));
        total = boundedNumber(static_cast<float>(total) + getFormulaParamFactor(kReincarnate, quality));
    }
    return total;
}
