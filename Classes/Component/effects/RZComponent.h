#pragma once

#include "Component/effects/RZElementCache.h"

/// A drawn effect: what "effect/NAME.json" describes. The effect cache makes it, and keeps it for the next play.
class RZComponent : public engine::Node {};
