/*
 * Builds a framed panel for the player's main mission: captions and texts from the top down, the
 * reward below them, and a pulsing light for some missions. `create` sizes the panel and then
 * calls `refreshMissionPanel`, which removes all children and builds them again from the current
 * mission data, so nothing on the panel is carried over. Texts are placed in fractions of the
 * panel's size, which is why the size has to be set before the first refresh. A panel without
 * children stands for "no mission".
 */
#include "Views/map/MissionPanel.h"

#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Data/Tips.h"
#include "UserData/Missions.h"
#include "UserData/RZWareUserData.h"
#include "Utils/Text.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/SpriteFrameCache.h"

namespace {

enum Words { MissionName = 502030, MissionGoal = 502031 };

constexpr engine::Color kPale{240, 220, 200};
constexpr int kFontSize = 25;

CellBorder borderOf(int rewardType) {
    return rewardType == 1 ? CellBorder::Fine : rewardType == 3 ? CellBorder::None : CellBorder::Plain;
}

}  // namespace

MissionPanel* MissionPanel::create() {
    if (!RZ::missions().mainMission) return nullptr;
    auto* panel = engine::createObject<MissionPanel>();
    panel->initWithSpriteFrame(engine::SpriteFrameCache::shared().spriteFrameByName("activity_bg.png"));
    const float width = engine::Sprite::createWithSpriteFrameName("activity_line.png")->getContentSize().width;
    panel->setPreferredSize({width, width * 2.87f});
    panel->refreshMissionPanel();
    return panel;
}

void MissionPanel::refreshMissionPanel() {
    const engine::Ref<RZMissionUserData> mission = RZ::missions().mainMission;
    removeAllChildren();
    // The children are gone by now, so a mission that has ended leaves an empty panel, and
    // `hasMission` turns false. `mainMission` alone isn't enough: the mission must also still be
    // found by its guid.
    if (!mission || !RZ::missions().getMissionByGuid(mission->guid)) return;
    const Layout panel(this);
    for (const float height : {0.83f, 0.68f}) panel.picture("activity_line.png", {0.5f, height});
    // The sign for a new mission hangs beside the second caption, since the marquee covers the panel's upper right
    // corner.
    if (mission->isHaveNew) panel.picture("pop_newtask.png", {0.98f, 0.815f}, {1, 1})->setScale(0.8f);
    constexpr int kFirst = 60010001;
    if (mission->isNew && (!mission->getUIArrowFuncIDs().empty() || mission->resIDC == kFirst)) addLight();
    addReward(*mission);
    addTexts(*mission->getCfgdata());
}

void MissionPanel::addTexts(const RZMissionInfoData& mission) {
    constexpr float kMargin = 0.07f, kGap = 0.02f;
    const Layout panel(this);
    float top = 0.96f;
    // Writes one text and moves `top` below it, so the order of the calls is the order on the
    // panel. `side` 0 starts at the left margin (0.07), 1 ends at the right one (0.93); the anchor
    // uses the same side, so that the text grows inwards. A text 30 high on a panel 600 high
    // lowers `top` by 1.1 * 30 / 600 = 0.055.
    const auto write = [&](const std::string& text, float side, engine::Color color, float lineHeight = 1.1f) {
        const auto* line = panel.text(
            text, {kMargin + side * (1 - 2 * kMargin), top},
            {.font = kTitleFont, .size = kFontSize, .color = color, .width = 1 - 2 * kMargin, .anchor = {side, 1}});
        top -= lineHeight * line->getContentSize().height / getContentSize().height;
    };
    write(mission.getChapterNum(), 0, engine::kWhite);
    write(mission.getQuestChapter(), 1, kPale);
    top -= kGap;
    write(getLanguageText(MissionName), 0, engine::kWhite);
    write(mission.getQuestTitle(), 1, kPale);
    top -= kGap;
    write(getLanguageText(MissionGoal), 0, engine::kWhite, 1.05f);
    // Unlike the texts above, the goal gets a box of fixed height, 4.6 times the scaled font size,
    // as a fraction of the panel.
    const float height = 4.6f * static_cast<float>(scaledFontSize(kFontSize)) / getContentSize().height;
    panel.text(mission.getTagetDesc(), {2 * kMargin, top},
               {.font = kTitleFont,
                .size = kFontSize,
                .color = kPale,
                .box = {0.8f, height},
                .horizontal = engine::HorizontalAlignment::Left,
                .anchor = {0, 1}});
}

void MissionPanel::addReward(const RZMissionUserData& mission) {
    // The list holds a type, an id and perhaps a count: "1,2001,5" shows x5, and "1,2001" shows
    // x1. With fewer than two numbers, the panel has no reward.
    const std::vector<int> icon = splitToNumbers(mission.getCfgdata()->getItemIcon(), ',');
    if (icon.size() < 2) return;
    const auto reward = RZWareUserData::create(icon[0]);
    reward->initWithIDC(icon[1]);
    const Layout panel(this);
    const auto* cell = panel.add(createItemCellByType(*reward, {.border = borderOf(icon[0]), .scale = 0.8f}),
                                 {0.5f, 0.32f}, {0.5f, 1});
    panel.text("x" + std::to_string(icon.size() > 2 ? icon[2] : 1), panel.on(cell, {0.5f, -0.1f}),
               {.font = kBoldFont, .size = kFontSize, .color = kPale});
}

void MissionPanel::addLight() {
    auto* light = Layout(this).plate("activity_bg_light1.png", {1, 1}, {0.5f, 0.5f});
    light->runAction(engine::RepeatForever::create(
        engine::Sequence::create(engine::FadeTo::create(0.8f, 0), engine::FadeTo::create(1, 255))));
}
