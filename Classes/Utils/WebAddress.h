#pragma once

#include <string>
#include <string_view>

/// Encodes a text as a part of a web address. Characters in `kept` stay as they are.
std::string percentEncoded(std::string_view text, std::string_view kept = {});

/// The address without what may be secret in it: a query, and a name with its password. For the log.
std::string addressForLog(const std::string& address);
