/*
 * Builds a panel of rows over a background picture, one row for each record, and later refills
 * single rows with new values. Each row is a node tagged with its record's kind, and `fillRow`
 * draws the contents both at creation and on an update. `shown_` holds the record that each row
 * shows at the moment: it lets an update with identical records be skipped, and tells whether a
 * kind has a row at all. A kind should therefore occur only once in a panel.
 */
#include "Component/cards/RZCPropSprite.h"

#include "Component/Layout.h"
#include "Component/Pictures.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZPropNumber.h"
#include "UserData/RZCardUserData.h"
#include "Utils/Resources.h"
#include "Utils/Scales.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/text/BitmapLabel.h"

#include <algorithm>
#include <map>
#include <ranges>
#include <string_view>

using engine::Node;
using engine::Point;

namespace {

/// The height of icons, names and values in their row, as a fraction of the row's height.
constexpr float kLine = 0.2f;

engine::BitmapLabel* numberOf(const std::string& text, engine::Color color) {
    auto* number = engine::BitmapLabel::create(text, getMainNum24FontPath());
    number->setColor(color);
    return number;
}

// Gives "30/100" for a value of 30 with a maximum of 100, and plain "30" without a maximum. A cost
// of 0 gives an empty text, so its row shows only the title.
std::string valueText(const RZCardPropertyRecord& record) {
    if (record.maxValue > 0) return std::to_string(record.value) + "/" + std::to_string(record.maxValue);
    if (record.kind == kCardPropertyCost && record.value == 0) return "";
    return std::to_string(record.value);
}

// Expects an empty row, since it only adds nodes. All positions are fractions of the row's size.
// `isUpdate` affects nothing but the brackets around the change.
void fillRow(const Layout& row, const RZCardPropertyRecord& record, bool isUpdate) {
    const bool hasIcon = record.title.ends_with(".png");
    if (hasIcon) {
        // The name starts 1.1 icon widths from the left edge, which keeps it clear of the icon.
        row.add(RZLabelTTF::createCaption(getAttributeName(record.title), 25),
                {row.sizeOf(record.title).width * 1.1f, kLine}, {0, 0.5f});
        row.picture(record.title, {0.1f, kLine})->setScale(0.9f);
    } else {
        row.add(RZLabelTTF::createCaption(record.title, 25), {0.1f, kLine}, {0.3f, 0.5f});
    }
    // Experience is drawn as a bar and ends here, so a change in its record isn't shown as a
    // number.
    if (record.kind == kCardPropertyExp) {
        auto* bar = RZPropNumber::create("xp_bg.png", "xp_bar.png", "", kPropNumberBar, record.maxValue);
        bar->setValue(record.value);
        row.add(bar, {0.3f, kLine}, {0, 0.5f});
        return;
    }
    // A value with a maximum, such as "30/100", is longer and starts further left.
    const float left = record.maxValue > 0 ? 0.3f : hasIcon ? 0.45f : 0.55f;
    auto* value = row.add(numberOf(valueText(record), engine::kBlack), {left, kLine}, {0, 0.5f});
    if (record.delta == 0) return;
    // Only a positive change needs a sign added: 5 becomes "+5", while -3 already brings its
    // minus.
    const std::string amount = (record.delta > 0 ? "+" : "") + std::to_string(record.delta);
    const float middle = hasIcon ? 0.825f : 0.875f;
    auto* change =
        row.add(numberOf(isUpdate ? "(" + amount + ")" : amount, {0, 255, 0}), {middle, kLine}, {0.5f, 0.5f});
    // Shrinks the two numbers of a strong card, which would otherwise overlap.
    const float fitting = (middle - left) / (row.widthOf(value) + row.widthOf(change) * 0.55f);
    // The value starts at `left` and the change is centred on `middle`, so the value's width plus
    // half of the change's must fit between them; 0.55 instead of 0.5 leaves a small gap. With an
    // icon and no maximum, 0.375 is available: widths of 0.3 and 0.2 need 0.41, which gives a
    // scale of about 0.91. The limit of 1 keeps short numbers from growing.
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

// The record's constructor subtracts the change from the total. With HP 120 and addHP 20, the row
// shows 100 and "+20" if the increase is wanted, and otherwise 120 alone.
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
    // Must be set before `createOn`, which derives the panel's size from the background.
    background->setPreferredSize(size);
    return createOn(background, records, scale);
}

template <class Background>
RZCPropSprite* RZCPropSprite::createOn(Background* background, const Records& records, Point scale) {
    auto* panel = engine::createObject<RZCPropSprite>();
    panel->shown_ = records;
    background->setOpacity(200);
    // Scaled before the bounding box is read, so that the panel's size includes the scale.
    background->setScale(scale.x, scale.y);
    const engine::Size size = background->getBoundingBox().size;
    panel->setContentSize(size);
    panel->setAnchorPoint(0.5f, 0.5f);
    const Layout layout(panel);
    layout.add(createColorRect(size, {50, 50, 50}, 10), {0.5f, 0.5f});
    layout.add(background, {0.5f, 0.5f});

    // For a height of 210, a content scale of 1 and 4 records, the step is 50 and a row is 47.5
    // high. The rows are then placed at y = 50, 97.5, 145 and 192.5.
    const float step = (size.height - 10 * getContentScale()) / static_cast<float>(records.size());
    const engine::Size rowSize{size.width * 0.9f, step * 0.95f};
    float y = step;
    // Runs backwards because y grows upwards: the last record is placed first, at the bottom, and
    // the first one ends up on top.
    for (const auto& record : std::views::reverse(records)) {
        auto* row = Node::create();
        row->setContentSize(rowSize);
        // `updateData` finds the row by this tag.
        row->setTag(record.kind);
        layout.add(row, {0.5f, y / size.height});
        fillRow(Layout(row), record, false);
        y += rowSize.height;
    }
    return panel;
}

void RZCPropSprite::updateDatas(const Records& records) {
    // Compares the complete lists, including their order. A list with only some of the rows
    // differs from `shown_`, so its rows are rebuilt even if their values are the same.
    if (records == shown_) return;
    for (const auto& record : records) updateData(record);
}

void RZCPropSprite::updateData(const RZCardPropertyRecord& record) {
    const auto shown = std::ranges::find(shown_, record.kind, &RZCardPropertyRecord::kind);
    // Every kind in `shown_` got a row at creation, so after this check the row below exists.
    if (shown == shown_.end()) return;
    *shown = record;
    Node* row = getChildByTag(record.kind);
    // Only the contents are replaced. The row node itself keeps its tag and its place in the
    // panel.
    row->removeAllChildren();
    fillRow(Layout(row), record, true);
}
