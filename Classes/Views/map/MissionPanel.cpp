#include "Views/map/MissionPanel.h"

#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Data/Tips.h"
#include "UserData/Missions.h"
#include "UserData/RZWareUserData.h"
#include "Utils/Scales.h"
#include "Utils/Text.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/SpriteFrameCache.h"

using engine::HorizontalAlignment;

namespace {

enum Words { MissionName = 502030, MissionGoal = 502031 };

constexpr engine::Color kPale{240, 220, 200};
constexpr float kMargin = 0.07f;

}  // namespace

MissionPanel* MissionPanel::create() {
    if (!RZ::missions().mainMission) return nullptr;
    auto* panel = engine::createObject<MissionPanel>();
    panel->initWithSpriteFrame(engine::SpriteFrameCache::shared().spriteFrameByName("activity_bg.png"));
    panel->setPreferredSize(engine::Size{184, 330} * getResourceScale());
    panel->refreshMissionPanel();
    return panel;
}

void MissionPanel::refreshMissionPanel() {
    const engine::Ref<RZMissionUserData> mission = RZ::missions().mainMission;
    if (!mission) return;
    removeAllChildren();
    addTexts(*mission->getCfgdata());
    addReward(*mission);

    constexpr int kFirst = 60010001;
    if (mission->isNew && (!mission->getUIArrowFuncIDs().empty() || mission->resIDC == kFirst)) addLight();
    if (mission->isHaveNew) Layout(this).picture("pop_newtask.png", {1.04f, 1.01f}, {1, 0.6f});
}

void MissionPanel::addTexts(const RZMissionInfoData& mission) {
    const Layout panel(this);
    constexpr float kWidth = 1 - 2 * kMargin;
    const auto text = [&](const std::string& words, float height, int size, engine::Color color,
                          engine::Size box = {}) {
        panel.text(words, {kMargin, height},
                   {.font = kTitleFont,
                    .size = size,
                    .color = color,
                    .box = box,
                    .width = box.width > 0 ? 0 : kWidth,
                    .horizontal = HorizontalAlignment::Left,
                    .anchor = {0, 1}});
    };
    text(mission.getChapterNum() + "  " + mission.getQuestChapter(), 0.96f, 18, engine::kWhite);
    panel.picture("activity_line.png", {0.5f, 0.87f});
    text(getLanguageText(MissionName), 0.85f, 16, kPale);
    text(mission.getQuestTitle(), 0.785f, 24, engine::kWhite);
    panel.picture("activity_line.png", {0.5f, 0.69f});
    text(getLanguageText(MissionGoal), 0.67f, 16, kPale);
    text(mission.getTagetDesc(), 0.605f, 17, engine::kWhite, {kWidth, 0.33f});
}

void MissionPanel::addReward(const RZMissionUserData& mission) {
    const std::vector<int> icon = splitToNumbers(mission.getCfgdata()->getItemIcon(), ',');
    if (icon.size() < 2) return;
    const auto reward = RZWareUserData::create(icon[0]);
    reward->initWithIDC(icon[1]);
    const Layout panel(this);
    panel.add(createItemCellByType(*reward, {.scale = 0.55f}), {0.36f, 0.13f});
    panel.text("x" + std::to_string(icon.size() > 2 ? icon[2] : 1), {0.68f, 0.13f},
               {.font = kBoldFont, .size = 22, .color = kPale});
}

void MissionPanel::addLight() {
    auto* light = Layout(this).plate("activity_bg_light1.png", {1, 1}, {0.5f, 0.5f});
    light->runAction(engine::RepeatForever::create(
        engine::Sequence::create(engine::FadeTo::create(0.8f, 0), engine::FadeTo::create(1, 255))));
}
