#pragma once

#include "Protocol/CreateRoleRequest.h"
#include "engine/base/Object.h"

#include <functional>
#include <string>

/// `Question::key` of the request for a new role.
constexpr auto kNewRole = "role";

/// Asks the server for a new role, and then opens the game. `onRefused` runs with the reason if the server refuses.
/// Without an answer, the role may exist or not: the player has to log in again.
void createRole(const RZ::CreateRoleRequest& request, engine::Object* page,
                std::function<void(const std::string& reason)> onRefused);
