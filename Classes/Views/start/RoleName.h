#pragma once

#include <string>

// What players are called.

/// Whether the server takes it, by its length, and others can read it.
bool isRoleNameValid(const std::string& name);
/// There is something, but nothing that anybody can read.
bool isBlankName(const std::string& name);
/// One that is; empty when the tables have none.
std::string makeRoleName();
