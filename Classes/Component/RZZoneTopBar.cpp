#include "Component/RZZoneTopBar.h"

#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/RZPropNumber.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Resources.h"

using engine::BitmapLabel;
using engine::Sprite;

namespace {

constexpr float kMargin = 0.03f, kUpperRow = 0.8f, kLowerRow = 0.37f;

/// An icon that laps over the left end of its bar. The left, the middle or the right of both stands at the same part of
/// the panel.
RZPropNumber* addBar(const Layout& panel, const char* icon, const char* filling, float side,
                     RZPropNumberLabelType label) {
    constexpr float kBeside = 0.84f;
    auto* bar = RZPropNumber::create("propinfo_bg.png", filling, "", kPropNumberBar, 0);
    bar->setLabelType(label);
    bar->scaleLabel(0.75f);
    bar->setScaleX(0.8f);
    Sprite* picture = Sprite::createWithSpriteFrameName(icon);
    const float shift = kBeside * panel.widthOf(picture) * (1 - side);
    panel.add(bar, {kMargin + side * (1 - 2 * kMargin) + shift, kUpperRow}, {side, 0.5f});
    panel.add(picture, panel.on(bar, {0, 0.5f}), {kBeside, 0.5f});
    return bar;
}

BitmapLabel* number() {
    return BitmapLabel::create("", getMainNum24FontPath());
}

/// An icon, and a number that ends so far behind it.
BitmapLabel* addNumber(const Layout& panel, const char* icon, float x, float width) {
    const Sprite* picture = panel.picture(icon, {x, kLowerRow}, {0, 0.5f});
    return panel.add(number(), {x + panel.widthOf(picture) + width, kLowerRow}, {1, 0.5f});
}

}  // namespace

RZZoneTopBar* RZZoneTopBar::create() {
    auto* made = engine::createObject<RZZoneTopBar>();
    made->initWithSpriteFrameName("topbar_bg.png");
    const Layout panel(made);

    const auto followValue = [](RZPropNumber* bar, int RZRoleUserData::*value, int RZRoleUserData::*most) {
        follow(
            bar, [=] { return std::pair(RZ::player().*value, RZ::player().*most); },
            [](RZPropNumber* shown, const auto& now) { shown->setValue(now.first, now.second); });
    };
    followValue(addBar(panel, "fico_tili.png", "propinfo_ybar.png", 0, kPropNumberValueOfMax), &RZRoleUserData::act,
                &RZRoleUserData::actMax);
    followValue(addBar(panel, "fico_jinli.png", "propinfo_rbar.png", 0.5f, kPropNumberValueOfMax),
                &RZRoleUserData::energy, &RZRoleUserData::energyMax);
    followValue(addBar(panel, "propico_xp.png", "propinfo_bbar.png", 1, kPropNumberMissing), &RZRoleUserData::exp,
                &RZRoleUserData::expMax);

    panel.picture("topbar_lv.png", {0.5f, kLowerRow});
    follow(panel.add(number(), {0.5f, kLowerRow}), [] { return RZ::player().level; });
    follow(addNumber(panel, "fico_g.png", kMargin, 0.28f), [] { return RZ::player().coin; });
    follow(addNumber(panel, "fico_bag2.png", 0.59f, 0.1f), [] { return RZ::player().bag1; });
    follow(addNumber(panel, "fico_bag1.png", 0.78f, 0.1f), [] { return RZ::player().bag2; });
    return made;
}
