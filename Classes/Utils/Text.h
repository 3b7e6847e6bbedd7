#pragma once

#include <concepts>
#include <span>
#include <string>
#include <string_view>
#include <vector>

/// printf-style formatting for formats written in the code. For a text that comes from a table, a file or the
/// server use `fillFormat`.
std::string formatString(const char* format, ...) __attribute__((format(printf, 1, 2)));

/// A value for `fillFormat`, which replaces one placeholder: a text or a whole number.
struct FormatValue {
    FormatValue(std::string_view value) : text(value) {}
    FormatValue(const std::string& value) : text(value) {}
    FormatValue(const char* value) : text(value ? value : "") {}
    FormatValue(std::integral auto number) : text(std::to_string(number)), isNumber(true) {}

    std::string text;
    bool isNumber = false;
};

std::string fillFormat(std::string_view format, std::span<const FormatValue> values);

/// Replaces the placeholders `%s`, `%d` and `%0Nd` by the values, one after the other. It is safe for texts from
/// outside the code: the type of the value decides how it is written, even if the placeholder is meant for another
/// type. `%%` becomes `%`. If there are too few values, the last placeholders stay.
template <class... Values>
requires(std::constructible_from<FormatValue, const Values&>&&...) std::string
    fillFormat(std::string_view format, const Values&... values) {
    const std::vector<FormatValue> list{FormatValue(values)...};
    return fillFormat(format, std::span(list));
}

/// Replaces the first "%s" by the first string, then the first remaining "%s" by the second string, and so on. A "%s"
/// inside an inserted string can be replaced, too. If there are too few strings, the last "%s" stay.
const std::string& fillPlaceholders(std::string& out, const std::string& text,
                                    const std::vector<std::string>& replacements);

/// Replaces every occurrence of `search`. An occurrence inside an inserted `replacement` isn't replaced again.
void replaceAll(std::string& text, std::string_view search, std::string_view replacement);

/// Appends the pieces between the separators. A separator at the very end adds no empty last piece.
std::vector<std::string>& splitString(const std::string& text, char separator, std::vector<std::string>& pieces);
std::vector<std::string> splitToVector(const std::string& text, char separator);
/// Splits a text into whole numbers; a piece that isn't a number gives 0.
std::vector<int> splitToNumbers(const std::string& text, char separator);
/// Appends the pieces between the separators. A separator at the very end adds an empty last piece.
void splitByString(std::string_view text, std::string_view separator, std::vector<std::string>& pieces);

std::string intToString(int value);

/// The version without its last part: "v1.2" for "1.2.3". Two versions are compatible if this part is the same. Empty
/// if the version has only one part.
std::string shortVersionOf(const std::string& version);
