/*
 * Fills the page with bars that foresee the result of the work: two when eating or learning a
 * skill, six when evolving, none in other modes. Each bar's text follows a function that reads
 * `choice` again, so it changes with the choice and stands still while `isAgreed` returns true.
 * The gains themselves come from the forge's rules and the card; here they are only turned into
 * text.
 */
#include "Views/forge/ForgeGain.h"

#include "Component/Follow.h"
#include "UserData/RZCardUserData.h"
#include "UserData/RZSkillUserData.h"
#include "Utils/Text.h"
#include "Views/forge/ForgeRules.h"

void addGain(const Layout& page, float left, const ForgeChoice& choice, const std::function<bool()>& isAgreed) {
    const CardMakeTypeEnum mode = choice.getMode();
    int bars = 0;
    const auto addBar = [&](const char* icon, auto read) {
        // The bars stand one below the other, without a gap.
        const float above = static_cast<float>(bars++);
        // Each bar's anchor lies one bar height above the last one's, at 0.5, 1.5 and so on, which
        // shifts the bar down by its own height.
        const Layout bar(page.picture("addbar_bg.png", {left, 0.87f}, {0, 0.5f + above}));
        bar.picture(icon, {0.15f, 0.5f});
        follow(bar.text("", {0.9f, 0.5f}, {.size = 25, .anchor = {1, 0.5f}}), heldWhile(isAgreed, read));
    };
    // Leaves the addition undone: level 10 with a gain of 2 reads 10+2.
    const auto sum = [](int now, int gain) { return intToString(now) + "+" + intToString(gain); };

    if (mode == kCardMakeEat || mode == kCardMakeSkill) {
        const bool learnsSkill = mode == kCardMakeSkill;
        const auto exp = [&choice, learnsSkill] {
            const RZCardUserData* main = choice.getMain();
            if (learnsSkill) return getSkillExp(main, choice.getOthersView());
            return main ? getEatenExp(*main, choice.getOthersView()) : 0;
        };
        addBar("level_addbar.png", [&choice, exp, sum, learnsSkill] {
            const RZCardUserData* main = choice.getMain();
            if (!main) return sum(0, 0);
            return learnsSkill ? sum(main->skill ? main->skill->level : 0, main->getSkillLevelWithExp(exp()))
                               : sum(main->level, main->getLevelWithExp(exp()));
        });
        addBar("exp_addbar.png", [exp] { return "+" + intToString(exp()); });
    }
    if (mode != kCardMakeEvolve) return;
    struct Value {
        const char* icon;
        int RZCardUserData::*now;
    };
    static constexpr Value kValues[] = {
        {"life_addbar.png", &RZCardUserData::HP},         {"power_addbar.png", &RZCardUserData::attack},
        {"defense_addbar.png", &RZCardUserData::defense}, {"intenligence_addbar.png", &RZCardUserData::intelligence},
        {"agile_addbar.png", &RZCardUserData::agile},     {"combatpower_addbar.png", &RZCardUserData::combatPower}};
    for (std::size_t i = 0; i < std::size(kValues); ++i) {
        addBar(kValues[i].icon, [&choice, i, sum] {
            const RZCardUserData* main = choice.getMain();
            const CardsView materials = choice.getOthersView();
            // With no material chosen, the rules get null. The gains are read in the order of
            // `kValues`, so both must change together: index 0 is `HP`.
            const auto gain = getEvolveGain(main, materials.empty() ? nullptr : materials.back());
            return sum(main ? main->*kValues[i].now : 0, gain[i]);
        });
    }
}
