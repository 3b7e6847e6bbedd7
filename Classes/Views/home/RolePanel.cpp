#include "Views/home/RolePanel.h"

#include "Component/Buttons.h"
#include "Component/Follow.h"
#include "Component/Layout.h"
#include "Component/RZPropNumber.h"
#include "Data/Tips.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Scales.h"
#include "Utils/Text.h"
#include "Views/shop/VipBadge.h"

#include <algorithm>

using engine::Sprite;

namespace {

constexpr int kPlayer = 501001, kBackIn = 501003;

/// A value with a maximum, such as stamina.
struct Supply {
    const char* icon;
    const char* bar;
    int RZRoleUserData::*value;
    int RZRoleUserData::*max;
    SecondsLeft RZRoleUserData::*secondsToNext = nullptr;  ///< until the value grows by one; null if it doesn't refill
};
constexpr Supply kSupplies[] = {
    {"ico_xp.png", "propinfo_bbar.png", &RZRoleUserData::exp, &RZRoleUserData::expMax},
    {"ioc_tili.png", "propinfo_ybar.png", &RZRoleUserData::act, &RZRoleUserData::actMax, &RZRoleUserData::actTime},
    {"ico_jingli.png", "propinfo_rbar.png", &RZRoleUserData::energy, &RZRoleUserData::energyMax,
     &RZRoleUserData::energyTime},
};

std::string describe(const Supply& supply, int value, int max) {
    // For experience, shows what is missing to the next level.
    if (!supply.secondsToNext) return std::to_string(std::max(max - value, 0));
    return std::to_string(value) + " / " + std::to_string(max);
}

Sprite* createSupplyPanel(const Supply& supply) {
    Sprite* panel = Sprite::createWithSpriteFrameName("prop_panel.png");
    const Layout layout(panel);
    const float margin = 0.1f / layout.fromWidth(1);  // a tenth of the height
    const auto* icon = layout.picture(supply.icon, {margin, 0.5f}, {0, 0.5f});
    auto* bar = RZPropNumber::create("propinfo_bg.png", supply.bar, "", kPropNumberBar, 0);
    layout.add(bar, {layout.on(icon, {1, 0}).x + margin, 0.5f}, {0, 0.5f});
    bar->setLabelType(kPropNumberNoLabel);

    // The text lines may overlap the bar a little: there isn't quite enough height.
    const Layout::TextLook look{.size = 18, .anchor = {1, 0.5f}};
    const float overlap = 0.2f * static_cast<float>(scaledFontSize(look.size)) / panel->getContentSize().height;
    auto* amount = layout.text("", {0.9f, layout.on(bar, {0, 1.5f}).y - overlap}, look);
    const auto read = [supply] { return std::pair(RZ::player().*supply.value, RZ::player().*supply.max); };
    follow(bar, read, [amount, supply](RZPropNumber* shown, const auto& now) {
        shown->setValue(now.first, now.second);
        amount->setString(describe(supply, now.first, now.second));
    });
    if (!supply.secondsToNext) return panel;
    follow(
        layout.text("", {0.9f, layout.on(bar, {0, -0.5f}).y + overlap}, look),
        [supply] { return int{RZ::player().*supply.secondsToNext}; },
        [](engine::Label* label, int seconds) {
            label->setString(seconds ? formatDurationShort(getLanguageText(kBackIn), seconds) : "");
        });
    return panel;
}

}  // namespace

engine::Node* createRolePanel(const PressAction& namePressed, const PressAction& vipPressed) {
    Sprite* panel = Sprite::createWithSpriteFrameName("content_panel.png");
    const Layout layout(panel);
    constexpr float kLine = 0.07f;                   // as a fraction of the panel's height
    const float line = kLine / layout.fromWidth(1);  // the same length as a fraction of its width
    const float indent = scaledSize8() / panel->getContentSize().width;
    const Layout::TextLook look{.font = kTitleFont, .size = 25, .color = engine::kWhite, .anchor = {0, 0.5f}};
    layout.text(getLanguageText(kPlayer), {line / 2 + indent, 1 - 0.6f * kLine}, look);

    auto* name = createStrokeButton({.frame = "name_panel.png", .fontSize = 30}, namePressed);
    layout.add(name, {0.5f, 1 - kLine}, {0.5f, 1});
    follow(
        name, [] { return RZ::player().name; },
        [](RZControlButton* button, const std::string& text) { button->setTitle(text); });

    auto* level = layout.text(getLanguageText(Tip::Level), {line, layout.under(name).y - 0.4f * kLine},
                              {.font = kTitleFont, .size = 25, .color = engine::kWhite, .anchor = {0, 1}});
    engine::Point top{0.5f, layout.under(level).y};
    follow(
        level, [] { return RZ::player().level; },
        [](engine::Label* label, int now) { label->setString(fillFormat(getLanguageText(Tip::Level), now)); });
    // The VIP badge stands beside the level. Beside the name, it would cover the end of a long name.
    auto* vip = createStrokeButton({.frame = vipFrame(1)}, vipPressed);
    vip->setZoomOnTouchDown(true);
    followOwnVip(layout.add(vip, layout.on(name, {0.8f, -0.48f})));

    for (const Supply& supply : kSupplies) {
        top = layout.under(layout.add(createSupplyPanel(supply), top, {0.5f, 1}));
    }
    return panel;
}
