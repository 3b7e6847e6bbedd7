/*
 * Shows a short message that drifts upwards over a node and then disappears. The label is fitted
 * to the parent's width and placed first, then handed to the general float-away movement, which
 * also works for other nodes.
 */
#include "Component/FloatingText.h"

#include "Component/DrawingOrders.h"
#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Utils/Fonts.h"
#include "Utils/RZAction.h"
#include "Utils/Scales.h"
#include "engine/actions/Composed.h"
#include "engine/actions/Moves.h"

namespace {
// With this unit the movement lasts 1.4 seconds, and the fading starts after 0.98.
constexpr float kTimeUnit = 0.28f;
constexpr float kWidest = 0.86f;  ///< maximum width of the text, as a fraction of the parent's
}  // namespace

void showFloatingText(const std::string& text, engine::Node* parent, engine::Color color, engine::Point place,
                      float height) {
    if (!parent || text.empty()) return;
    const float widest = parent->getContentSize().width * kWidest;
    auto* label = StrokeLabelTTF::createWithStrokeSize(text, kBoldFont, scaledFontSize(40), color, engine::kBlack, 1);
    // Only a text that is too wide gets a fixed width, at which it wraps; a shorter one keeps its
    // own size.
    if (label->getContentSize().width > widest) label->setDimensions({widest, 0});
    Layout(parent).add(label, place)->setZOrder(kMessageOrder);
    if (height <= 0) height = parent->getContentSize().height;
    runFloatAway(label, {0, height / 6 * getContentScale()}, kTimeUnit);
}

void runFloatAway(engine::Node* node, engine::Point offset, float timeUnit) {
    // Both actions run at the same time. The wait and the fading add up to 3.5 + 1.5 = 5 units, so
    // the node turns invisible just as it arrives, and is removed only then.
    node->runAction(engine::MoveBy::create(5 * timeUnit, offset));
    node->runAction(engine::Sequence::create(engine::DelayTime::create(3.5f * timeUnit),
                                             engine::FadeOut::create(1.5f * timeUnit), RZRemove::create()));
}
