#include "Component/FloatingText.h"

#include "Component/RZLabelTTF.h"
#include "Utils/Fonts.h"
#include "Utils/RZAction.h"
#include "Utils/Scales.h"
#include "engine/actions/Composed.h"
#include "engine/actions/Moves.h"

using engine::DelayTime;

namespace {
constexpr int kOrder = 10000;
constexpr float kTimeUnit = 0.28f;
}  // namespace

void showFloatingText(const std::string& text, engine::Node* parent, engine::Color color, engine::Point place) {
    if (!parent || text.empty()) return;
    const auto [width, height] = parent->getContentSize();
    auto* label = StrokeLabelTTF::createWithStrokeSize(text, kBoldFont, scaledFontSize(40), color, engine::kBlack, 1);
    if (label->getContentSize().width > width) label->setDimensions({width * 0.9f, 0});
    label->setPosition(width * place.x, height * place.y);
    parent->addChild(label, kOrder);
    runFloatAway(label, {0, height / 6 * getContentScale()}, kTimeUnit);
}

void runFloatAway(engine::Node* node, engine::Point offset, float timeUnit) {
    node->runAction(engine::MoveBy::create(5 * timeUnit, offset));
    node->runAction(engine::Sequence::create(DelayTime::create(3.5f * timeUnit),
                                             engine::FadeOut::create(1.5f * timeUnit), RZRemove::create()));
}
