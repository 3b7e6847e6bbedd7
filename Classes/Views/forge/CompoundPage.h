#pragma once

#include "engine/scene/Node.h"

#include <functional>

/// The forge's page where fragments are joined, as an opener's `view`.
std::function<engine::Node*()> makeCompoundPage();
