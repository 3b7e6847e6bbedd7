#include "Component/FloatingText.h"

#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Utils/Fonts.h"
#include "Utils/RZAction.h"
#include "Utils/Scales.h"
#include "engine/actions/Composed.h"
#include "engine/actions/Moves.h"

#include <algorithm>

using engine::DelayTime;

namespace {
constexpr int kOrder = 10000;
constexpr float kTimeUnit = 0.28f;
constexpr float kWidest = 0.86f;  ///< of the text, as a part of what it rises over
constexpr float kMargin = 0.6f;   ///< of the plate beside the text, in letters
}  // namespace

void showFloatingText(const std::string& text, engine::Node* parent, engine::Color color, engine::Point place) {
    if (!parent || text.empty()) return;
    const auto [width, height] = parent->getContentSize();
    auto* label = StrokeLabelTTF::createWithStrokeSize(text, kBoldFont, scaledFontSize(40), color, engine::kBlack, 1);
    if (label->getContentSize().width > width * kWidest) label->setDimensions({width * kWidest, 0});
    const auto [textWidth, textHeight] = label->getContentSize();
    const float margin = kMargin * label->getFontSize();

    auto* plate = engine::NineSliceSprite::createWithSpriteFrameName("payval_panel.png");
    plate->setPreferredSize({textWidth + 2 * margin, textHeight + margin});
    Layout(plate).add(label, {0.5f, 0.5f});
    const float reach = plate->getPreferredSize().width / 2;
    plate->setPosition(std::clamp(width * place.x, reach, std::max(reach, width - reach)), height * place.y);
    parent->addChild(plate, kOrder);
    runFloatAway(plate, {0, height / 6 * getContentScale()}, kTimeUnit);
}

void runFloatAway(engine::Node* node, engine::Point offset, float timeUnit) {
    node->runAction(engine::MoveBy::create(5 * timeUnit, offset));
    const auto fade = [timeUnit] {
        return engine::Sequence::create(DelayTime::create(3.5f * timeUnit), engine::FadeOut::create(1.5f * timeUnit));
    };
    for (const auto& child : node->getChildren()) child->runAction(fade());
    node->runAction(engine::Sequence::create(fade(), RZRemove::create()));
}
