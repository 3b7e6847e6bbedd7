#include "Component/cards/RZCPropSprite.h"

#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZPropNumber.h"
#include "UserData/RZCardUserData.h"
#include "Utils/Resources.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/text/BitmapLabel.h"

#include <algorithm>
#include <map>
#include <string_view>

using engine::Node;
using engine::Point;

namespace {

/// The panel's rim, as a part of its height.
constexpr float kEdge = 0.04f;
/// Where a bar begins, and a value with its maximum.
constexpr float kWideLeft = 0.3f;
/// Between a value and its change.
constexpr float kGap = 0.03f;

engine::BitmapLabel* numberOf(const std::string& text) {
    return engine::BitmapLabel::create(text, getMainNum24FontPath());
}

std::string valueText(const RZCardPropertyRecord& record) {
    if (record.maxValue > 0) return std::to_string(record.value) + "/" + std::to_string(record.maxValue);
    if (record.kind == kCardPropertyCost && record.value == 0) return "";
    return std::to_string(record.value);
}

void fillRow(const Layout& row, const RZCardPropertyRecord& record, bool isUpdate) {
    const bool hasIcon = record.title.ends_with(".png");
    float left = record.maxValue > 0 ? kWideLeft : hasIcon ? 0.45f : 0.55f;
    if (hasIcon) {
        engine::Sprite* icon = row.picture(record.title, {0.1f, 0.5f});
        icon->setScale(0.9f);
        const Node* name = row.add(RZLabelTTF::createCaption(getAttributeName(record.title), 25),
                                   row.on(icon, {1.2f, 0.5f}), {0, 0.5f});
        left = std::max(left, row.on(name, {1.12f, 0}).x);
    } else {
        row.add(RZLabelTTF::createCaption(record.title, 25), {0.1f, 0.5f}, {0.3f, 0.5f});
    }
    if (record.kind == kCardPropertyExp) {
        auto* bar = RZPropNumber::create("xp_bg.png", "xp_bar.png", "", kPropNumberBar, record.maxValue);
        bar->setValue(record.value);
        row.add(bar, {kWideLeft, 0.5f}, {0, 0.5f});
        bar->setScale(std::min((1 - kWideLeft) / row.widthOf(bar), 1.0f));
        return;
    }
    auto* value = row.add(numberOf(valueText(record)), {left, 0.5f}, {0, 0.5f});
    if (record.delta == 0) return;
    const std::string amount = (record.delta > 0 ? "+" : "") + std::to_string(record.delta);
    auto* change = row.add(numberOf(isUpdate ? "(" + amount + ")" : amount), {1, 0.5f}, {1, 0.5f});
    change->setColor({0, 255, 0});
    const float fitting = (1 - left - kGap) / (row.widthOf(value) + row.widthOf(change));
    for (auto* number : {value, change}) number->setScale(std::min(fitting, 1.0f));
}

}  // namespace

std::string getAttributeName(const std::string& iconFrame) {
    static const std::map<std::string_view, const char*> kNames{
        {"propico_hp.png", "生命"}, {"propico_gj.png", "力量"}, {"propico_fy.png", "防御"}, {"propico_zl.png", "智力"},
        {"propico_mj.png", "敏捷"}, {"propico_cz.png", "战力"}, {"propico_jz.png", "价值"}};
    const auto found = kNames.find(iconFrame);
    return found == kNames.end() ? "" : found->second;
}

RZCPropSprite::Records RZCPropSprite::attributesOf(const RZCardUserData& card, bool showsIncrease) {
    const auto increase = [&](int added) { return showsIncrease ? added : 0; };
    return {{"propico_hp.png", card.HP, increase(card.addHP), kCardPropertyHP},
            {"propico_gj.png", card.attack, increase(card.addAttack), kCardPropertyAttack},
            {"propico_fy.png", card.defense, increase(card.addDefense), kCardPropertyDefense},
            {"propico_zl.png", card.intelligence, increase(card.addIntelligence), kCardPropertyIntelligence},
            {"propico_mj.png", card.agile, increase(card.addAgile), kCardPropertyAgile}};
}

RZCPropSprite* RZCPropSprite::createWithData(const std::string& frame, const Records& records, Point scale) {
    return createOn(engine::Sprite::createWithSpriteFrameName(frame), records, scale);
}

RZCPropSprite* RZCPropSprite::createWithData(const std::string& frame, engine::Size size, const Records& records,
                                             Point scale) {
    auto* background = engine::NineSliceSprite::createWithSpriteFrameName(frame);
    background->setPreferredSize(size);
    return createOn(background, records, scale);
}

template <class Background>
RZCPropSprite* RZCPropSprite::createOn(Background* background, const Records& records, Point scale) {
    auto* panel = engine::createObject<RZCPropSprite>();
    panel->shown_ = records;
    background->setOpacity(200);
    background->setScale(scale.x, scale.y);
    const engine::Size size = background->getBoundingBox().size;
    panel->setContentSize(size);
    panel->setAnchorPoint(0.5f, 0.5f);
    const Layout layout(panel);
    layout.add(background, {0.5f, 0.5f});

    const float height = (1 - 2 * kEdge) / static_cast<float>(records.size());
    for (std::size_t i = 0; i < records.size(); ++i) {
        auto* row = Node::create();
        row->setContentSize({size.width * 0.9f, size.height * height});
        row->setTag(records[i].kind);
        layout.add(row, {0.5f, 1 - kEdge - (static_cast<float>(i) + 0.5f) * height});
        fillRow(Layout(row), records[i], false);
    }
    return panel;
}

void RZCPropSprite::updateDatas(const Records& records) {
    for (const auto& record : records) updateData(record);
}

void RZCPropSprite::updateData(const RZCardPropertyRecord& record) {
    const auto shown = std::ranges::find(shown_, record.kind, &RZCardPropertyRecord::kind);
    if (shown == shown_.end() || *shown == record) return;
    *shown = record;
    Node* row = getChildByTag(record.kind);
    row->removeAllChildren();
    fillRow(Layout(row), record, true);
}
