#include "engine/text/Utf8.h"

#include <algorithm>
#include <utility>

namespace engine {

char32_t nextCharacter(std::string_view text, std::size_t& position) {
    const auto first = static_cast<unsigned char>(text[position++]);
    const std::size_t following = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
    if (following == 0 || position + following > text.size()) return first;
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

}  // namespace engine
