#include "engine/text/TextFitting.h"

#include "engine/text/TextPictures.h"
#include "engine/text/Utf8.h"

#include <algorithm>
#include <cmath>
#include <ranges>
#include <vector>

namespace engine {

namespace {
/// Few sizes, since each opens its font anew.
constexpr float kStep = 0.9f;

std::string shorten(std::string_view text, std::size_t end) {
    return std::string(text.substr(0, end)) + "…";
}
}  // namespace

FittedText fitText(const std::string& text, TextStyle style, Size room, float smallestSize) {
    const auto fits = [&](const std::string& part) {
        const Size size = TextPictures::measure(part, style);
        return (room.width <= 0 || size.width <= room.width) && (room.height <= 0 || size.height <= room.height);
    };
    while (!fits(text)) {
        if (style.size > smallestSize) {
            style.size = std::max(smallestSize, std::floor(style.size * kStep));
            continue;
        }
        std::vector<std::size_t> ends{0};
        for (std::size_t position = 0; position < text.size(); ends.push_back(position)) nextCharacter(text, position);
        const auto tooLong =
            std::ranges::partition_point(ends, [&](std::size_t end) { return fits(shorten(text, end)); });
        return {shorten(text, tooLong == ends.begin() ? 0 : *std::prev(tooLong)), style.size};
    }
    return {text, style.size};
}

}  // namespace engine
