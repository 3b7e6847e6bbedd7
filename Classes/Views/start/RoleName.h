#pragma once

#include <string>

// What players are called.

/// Whether the server takes it, by its length.
bool isRoleNameValid(const std::string& name);
/// One that is; empty when the tables have none.
std::string makeRoleName();
