/*
 * Decodes UTF-8 and tells which characters are blank or belong together. Callers run
 * nextCharacter() until the position reaches the text's end. They pass neighbours to areJoined()
 * to keep them on one line and, where possible, in one font.
 */
#include "engine/text/Utf8.h"

#include <hb.h>

#include <algorithm>
#include <utility>

namespace engine {

char32_t nextCharacter(std::string_view text, std::size_t& position) {
    const auto first = static_cast<unsigned char>(text[position++]);
    const std::size_t following = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
    // A malformed or cut-off sequence yields its first byte as a character. The position has then
    // moved by one byte, so the caller's loop still ends.
    if (following == 0 || position + following > text.size()) return first;
    // For the bytes E2 82 AC the mask is 0x0F, which leaves 2. The next bytes make it 0x82 and
    // then 0x20AC, the euro sign.
    char32_t character = first & (0x3F >> following);
    for (std::size_t i = 0; i < following; ++i) {
        const auto next = static_cast<unsigned char>(text[position + i]);
        if ((next & 0xC0) != 0x80) return first;
        character = character << 6 | (next & 0x3F);
    }
    position += following;
    return character;
}

bool isBlank(char32_t character) {
    constexpr std::pair<char32_t, char32_t> kBlanks[] = {{' ', ' '},       {0xA0, 0xA0},     {0xAD, 0xAD},
                                                         {0x2000, 0x200F}, {0x2028, 0x202F}, {0x205F, 0x206F},
                                                         {0x3000, 0x3000}, {0xFEFF, 0xFEFF}};
    return std::ranges::any_of(
        kBlanks, [&](const auto& range) { return range.first <= character && character <= range.second; });
}

bool areJoined(char32_t before, char32_t after) {
    constexpr char32_t kJoiner = 0x200D;
    const bool isSkinTone = 0x1F3FB <= after && after <= 0x1F3FF, isTag = 0xE0020 <= after && after <= 0xE007F;
    // Two of these characters form a flag. If they were separated, the second one would form another country's flag
    // with its next neighbour.
    const auto isHalfFlag = [](char32_t character) { return 0x1F1E6 <= character && character <= 0x1F1FF; };
    // The last test finds combining marks, such as accents, which take the script of the letter
    // before them.
    return before == kJoiner || isSkinTone || isTag || (isHalfFlag(before) && isHalfFlag(after)) ||
           hb_unicode_script(hb_unicode_funcs_get_default(), after) == HB_SCRIPT_INHERITED;
}

}  // namespace engine
