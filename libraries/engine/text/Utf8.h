#pragma once

#include <cstddef>
#include <string_view>

namespace engine {

/// The character at `position`, which moves behind it. A byte that starts none counts as one by itself.
char32_t nextCharacter(std::string_view text, std::size_t& position);

/// Nothing shows where it stands: a space of any width, or a sign without one.
bool isBlank(char32_t character);

}  // namespace engine
