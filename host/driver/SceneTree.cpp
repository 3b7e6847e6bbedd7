#include "host/driver/SceneTree.h"

#include "engine/controls/Control.h"
#include "engine/controls/MenuItem.h"
#include "engine/scene/Director.h"
#include "engine/text/BitmapLabel.h"
#include "engine/text/Label.h"
#include "host/driver/PictureNames.h"
#include "host/driver/Targets.h"

#include <cxxabi.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <memory>
#include <typeinfo>
#include <vector>

using engine::Director;
using engine::Node;

namespace host {

namespace {
/// Visits all visible nodes: parents first, then their children from back to front.
void visitVisible(Node* node, int depth, const std::function<void(Node& node, int depth)>& visitor) {
    if (!node || !node->isVisible()) return;
    visitor(*node, depth);
    for (const auto& child : node->getChildren()) visitVisible(child.get(), depth + 1, visitor);
}

engine::Rect placeOnScreen(const Node& node) {
    return engine::boundsOf({{}, node.getContentSize()}, node.toWorld());
}

std::string className(const Node& node) {
    const std::unique_ptr<char, decltype(&std::free)> name(
        abi::__cxa_demangle(typeid(node).name(), nullptr, nullptr, nullptr), &std::free);
    return name ? name.get() : typeid(node).name();
}

std::string textOf(const Node& node) {
    if (const auto* label = dynamic_cast<const engine::Label*>(&node)) return label->getString();
    const auto* label = dynamic_cast<const engine::BitmapLabel*>(&node);
    return label ? label->getString() : std::string();
}

engine::Point centreOf(const Node& node) {
    const engine::Rect place = placeOnScreen(node);
    return place.origin + engine::Point{place.size.width, place.size.height} * 0.5f;
}

bool isSeen(const Node& node, engine::Point centre) {
    const engine::Rect window({}, Director::shared().getWinSize());
    const auto* tinted = dynamic_cast<const engine::Tintable*>(&node);
    return window.contains(centre) && node.isShownAt(centre) && !(tinted && tinted->getOpacity() == 0);
}
bool canBePressed(const Node& node) {
    const auto* control = dynamic_cast<const engine::Control*>(&node);
    const auto* item = dynamic_cast<const engine::MenuItem*>(&node);
    if (!(control && control->isEnabled()) && !(item && item->isEnabled())) return false;
    const engine::Point centre = centreOf(node);
    return isSeen(node, centre) && !Director::shared().touchDispatcher().isCovered(&node, centre);
}
/// Calls `visitor` for each node that the player sees. `centre` is the node's centre on the screen.
void visitSeen(const std::function<void(Node& node, engine::Point centre)>& visitor) {
    visitVisible(Director::shared().getRunningScene(), 0, [&](Node& node, int) {
        if (const engine::Point centre = centreOf(node); isSeen(node, centre)) visitor(node, centre);
    });
}
}  // namespace

std::string nameOf(Node& node) {
    const std::string text = textOf(node);
    return text.empty() ? pictureNameOf(node) : text;
}

std::optional<engine::Point> findTarget(const std::string& name, int ordinal) {
    struct Target {
        engine::Point centre;
        bool isCovered;
    };
    std::vector<Target> found;
    visitSeen([&](Node& node, engine::Point centre) {
        if (nameOf(node) != name) return;
        found.push_back({centre, Director::shared().touchDispatcher().isCovered(&node, centre)});
    });
    if (ordinal == 0) return found.empty() ? std::nullopt : std::optional(found.back().centre);

    std::erase_if(found, [](const Target& each) { return each.isCovered; });
    const auto row = [](const Target& each) { return std::lround(each.centre.y); };
    std::ranges::stable_sort(found, [&](const Target& a, const Target& b) {
        return row(a) != row(b) ? row(a) > row(b) : a.centre.x < b.centre.x;
    });
    const auto index = static_cast<std::size_t>(ordinal - 1);
    return index < found.size() ? std::optional(found[index].centre) : std::nullopt;
}

void printSceneTree(std::ostream& out) {
    visitVisible(Director::shared().getRunningScene(), 0, [&out](Node& node, int depth) {
        const engine::Rect place = placeOnScreen(node);
        out << std::string(2 * static_cast<std::size_t>(depth), ' ') << className(node);
        if (node.getTag() != Node::kNoTag) out << " #" << node.getTag();
        out << " at " << std::lround(place.minX()) << ',' << std::lround(place.minY()) << " size "
            << std::lround(place.size.width) << 'x' << std::lround(place.size.height);
        if (const std::string name = nameOf(node); !name.empty()) out << " \"" << name << '"';
        if (canBePressed(node)) out << ", can be pressed";
        out << '\n';
    });
    out.flush();
}

std::vector<VisibleThing> listVisible() {
    std::vector<VisibleThing> seen;
    visitSeen([&](Node& node, engine::Point centre) {
        const bool isButton = canBePressed(node);
        const std::string name = nameOf(node);
        if (name.empty() && !isButton) return;
        seen.push_back({name, centre, isButton, Director::shared().touchDispatcher().isCovered(&node, centre)});
    });
    return seen;
}

std::optional<engine::Point> findLabel(const std::function<bool(const std::string& text)>& accepts) {
    std::optional<engine::Point> found;
    visitVisible(Director::shared().getRunningScene(), 0, [&](Node& node, int) {
        const std::string text = textOf(node);
        if (text.empty() || !accepts(text)) return;
        const engine::Point centre = centreOf(node);
        if (isSeen(node, centre)) found = centre;
    });
    return found;
}

}  // namespace host
