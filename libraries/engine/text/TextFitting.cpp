#include "engine/text/TextFitting.h"

#include "engine/text/TextPictures.h"
#include "engine/text/Utf8.h"

#include <algorithm>
#include <cmath>
#include <vector>

namespace engine {

namespace {
/// The letters get smaller in a few large steps, because the font is opened again for each size.
constexpr float kStep = 0.9f;

constexpr auto kDigits = "0123456789";

std::string shorten(std::string_view text, std::size_t end) {
    return std::string(text.substr(0, end)) + "…";
}

/// If the text would be cut within a number, returns the beginning of that number, otherwise `end`. The first digits
/// alone would look like another number.
std::size_t beforeNumber(std::string_view text, std::size_t end) {
    const auto next = text.find_first_not_of(",.", end);
    if (next == text.npos || std::string_view(kDigits).find(text[next]) == std::string_view::npos) return end;
    return text.substr(0, end).find_last_not_of("0123456789,.") + 1;
}
}  // namespace

FittedText fitText(const std::string& text, TextStyle style, Size maxSize, float minFontSize) {
    const auto fits = [&](const std::string& part) {
        const Size size = TextPictures::measure(part, style);
        return (maxSize.width <= 0 || size.width <= maxSize.width) &&
               (maxSize.height <= 0 || size.height <= maxSize.height);
    };
    while (!fits(text)) {
        if (style.size > minFontSize) {
            style.size = std::max(minFontSize, std::floor(style.size * kStep));
            continue;
        }
        std::vector<std::size_t> ends{0};
        for (std::size_t position = 0; position < text.size(); ends.push_back(position)) nextCharacter(text, position);
        const auto tooLong =
            std::ranges::partition_point(ends, [&](std::size_t end) { return fits(shorten(text, end)); });
        const std::size_t end = beforeNumber(text, tooLong == ends.begin() ? 0 : *std::prev(tooLong));
        // A line without its number is useless, so the letters may get very small.
        const bool isLine = style.box.width <= 0;
        if (isLine && style.size > 1 && text.find_first_of(kDigits, end) != text.npos) {
            minFontSize = 1;
            continue;
        }
        return {shorten(text, end), style.size};
    }
    return {text, style.size};
}

}  // namespace engine
