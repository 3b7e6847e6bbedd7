#include "engine/controls/ControlButton.h"

#include "engine/scene/Director.h"

#include <algorithm>

namespace engine {

namespace {
constexpr float kPressedZoom = 1.1f;
constexpr Size kTitleMargins{16, 4};
/// Background and title lie behind everything that the game adds to the button.
constexpr int kBackgroundZ = -2, kLabelZ = -1;
}  // namespace

ControlButton* ControlButton::create() {
    return createObject<ControlButton>();
}

ControlButton* ControlButton::create(const std::string& title, const std::string& font, float fontSize) {
    return create(Label::create(title, font, fontSize), nullptr);
}

ControlButton* ControlButton::create(NineSliceSprite* background) {
    return create(nullptr, background);
}

ControlButton* ControlButton::create(Label* label, NineSliceSprite* background) {
    return createObject<ControlButton>(label, background);
}

bool ControlButton::init() {
    return init(nullptr, nullptr);
}

bool ControlButton::init(Label* label, NineSliceSprite* background) {
    if (!Control::init()) return false;
    setTitleLabelForState(label, ControlState::Normal);
    setBackgroundForState(background, ControlState::Normal);
    return true;
}

const ControlButton::Look& ControlButton::look(ControlState state) const {
    switch (state) {
        case ControlState::Highlighted:
            return looks_[1];
        case ControlState::Disabled:
            return looks_[2];
        default:
            return looks_[0];
    }
}

void ControlButton::setTitleForState(const std::string& title, ControlState state) {
    // A press may now cost something else.
    if (costs() && title != getTitleForState(state)) Director::shared().touchDispatcher().noteChange();
    look(state).title = title;
    refreshState();
}

std::string ControlButton::getTitleForState(ControlState state) const {
    return lookWith(&Look::title, state).title.value_or("");
}

void ControlButton::setTitleColorForState(Color color, ControlState state) {
    look(state).titleColor = color;
    refreshState();
}

Color ControlButton::getTitleColorForState(ControlState state) const {
    return lookWith(&Look::titleColor, state).titleColor.value_or(kWhite);
}

template <class Part>
void ControlButton::exchangePart(Ref<Part> Look::*part, ControlState state, Part* node, int z) {
    const Ref<Part> previous = std::exchange(look(state).*part, node);
    const auto uses = [&](const Look& each) { return each.*part == previous; };
    if (previous && std::none_of(looks_.begin(), looks_.end(), uses)) removeChild(previous.get());
    if (node && node->getParent() != this) addChild(node, z);
}

void ControlButton::setTitleLabelForState(Label* label, ControlState state) {
    exchangePart(&Look::label, state, label, kLabelZ);
    if (label) {
        look(state).title = label->getString();
        look(state).titleColor = label->getColor();
    }
    refreshState();
}

Label* ControlButton::getTitleLabelForState(ControlState state) const {
    return lookWith(&Look::label, state).label.get();
}

void ControlButton::setBackgroundForState(NineSliceSprite* background, ControlState state) {
    exchangePart(&Look::background, state, background, kBackgroundZ);
    if (background) look(state).backgroundColor = background->getColor();
    refreshState();
}

NineSliceSprite* ControlButton::getBackgroundForState(ControlState state) const {
    return lookWith(&Look::background, state).background.get();
}

void ControlButton::setPreferredSize(Size size) {
    preferredSize_ = size;
    arrange();
}

void ControlButton::setLabelAnchorPoint(Point anchor) {
    labelAnchor_ = anchor;
    arrange();
}

void ControlButton::refreshState() {
    const ControlState state = getState();
    Label* label = getTitleLabel();
    NineSliceSprite* background = getBackground();
    for (const Look& each : looks_) {
        if (each.label) each.label->setVisible(each.label == label);
        if (each.background) each.background->setVisible(each.background == background);
    }
    if (label) {
        const std::string title = getTitleForState(state);
        if (label->getString() != title) label->setString(title);
        label->setColor(getTitleColorForState(state));
    }
    if (background) {
        const bool lacksDisabledLook = state == ControlState::Disabled && !look(state).background;
        const Color color = lookWith(&Look::background, state).backgroundColor;
        background->setColor(lacksDisabledLook ? kDisabledTint : color);
    }
    arrange();
}

Size ControlButton::fittingSize() const {
    const Size picture = getBackground() ? getBackground()->getOriginalSize() : Size{};
    const Label* label = getTitleLabel();
    if (!label || label->getString().empty()) return picture;
    const Size title = label->getBoundingBox().size;
    return {std::max(picture.width, title.width + 2 * kTitleMargins.width),
            std::max(picture.height, title.height + 2 * kTitleMargins.height)};
}

void ControlButton::arrange() {
    Size size = preferredSize_;
    if (size.width <= 0 || size.height <= 0) {
        const Size fitting = fittingSize();
        if (size.width <= 0) size.width = fitting.width;
        if (size.height <= 0) size.height = fitting.height;
    }
    Control::setContentSize(size);
    const Point centre{size.width / 2, size.height / 2};
    if (Label* label = getTitleLabel()) {
        label->setAnchorPoint(labelAnchor_);
        label->setPosition(centre);
    }
    if (NineSliceSprite* background = getBackground()) {
        background->setPreferredSize(size);
        background->setAnchorPoint(0.5f, 0.5f);
        background->setPosition(centre);
    }
}

void ControlButton::visit(DrawList& list, const Transform& parent) {
    if (!zoomsOnTouchDown_ || !isHighlighted() || !isEnabled()) return Control::visit(list, parent);
    // Only the picture grows: the area that takes touches, and the nodes beside the button, stay as they are.
    const Size size = getContentSize();
    const Point centre = toParent().apply({size.width / 2, size.height / 2});
    const float shift = 1 - kPressedZoom;
    const Transform zoom{kPressedZoom, 0, 0, kPressedZoom, centre.x * shift, centre.y * shift};
    Control::visit(list, zoom.then(parent));
}

}  // namespace engine
