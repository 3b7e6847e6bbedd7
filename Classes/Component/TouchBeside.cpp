#include "Component/TouchBeside.h"

#include "Component/DrawingOrders.h"
#include "Component/TouchedItem.h"
#include "engine/controls/Control.h"

#include <algorithm>
#include <vector>

namespace {

constexpr float kHandLandsWithin = 0.1f;

engine::Rect placeOf(const engine::Node& node) {
    const auto [width, height] = node.getContentSize();
    const engine::Point corner = node.convertToWorldSpace({}), end = node.convertToWorldSpace({width, height});
    return {corner.x, corner.y, end.x - corner.x, end.y - corner.y};
}

/// The areas of the screen that the node and its children cover. The children count, too, since a menu may have no size
/// itself.
std::vector<engine::Rect> placesOf(const engine::Node& node) {
    std::vector<engine::Rect> places{placeOf(node)};
    for (const auto& child : node.getChildren()) {
        const bool isWholeWindow =
            dynamic_cast<engine::Layer*>(child.get()) && !dynamic_cast<engine::Control*>(child.get());
        if (!isWholeWindow) places.push_back(placeOf(*child));
    }
    return places;
}

bool lieAt(const std::vector<engine::Rect>& places, engine::Point location) {
    return std::ranges::any_of(places, [&](const engine::Rect& place) { return place.contains(location); });
}

/// Takes all touches where a menu has just closed. Otherwise a finger that was about to tap the menu would press
/// something behind it.
class Shield : public engine::Layer {
public:
    bool init(const engine::Node& closing) {
        places_ = placesOf(closing);
        return Layer::init();
    }
    void putOn(engine::Node& ground) {
        constexpr float kSeconds = 0.4f;
        setTouchEnabled(true);
        scheduleOnce(
            "gone", [this](float) { removeFromParent(); }, kSeconds);
        // Popups that open while the shield exists are drawn in front of it.
        ground.addChild(this, kPopupOrder - 1);
    }
    bool coversPoint(engine::Point location) override { return lieAt(places_, location); }

private:
    std::vector<engine::Rect> places_;
};

}  // namespace

bool TouchBeside::init(std::function<void()> close) {
    if (!Layer::init()) return false;
    close_ = std::move(close);
    setTouchEnabled(true);
    scheduleUpdate();
    return true;
}

bool TouchBeside::onTouchBegan(engine::Touch& touch) {
    if (lieAt(placesOf(*getParent()), touch.getLocation())) return false;
    fingers_.insert(touch.serial());
    return true;
}

void TouchBeside::onTouchEnded(engine::Touch& touch) {
    if (fingers_.erase(touch.serial()) > 0) secondsLeft_ = kHandLandsWithin;
}

void TouchBeside::update(float elapsed) {
    if (isHeld(*getParent())) {
        fingers_.clear();
        secondsLeft_ = 0;
    }
    if (secondsLeft_ <= 0) return;
    secondsLeft_ -= elapsed;
    if (secondsLeft_ > 0) return;
    const engine::Ref<TouchBeside> keeper(this);
    const engine::Ref<Node> closing(getParent());
    auto* shield = engine::createObject<Shield>(*closing);
    std::vector<engine::Ref<Node>> grounds;
    for (Node* ground = closing->getParent(); ground; ground = ground->getParent()) grounds.emplace_back(ground);
    close_();
    // Some nodes, such as the forge's bar, only fold when they are closed. They stay in the scene and need no shield.
    if (closing->isRunning()) return;
    const auto ground = std::ranges::find_if(grounds, &Node::isRunning);
    if (ground != grounds.end()) shield->putOn(**ground);
}
