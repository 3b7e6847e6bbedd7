#include "engine/text/LineBreaker.h"

#include "engine/text/Utf8.h"

#include <algorithm>

namespace engine {

namespace {
bool isChinese(char32_t character) {
    return character >= 0x2E80;
}

/// Punctuation that belongs to what stands before it.
bool isClosing(char32_t character) {
    return std::u32string_view(U"，。、；：？！）】》」』”’…,.;:?!)]").find(character) != std::u32string_view::npos;
}

bool mayBreakBetween(char32_t before, char32_t after) {
    if (before == ' ' || after == ' ') return true;
    return (isChinese(before) || isChinese(after)) && !isClosing(after);
}

/// How many bytes of `text`, of which the first `fitting` characters fit on a line, go on that line.
std::size_t lineLength(std::string_view text, std::size_t fitting) {
    std::size_t position = 0, best = 0;
    char32_t before = 0;
    for (std::size_t count = 0; position < text.size(); ++count) {
        const std::size_t here = position;
        const char32_t character = nextCharacter(text, position);
        if (count > 0 && mayBreakBetween(before, character)) best = here;
        if (count == fitting) return best > 0 ? best : here;
        before = character;
    }
    return text.size();
}

std::string_view withoutBlanksBehind(std::string_view line) {
    return line.substr(0, line.find_last_not_of(' ') + 1);
}
}  // namespace

std::vector<std::string_view> breakLines(std::string_view text, const FittingCharacters& fitting) {
    std::vector<std::string_view> lines;
    while (true) {
        const std::size_t end = std::min(text.find('\n'), text.size());
        std::string_view paragraph = text.substr(0, end);
        while (fitting && !paragraph.empty()) {
            const std::size_t length = lineLength(paragraph, std::max<std::size_t>(1, fitting(paragraph)));
            if (length >= paragraph.size()) break;
            lines.push_back(withoutBlanksBehind(paragraph.substr(0, length)));
            paragraph.remove_prefix(std::min(paragraph.find_first_not_of(' ', length), paragraph.size()));
        }
        lines.push_back(paragraph);
        if (end == text.size()) return lines;
        text.remove_prefix(end + 1);
    }
}

}  // namespace engine
