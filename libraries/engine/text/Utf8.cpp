#include "engine/text/Utf8.h"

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

}  // namespace engine
