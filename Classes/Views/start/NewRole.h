#pragma once

#include "Protocol/CreateRoleRequest.h"
#include "engine/base/Object.h"

#include <functional>
#include <string>

/// The key of the question.
constexpr auto kNewRole = "role";

/// Asks for a role, and lets its player into the game. `refused` runs with the reason when there won't be one. Without
/// an answer nobody knows whether there is one: the player logs in anew, and finds out.
void createRole(const RZ::CreateRoleRequest& request, engine::Object* page,
                std::function<void(const std::string& reason)> refused);
