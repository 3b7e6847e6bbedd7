#pragma once

#include <functional>
#include <string_view>
#include <vector>

namespace engine {

/// Returns how many of the text's first characters fit on one line.
using CountFitting = std::function<std::size_t(std::string_view text)>;

/// Cuts a text into lines at its line breaks, which may also be "\r\n", as web pages send them, or "\r". With
/// `countFitting`, each line that is too long is cut into lines of about the same length: at blanks and between Chinese
/// characters, and within a word only when the word alone is too long.
std::vector<std::string_view> breakLines(std::string_view text, const CountFitting& countFitting = {});

}  // namespace engine
