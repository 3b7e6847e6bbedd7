#pragma once

#include <cstddef>
#include <string_view>

namespace engine {

/// Returns the character at `position`, and moves `position` behind it. A byte that isn't valid UTF-8 counts as one
/// character.
char32_t nextCharacter(std::string_view text, std::size_t& position);

/// Whether the character is invisible: a space of any width, or a sign without width.
bool isBlank(char32_t character);

/// Whether both characters are seen as one, such as a letter with its accent, or a family of emoji.
bool areJoined(char32_t before, char32_t after);

}  // namespace engine
