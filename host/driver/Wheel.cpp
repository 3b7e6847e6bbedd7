/*
 * Turns a wheel movement into scrolling. It walks the running scene from back to front, collects
 * the lists that would take a touch at the point, and then tries them from the front until one
 * really moves. A list that can't move any further therefore leaves the turn to the one behind it.
 */
#include "host/driver/Wheel.h"

#include "Component/RZTableView.h"
#include "engine/controls/ScrollView.h"
#include "engine/scene/Director.h"

#include <ranges>
#include <vector>

using engine::Director;
using engine::Point;
using engine::ScrollView;

namespace host {

namespace {
/// How far one notch scrolls, as a share of the window's height.
constexpr float kNotch = 0.08f;

/// Appends all lists that take touches at this point to `lists`, from back to front.
void findLists(engine::Node& node, Point at, std::vector<engine::Ref<ScrollView>>& lists) {
    auto* list = dynamic_cast<ScrollView*>(&node);
    const bool takesTouches = list && list->isTouchEnabled() && list->isShownAt(at) && list->showsChildrenAt(at);
    if (takesTouches && !Director::shared().touchDispatcher().isCovered(list, at)) lists.emplace_back(list);
    for (const auto& child : std::vector(node.getChildren())) findLists(*child, at, lists);
}

bool scroll(ScrollView& list, float notches) {
    if (auto* pages = dynamic_cast<RZTableView*>(&list)) {
        const int page = pages->getCurPage();
        // Only the sign of `notches` counts here: on page 3, both 1 and 2 notches ask for page 2.
        pages->adjustScrollView(page + (notches > 0 ? -1 : 1), false);
        return pages->getCurPage() != page;
    }
    const Point before = list.getContentOffset();
    // In a window 1000 high, one notch is 80. The height is used for sideways lists too.
    const float way = notches * kNotch * Director::shared().getWinSize().height;
    const bool isSideways = list.getDirection() == engine::ScrollDirection::Horizontal;
    list.setContentOffset(before + (isSideways ? Point{way, 0} : Point{0, -way}));
    // Compares with the offset that the list really took, so an unchanged list lets the next one
    // try.
    return list.getContentOffset() != before;
}
}  // namespace

void turnWheel(Point at, float notches) {
    engine::Node* scene = Director::shared().getRunningScene();
    // Without the check for 0, a list with pages would turn forward, since 0 is not greater than
    // 0.
    if (!scene || notches == 0 || !Director::shared().touchDispatcher().isEnabled()) return;
    std::vector<engine::Ref<ScrollView>> lists;
    findLists(*scene, at, lists);
    for (const auto& list : lists | std::views::reverse) {
        if (scroll(*list, notches)) return;
    }
}

}  // namespace host
