/*
 * Lays out the whole panel for one rival in a single call and keeps no reference to the rival's
 * data in a field. Positions are fractions of the panel, and many are taken from elements placed
 * earlier: the name sets the height of the row below it, the border sets where the combat power
 * begins, and the power sets where the level begins. The order of these steps therefore matters.
 */
#include "Component/cards/RZRivalSprite.h"

#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Tips.h"
#include "Utils/Scales.h"
#include "Utils/Text.h"

using engine::Sprite;

namespace {
constexpr engine::Color kRed{255, 0, 0};
constexpr float kMargin = 0.02f, kLowerRow = 0.26f;
constexpr int kCombatPower = 501011;
}  // namespace

RZRivalSprite* RZRivalSprite::create(const RZRivalUserData& rival, int rivalCount) {
    auto* made = engine::createObject<RZRivalSprite>();
    const auto [width, height] = getCurrentResource().contentSize;
    made->setContentSize({width * 0.85f, height * 0.35f});
    const Layout panel(made);
    // The cards share 0.9 of the width. With five cards a slot is 0.18 wide, so the centres lie at
    // 0.11, 0.29 and so on. Without cards the loop doesn't run and the quotient is never used.
    const float slot = 0.9f / static_cast<float>(rival.cardUserDatas.size());
    float x = kMargin + slot / 2;
    for (const auto& card : rival.cardUserDatas) {
        panel.add(RZTeamCardSprite::create(card.get(), 0.28f), {x, 0.9f}, {0.5f, 1});
        x += slot;
    }
    if (rivalCount > 1) {
        // Added after the cards, so that the hint is drawn in front of them.
        panel.add(RZLabelTTF::createWithStrokeSize("滑动可以选择其他对手", kTextFont, scaledFontSize(25),
                                                   engine::kWhite, engine::kBlack, 1),
                  {0.5f, 0.93f});
    }

    Sprite* border = panel.picture("ico_sborder.png", {kMargin, kLowerRow}, {0, 0.5f});
    // Keeps the frame in front of the head, which is added after it.
    border->setZOrder(1);
    if (rival.cardData) {
        panel.add(Sprite::create(rival.cardData->getHeadIco()), panel.on(border, {0.5f, 0.5f}))->setScale(0.95f);
    }

    const auto* name = panel.text(rival.name, {0.28f, 0.35f}, {.size = 36, .width = 0.5f, .anchor = {0, 0.5f}});
    // One height of the name below its lower edge, so this row follows the size of the name.
    const float below = panel.on(name, {0, -1}).y;
    auto* power = panel.text(fillFormat(getLanguageText(kCombatPower), rival.combatPower),
                             {panel.on(border, {1, 0}).x, below}, {.color = kRed, .anchor = {0, 0.5f}});
    // A long number for the combat power would otherwise lie behind the plate with the level.
    power->setZOrder(1);
    const Sprite* plate = panel.picture("rivallevel_bg.png", {0.6f, below});
    // Horizontal positions are fractions of the panel's width, so dividing by it makes the gap as
    // wide as the text is high.
    const float gap = power->getContentSize().height / made->getContentSize().width;
    const engine::Point start = panel.on(power, {1, 0.5f}) + engine::Point{gap, 0};
    // The level may reach up to 95% of the plate's width. A longer combat power moves `start` to
    // the right and leaves it less room.
    panel.text(fillFormat(getLanguageText(Tip::Level), rival.level), start,
               {.color = engine::kWhite, .width = panel.on(plate, {0.95f, 0}).x - start.x, .anchor = {0, 0.5f}});
    // Rank 3 shows "rank03.png"; a rank of 0 or below shows no picture.
    if (rival.rank > 0) panel.picture(formatString("rank%02d.png", rival.rank), {0.96f, kLowerRow}, {1, 0});
    return made;
}
