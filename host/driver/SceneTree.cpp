#include "host/driver/SceneTree.h"

#include "engine/scene/Director.h"
#include "engine/text/BitmapLabel.h"
#include "engine/text/Label.h"

#include <cxxabi.h>

#include <cmath>
#include <cstdlib>
#include <memory>
#include <typeinfo>

using engine::Director;
using engine::Node;

namespace host {

namespace {
/// Parents first, then their children from back to front.
void visitVisible(const Node* node, int depth, const std::function<void(const Node& node, int depth)>& visitor) {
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

bool isSeen(const Node& node, engine::Point centre) {
    const engine::Rect window({}, Director::shared().getWinSize());
    const auto* tinted = dynamic_cast<const engine::Tintable*>(&node);
    return window.contains(centre) && node.isShownAt(centre) && !(tinted && tinted->getOpacity() == 0);
}
}  // namespace

void printSceneTree(std::ostream& out) {
    visitVisible(Director::shared().getRunningScene(), 0, [&out](const Node& node, int depth) {
        const engine::Rect place = placeOnScreen(node);
        out << std::string(2 * static_cast<std::size_t>(depth), ' ') << className(node);
        if (node.getTag() != Node::kNoTag) out << " #" << node.getTag();
        out << " at " << std::lround(place.minX()) << ',' << std::lround(place.minY()) << " size "
            << std::lround(place.size.width) << 'x' << std::lround(place.size.height);
        if (const std::string text = textOf(node); !text.empty()) out << " \"" << text << '"';
        out << '\n';
    });
    out.flush();
}

std::optional<engine::Point> findLabel(const std::function<bool(const std::string& text)>& accepts) {
    std::optional<engine::Point> found;
    visitVisible(Director::shared().getRunningScene(), 0, [&](const Node& node, int) {
        const std::string text = textOf(node);
        if (text.empty() || !accepts(text)) return;
        const engine::Rect place = placeOnScreen(node);
        const engine::Point centre = place.origin + engine::Point{place.size.width, place.size.height} * 0.5f;
        if (isSeen(node, centre)) found = centre;
    });
    return found;
}

}  // namespace host
