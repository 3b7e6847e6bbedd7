#pragma once

#include <string>

/// The MD5 digest of `text` in 32 lower-case hexadecimal digits; `digest` stays as it is for an empty text. Good for
/// making ids, but no protection for secrets.
void md5Hex(const std::string& text, std::string& digest);
