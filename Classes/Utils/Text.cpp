/*
 * Formats, fills, replaces and splits texts. `formatString` leaves the work to the C library and
 * so depends on arguments that match the format, while `fillFormat` scans the format itself and
 * takes each value as ready text. The splitting functions append to the caller's list without
 * clearing it, and differ in how they treat an empty text or a separator at the end.
 */
#include "Utils/Text.h"

#include <algorithm>
#include <cstdarg>
#include <cstdio>
#include <cstdlib>
#include <sstream>

namespace {

constexpr std::size_t kUsualLength = 100;

std::string formatArguments(const char* format, va_list arguments) {
    va_list again;
    // The first `vsnprintf` uses up `arguments`, so a second pass needs its own copy.
    va_copy(again, arguments);
    std::string text(kUsualLength, '\0');
    const int length = std::vsnprintf(text.data(), text.size(), format, arguments);
    // `vsnprintf` returns the full length even if the text was cut, or a negative number on an
    // error, which gives an empty text.
    text.resize(std::max(length, 0));
    // The terminating null takes one of the 100 places, so a text of 99 characters fits and one of
    // 100 has to be written again.
    if (text.size() >= kUsualLength) std::vsnprintf(text.data(), text.size() + 1, format, again);
    va_end(again);
    return text;
}

/// A placeholder, such as "%s" or "%03d", at the start of a text.
struct Placeholder {
    std::size_t length = 0;  ///< 0 if the sign starts no placeholder
    std::size_t digits = 0;  ///< the least length of a number, with its minus sign; zeros fill it up
};

Placeholder placeholderAt(std::string_view text) {
    if (text.starts_with("%s") || text.starts_with("%d")) return {2, 0};
    const auto isDigit = [](char c) { return c >= '0' && c <= '9'; };
    // Accepts only one digit for the width. No text needs more, and with a larger width a broken text could fill the
    // memory with zeros.
    if (text.size() >= 4 && text[1] == '0' && isDigit(text[2]) && text[3] == 'd') {
        return {4, static_cast<std::size_t>(text[2] - '0')};
    }
    return {};
}

std::string withZeros(const FormatValue& value, std::size_t digits) {
    std::string text = value.text;
    // Zeros go behind the minus sign: -5 with 3 digits becomes "-05". Longer numbers are never
    // cut.
    if (value.isNumber && text.size() < digits) text.insert(text.starts_with('-') ? 1 : 0, digits - text.size(), '0');
    return text;
}

}  // namespace

std::string formatString(const char* format, ...) {
    va_list arguments;
    va_start(arguments, format);
    std::string text = formatArguments(format, arguments);
    va_end(arguments);
    return text;
}

std::string fillFormat(std::string_view format, std::span<const FormatValue> values) {
    std::string result;
    while (!format.empty()) {
        // Without a percent sign, `find` gives `npos`, and `min` turns it into the rest of the
        // format.
        const std::size_t plain = std::min(format.find('%'), format.size());
        result += format.substr(0, plain);
        format.remove_prefix(plain);
        if (format.empty()) break;

        const Placeholder placeholder = placeholderAt(format);
        if (placeholder.length > 0 && !values.empty()) {
            result += withZeros(values.front(), placeholder.digits);
            values = values.subspan(1);
            format.remove_prefix(placeholder.length);
        } else {
            // Only the sign is consumed here, so a placeholder without a value comes out
            // unchanged: its letters follow as plain text.
            result += '%';
            format.remove_prefix(format.starts_with("%%") ? 2 : 1);
        }
    }
    return result;
}

const std::string& fillPlaceholders(std::string& out, const std::string& text,
                                    const std::vector<std::string>& replacements) {
    // Working on a copy lets `out` be the same string as `text` or one of the replacements.
    std::string filled = text;
    for (const std::string& replacement : replacements) {
        const std::size_t place = filled.find("%s");
        if (place == std::string::npos) break;
        filled.replace(place, 2, replacement);
    }
    return out = std::move(filled);
}

// Neither view may point into `text`, which changes while they are still in use.
void replaceAll(std::string& text, std::string_view search, std::string_view replacement) {
    // An empty search text is found at every position, so the loop would never end.
    if (search.empty()) return;
    for (std::size_t at = text.find(search); at != std::string::npos; at = text.find(search, at)) {
        text.replace(at, search.size(), replacement);
        at += replacement.size();
    }
}

std::vector<std::string>& splitString(const std::string& text, char separator, std::vector<std::string>& pieces) {
    std::istringstream stream(text);
    // "a,,b" gives "a", "" and "b"; an empty text gives no piece.
    for (std::string piece; std::getline(stream, piece, separator);) pieces.push_back(piece);
    return pieces;
}

std::vector<std::string> splitToVector(const std::string& text, char separator) {
    std::vector<std::string> pieces;
    splitString(text, separator, pieces);
    return pieces;
}

std::vector<int> splitToNumbers(const std::string& text, char separator) {
    std::vector<int> numbers;
    for (const std::string& piece : splitToVector(text, separator)) numbers.push_back(std::atoi(piece.c_str()));
    return numbers;
}

void splitByString(std::string_view text, std::string_view separator, std::vector<std::string>& pieces) {
    // An empty separator is never searched for, so the whole text becomes one piece. An empty text
    // also gives one piece, an empty one.
    for (std::size_t end; !separator.empty() && (end = text.find(separator)) != std::string_view::npos;) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    pieces.emplace_back(text);
}

std::string intToString(int value) {
    return std::to_string(value);
}

std::string shortVersionOf(const std::string& version) {
    const std::size_t dot = version.rfind('.');
    // A dot at the very start has nothing before it, so ".5" gives an empty text, too.
    return dot != version.npos && dot > 0 ? "v" + version.substr(0, dot) : "";
}
