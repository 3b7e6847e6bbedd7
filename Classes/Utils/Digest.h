#pragma once

#include <string>

/// Writes the MD5 digest of `text` into `digest`, as 32 lower-case hexadecimal digits. If `text` is empty, `digest`
/// isn't changed. Use this only to make ids: MD5 doesn't protect secrets.
void md5Hex(const std::string& text, std::string& digest);
