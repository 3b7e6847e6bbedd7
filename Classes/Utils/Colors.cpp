/*
 * Turns a colour written as text into a colour, trying the form with braces first and then a fixed
 * list of names.
 */
#include "Utils/Colors.h"

#include "Utils/Text.h"

#include <cmath>
#include <cstdlib>
#include <map>

namespace {

/// Converts a text to a colour channel. Values above 255 start again at 0, since effect files may rely on that.
std::uint8_t channel(const std::string& text) {
    const double value = std::strtod(text.c_str(), nullptr);
    // `fmod` comes before the conversion because a double too large for an `int` has no defined
    // result. So 300 becomes 44. Text that isn't a number gives 0.
    return std::isfinite(value) ? static_cast<std::uint8_t>(static_cast<int>(std::fmod(value, 256))) : 0;
}

}  // namespace

engine::Color parseColor(const std::string& text) {
    const std::size_t open = text.find('{');
    const std::size_t close = text.find('}');
    if (open != std::string::npos && close != std::string::npos && open < close) {
        std::vector<std::string> numbers;
        // For "{255,127,0}" the braces are at 0 and 10, so the 9 characters between them are
        // split. Numbers after the third are ignored.
        splitByString(text.substr(open + 1, close - open - 1), ",", numbers);
        if (numbers.size() < 3) return engine::kWhite;
        return {channel(numbers[0]), channel(numbers[1]), channel(numbers[2])};
    }

    static const std::map<std::string, engine::Color> names{
        {"ccWHITE", {255, 255, 255}}, {"ccYELLOW", {255, 255, 0}}, {"ccBLUE", {0, 0, 255}},
        {"ccGREEN", {0, 255, 0}},     {"ccRED", {255, 0, 0}},      {"ccMAGENTA", {255, 0, 255}},
        {"ccBLACK", {0, 0, 0}},       {"ccORANGE", {255, 127, 0}}, {"ccGRAY", {166, 166, 166}}};
    const auto found = names.find(text);
    return found == names.end() ? engine::kWhite : found->second;
}
