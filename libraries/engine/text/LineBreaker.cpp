#include "engine/text/LineBreaker.h"

#include "engine/text/Utf8.h"

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <limits>
#include <tuple>

namespace engine {

namespace {
bool isChinese(char32_t character) {
    return character >= 0x2E80;
}

/// Whether the character is punctuation that must stay on the line of the character before it.
bool isClosing(char32_t character) {
    return std::u32string_view(U"，。、；：？！）】》」』〕〉”’…,.;:?!)]").find(character) != std::u32string_view::npos;
}

/// Whether the character is punctuation that must stay on the line of the character after it.
bool isOpening(char32_t character) {
    return std::u32string_view(U"（【《「『〔〈“‘([").find(character) != std::u32string_view::npos;
}

bool mayBreakBetween(char32_t before, char32_t after) {
    if (before == ' ' || after == ' ') return true;
    if (areJoined(before, after)) return false;
    return (isChinese(before) || isChinese(after)) && !isOpening(before) && !isClosing(after);
}

std::string_view withoutBlanksBehind(std::string_view line) {
    return line.substr(0, line.find_last_not_of(' ') + 1);
}

/// The width of a character, in halves of a Chinese character's width.
int breadthOf(char32_t character) {
    return isChinese(character) ? 2 : 1;
}

/// Cuts a paragraph into as few lines as possible, all of about the same length, so that no single character is left
/// for a line of its own.
std::vector<std::string_view> breakEvenly(std::string_view paragraph, const CountFitting& countFitting) {
    std::vector<char32_t> characters;
    std::vector<std::size_t> offsets{0};
    for (std::size_t position = 0; position < paragraph.size(); offsets.push_back(position)) {
        characters.push_back(nextCharacter(paragraph, position));
    }
    const std::size_t count = characters.size();
    if (countFitting(paragraph) >= count) return {paragraph};

    const auto textBetween = [&](std::size_t from, std::size_t to) {
        return paragraph.substr(offsets[from], offsets[to] - offsets[from]);
    };
    const auto mayEndAt = [&](std::size_t end) {
        return end == count || mayBreakBetween(characters[end - 1], characters[end]);
    };

    /// The best way to cut the text from one character to the end.
    struct Way {
        int lines = 0;
        std::int64_t squares = 0;  ///< the sum of the lines' squared breadths; the smaller, the more even
        std::size_t end = 0, next = 0;
    };
    std::vector<Way> ways(count + 1);
    std::size_t reach = count;
    for (std::size_t start = count; start-- > 0;) {
        // The loop runs backwards. A line can't reach further than one that starts later, so the last `reach` is the
        // limit for this one.
        reach = std::min(reach, start + std::max<std::size_t>(1, countFitting(textBetween(start, reach))));
        bool breaksWord = true;
        for (std::size_t end = start + 1; end <= reach && breaksWord; ++end) breaksWord = !mayEndAt(end);

        Way best{.lines = std::numeric_limits<int>::max()};
        std::int64_t breadth = 0, breadthWithBlanks = 0;
        for (std::size_t end = start + 1; end <= reach; ++end) {
            breadthWithBlanks += breadthOf(characters[end - 1]);
            if (characters[end - 1] != ' ') breadth = breadthWithBlanks;
            if (!breaksWord && !mayEndAt(end)) continue;
            std::size_t next = end;
            while (next < count && characters[next] == ' ') ++next;
            const Way way{ways[next].lines + 1, ways[next].squares + breadth * breadth, end, next};
            // Between equally good ways, takes the one with the longer first line.
            if (std::tie(way.lines, way.squares) <= std::tie(best.lines, best.squares)) best = way;
        }
        ways[start] = best;
    }

    std::vector<std::string_view> lines;
    for (std::size_t start = 0; start < count; start = ways[start].next) {
        lines.push_back(withoutBlanksBehind(textBetween(start, ways[start].end)));
    }
    return lines;
}
}  // namespace

std::vector<std::string_view> breakLines(std::string_view text, const CountFitting& countFitting) {
    std::vector<std::string_view> lines;
    while (true) {
        const std::size_t end = std::min(text.find_first_of("\r\n"), text.size());
        const std::string_view paragraph = text.substr(0, end);
        if (countFitting) {
            std::ranges::copy(breakEvenly(paragraph, countFitting), std::back_inserter(lines));
        } else {
            lines.push_back(paragraph);
        }
        if (end == text.size()) return lines;
        text.remove_prefix(text.substr(end).starts_with("\r\n") ? end + 2 : end + 1);
    }
}

}  // namespace engine
