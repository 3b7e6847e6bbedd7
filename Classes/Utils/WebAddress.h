#pragma once

#include <string>
#include <string_view>

/// Encodes a text as a part of a web address. Characters in `kept` stay as they are.
std::string percentEncoded(std::string_view text, std::string_view kept = {});

/// The address without its secret parts, so that it can be logged: without the query, and without a user name and
/// password.
std::string addressForLog(const std::string& address);
