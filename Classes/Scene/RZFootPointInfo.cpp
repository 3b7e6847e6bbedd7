/*
 * Translates between object names, direction numbers and tile steps for the map's roads.
 */
#include "Scene/RZFootPointInfo.h"

#include <algorithm>
#include <array>
#include <cstdlib>

namespace RZ {

namespace {
struct Step {
    int x, y;
};
// The place in this table is the direction's number, so the order must match
// RZBattleMapDirectionType: 4 to 7 are the steps along one axis.
constexpr std::array<Step, 8> kSteps{{{1, 1}, {-1, 1}, {-1, -1}, {1, -1}, {0, 1}, {-1, 0}, {1, 0}, {0, -1}}};
}  // namespace

std::optional<RZFootPointRoadType> getFootPointType(std::string_view objectName) {
    constexpr std::array<std::string_view, 6> kNames{"start", "end", "fork", "merge", "point", "boss"};
    const auto found = std::ranges::find(kNames, objectName);
    if (found == kNames.end()) return {};
    // The names stand in the order of the enum from 1: "fork" is at place 2 and gives 3, Fork.
    return static_cast<RZFootPointRoadType>(found - kNames.begin() + 1);
}

std::optional<engine::Point> stepTileCoord(engine::Point tile, int direction, int distance) {
    if (direction < 0 || direction >= std::ssize(kSteps)) return {};
    // Direction 4 and distance 2 lead from (5, 5) to (5, 7).
    const Step step = kSteps[direction];
    return engine::Point{tile.x + static_cast<float>(step.x * distance),
                         tile.y + static_cast<float>(step.y * distance)};
}

int calcDirectionFromTileCoord(engine::Point from, engine::Point to) {
    const int x = static_cast<int>(to.x - from.x), y = static_cast<int>(to.y - from.y);
    const auto sign = [](int value) { return (value > 0) - (value < 0); };
    // The longer axis decides the direction; if both are equal, it is diagonal.
    const Step step{std::abs(x) < std::abs(y) ? 0 : sign(x), std::abs(y) < std::abs(x) ? 0 : sign(y)};
    // For x = 3 and y = -1 the step is (1, 0), direction 6. Equal tiles give (0, 0), which isn't
    // in the table, hence -1.
    const auto found = std::ranges::find_if(kSteps, [&](Step each) { return each.x == step.x && each.y == step.y; });
    return found == kSteps.end() ? -1 : static_cast<int>(found - kSteps.begin());
}

}  // namespace RZ
