#pragma once

#include <cstddef>
#include <string_view>

namespace engine {

/// The character at `position`, which moves behind it. A byte that starts none counts as one by itself.
char32_t nextCharacter(std::string_view text, std::size_t& position);

/// Nothing shows where it stands: a space of any width, or a sign without one.
bool isBlank(char32_t character);

/// Both are seen as one: a letter with its accent, or a family of emoji.
bool areJoined(char32_t before, char32_t after);

}  // namespace engine
