/*
 * Builds a bar at the top of the screen with the player's values, and keeps each one up to date
 * through `follow`. The upper row has three bars with a value and a maximum; the lower row has
 * plain numbers beside icons, and the level is in the middle. Positions and widths are fractions
 * of the panel's size, so they can be added to each other. The order of the calls matters where
 * pictures overlap.
 */
#include "Component/RZZoneTopBar.h"

#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/RZPropNumber.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Resources.h"

#include <algorithm>
#include <string>

using engine::BitmapLabel;

namespace {

constexpr float kMargin = 0.03f, kUpperRow = 0.8f, kLowerRow = 0.37f, kBarScale = 0.9f;

// `side` is the horizontal anchor: 0 puts the bar's left end at `x`, 0.5 its middle and 1 its
// right end. The maximum starts at 0, so the bar is empty until `followValue` supplies both
// numbers.
RZPropNumber* addBar(const Layout& panel, const char* filling, float x, float side, RZPropNumberLabelType label) {
    auto* bar = RZPropNumber::create("propinfo_bg.png", filling, "", kPropNumberBar, 0);
    bar->setLabelType(label);
    bar->scaleLabel(0.75f);
    bar->setScaleX(kBarScale);
    return panel.add(bar, {x, kUpperRow}, {side, 0.5f});
}

BitmapLabel* number() {
    return BitmapLabel::create("", getMainNum24FontPath());
}

/// Adds an icon at `x`, and on its right one of the player's values, right-aligned in a space of `width`.
void addValue(const Layout& panel, const char* icon, float x, float width, int RZRoleUserData::*value) {
    const engine::Sprite* picture = panel.picture(icon, {x, kLowerRow}, {0, 0.5f});
    // The label's right end is fixed, so a longer number grows to the left, towards the icon. The
    // callback outlives this function and therefore holds its own copy of `panel`.
    follow(
        panel.add(number(), {x + panel.widthOf(picture) + width, kLowerRow}, {1, 0.5f}),
        [value] { return RZ::player().*value; },
        [panel, width](BitmapLabel* shown, int now) {
            shown->setString(std::to_string(now));
            // Back to full size before measuring, so that an earlier shrinking doesn't affect the
            // result. With a `width` of 0.1, a text of 0.125 is scaled to 0.8, while a shorter
            // text than 0.1 stays at 1.
            shown->setScale(1);
            shown->setScale(std::min(1.0f, width / panel.widthOf(shown)));
        });
}

}  // namespace

RZZoneTopBar* RZZoneTopBar::create() {
    auto* made = engine::createObject<RZZoneTopBar>();
    made->initWithSpriteFrameName("topbar_bg.png");
    const Layout panel(made);

    // Follows the value and its maximum as a pair, so a change of either one updates the bar.
    const auto followValue = [](RZPropNumber* bar, int RZRoleUserData::*value, int RZRoleUserData::*most) {
        follow(
            bar, [=] { return std::pair(RZ::player().*value, RZ::player().*most); },
            [](RZPropNumber* shown, const auto& now) { shown->setValue(now.first, now.second); });
    };
    // The icons overlap the left ends of their bars. The middle icon is drawn behind its bar.
    const float icon = panel.sizeOf("fico_tili.png").width, bar = panel.sizeOf("propinfo_bg.png").width * kBarScale;
    const RZPropNumberLabelType ofMax = kPropNumberValueOfMax;
    // The bar starts at 84% of the icon's width, so the icon, added afterwards, covers its first
    // 16%.
    followValue(addBar(panel, "propinfo_ybar.png", kMargin + icon * 0.84f, 0, ofMax), &RZRoleUserData::act,
                &RZRoleUserData::actMax);
    panel.picture("fico_tili.png", {kMargin, kUpperRow}, {0, 0.5f});
    panel.picture("fico_jinli.png", {0.5f - bar / 2, kUpperRow});
    followValue(addBar(panel, "propinfo_rbar.png", 0.5f + icon * 0.28f, 0.5f, ofMax), &RZRoleUserData::energy,
                &RZRoleUserData::energyMax);
    followValue(addBar(panel, "propinfo_bbar.png", 1 - kMargin, 1, kPropNumberMissing), &RZRoleUserData::exp,
                &RZRoleUserData::expMax);
    // This bar is placed by its right end, so its left end is found by subtracting the bar's
    // width. The icon reaches over it by 16% of the width of `fico_tili.png`.
    panel.picture("propico_xp.png", {1 - kMargin - bar + icon * 0.16f, kUpperRow}, {1, 0.5f});

    panel.picture("topbar_lv.png", {0.5f, 0.5f});
    follow(panel.add(number(), {0.5f, 0.25f}), [] { return RZ::player().level; });
    addValue(panel, "fico_g.png", kMargin, 0.28f, &RZRoleUserData::coin);
    addValue(panel, "fico_bag2.png", 0.59f, 0.1f, &RZRoleUserData::bag1);
    addValue(panel, "fico_bag1.png", 0.78f, 0.1f, &RZRoleUserData::bag2);
    return made;
}
