#include "Component/RZZoneTopBar.h"

#include "Component/Layout.h"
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

BitmapLabel* addNumber(const Layout& panel, const char* icon, float x, float width) {
    const Sprite* picture = panel.picture(icon, {x, kLowerRow}, {0, 0.5f});
    return panel.add(BitmapLabel::create("", getMainNum24FontPath()), {x + panel.widthOf(picture) + width, kLowerRow},
                     {1, 0.5f});
}

}  // namespace

RZZoneTopBar* RZZoneTopBar::create(RZRoleUserData* role) {
    auto* made = engine::createObject<RZZoneTopBar>();
    made->initWithSpriteFrameName("topbar_bg.png");
    made->role_ = role;

    const Layout panel(made);
    made->act_ = addBar(panel, "fico_tili.png", "propinfo_ybar.png", 0, kPropNumberValueOfMax);
    made->energy_ = addBar(panel, "fico_jinli.png", "propinfo_rbar.png", 0.5f, kPropNumberValueOfMax);
    made->exp_ = addBar(panel, "propico_xp.png", "propinfo_bbar.png", 1, kPropNumberMissing);
    panel.picture("topbar_lv.png", {0.5f, kLowerRow});
    made->level_ = panel.add(BitmapLabel::create("", getMainNum24FontPath()), {0.5f, kLowerRow});
    made->coin_ = addNumber(panel, "fico_g.png", kMargin, 0.28f);
    made->bag1_ = addNumber(panel, "fico_bag2.png", 0.59f, 0.1f);
    made->bag2_ = addNumber(panel, "fico_bag1.png", 0.78f, 0.1f);
    made->refrushData();
    return made;
}

void RZZoneTopBar::refrushData() {
    act_->setValue(role_->act, role_->actMax);
    energy_->setValue(role_->energy, role_->energyMax);
    exp_->setValue(role_->exp, role_->expMax);
    level_->setString(std::to_string(role_->level));
    coin_->setString(std::to_string(role_->coin));
    bag1_->setString(std::to_string(role_->bag1));
    bag2_->setString(std::to_string(role_->bag2));
}
