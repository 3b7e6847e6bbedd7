/*
 * Shows a button's title and background in the look of its current state. Changes of size, look or
 * state lead to `refreshState`, which picks the background, falls back to the normal look, and
 * centres what is shown. The growth of a pressed button exists only while `visit` draws it.
 */
#include "engine/controls/ControlButton.h"

#include "engine/scene/Director.h"

namespace engine {

namespace {
constexpr float kPressedZoom = 1.1f;
/// Background and title lie behind everything that the game adds to the button.
constexpr int kBackgroundZ = -2, kTitleZ = -1;
}  // namespace

ControlButton* ControlButton::create(Label* title, NineSliceSprite* background) {
    return createObject<ControlButton>(title, background);
}

bool ControlButton::init(Label* title, NineSliceSprite* background) {
    if (!Control::init()) return false;
    if (title) {
        title_ = title;
        // `refreshState` reads the normal colour without a check, so it must be set whenever there
        // is a title.
        look(ControlState::Normal).titleColor = title->getColor();
        addChild(title, kTitleZ);
    }
    setBackgroundForState(background, ControlState::Normal);
    return true;
}

void ControlButton::setContentSize(Size size) {
    Control::setContentSize(size);
    // `Control::init` sets the size before title and background exist, so `refreshState` must cope
    // without either.
    refreshState();
}

void ControlButton::setTitle(const std::string& text) {
    // A press may now cost something else.
    if (costs() && text != title_->getString()) Director::shared().touchDispatcher().noteChange();
    title_->setString(text);
}

void ControlButton::setTitleColorForState(Color color, ControlState state) {
    look(state).titleColor = color;
    refreshState();
}

void ControlButton::setBackgroundForState(NineSliceSprite* background, ControlState state) {
    Ref<NineSliceSprite>& current = look(state).background;
    // `current` keeps the old background alive until it is replaced.
    if (current) removeChild(current.get());
    current = background;
    if (background) addChild(background, kBackgroundZ);
    refreshState();
}

NineSliceSprite* ControlButton::getBackgroundForState(ControlState state) const {
    const auto& own = look(state).background;
    return (own ? own : look(ControlState::Normal).background).get();
}

void ControlButton::refreshState() {
    const ControlState state = getState();
    const Size size = getContentSize();
    const Point centre{size.width / 2, size.height / 2};
    NineSliceSprite* background = getBackgroundForState(state);
    for (const Look& each : looks_) {
        if (each.background) each.background->setVisible(each.background == background);
    }
    if (background) {
        const bool lacksDisabledLook = state == ControlState::Disabled && !look(state).background;
        // The disabled state may borrow the normal background. White has to be set again
        // afterwards, or the picture would stay grey once the button is enabled.
        background->setColor(lacksDisabledLook ? kDisabledTint : kWhite);
        background->setPreferredSize(size);
        background->setPosition(centre);
    }
    if (title_) {
        title_->setColor(look(state).titleColor.value_or(*look(ControlState::Normal).titleColor));
        title_->setPosition(centre);
    }
}

void ControlButton::visit(DrawList& list, const Transform& parent) {
    if (!zoomsOnTouchDown_ || !isHighlighted() || !isEnabled()) return Control::visit(list, parent);
    // Only the picture grows: the area that takes touches, and the nodes beside the button, stay as they are.
    const Size size = getContentSize();
    const Point centre = toParent().apply({size.width / 2, size.height / 2});
    // Scaling alone would move the centre, and the shift puts it back. With the centre at x = 200
    // the shift is -20: 200 stays at 220 - 20 = 200, and 250 goes to 275 - 20 = 255.
    const float shift = 1 - kPressedZoom;
    const Transform zoom{kPressedZoom, 0, 0, kPressedZoom, centre.x * shift, centre.y * shift};
    Control::visit(list, zoom.then(parent));
}

}  // namespace engine
