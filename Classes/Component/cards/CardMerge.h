#pragma once

#include "Component/cards/RZSelCard.h"

#include <functional>
#include <string>
#include <vector>

/// Burns the cards of a ring, and lets their fire fly into the one in its middle, which the effect then strikes.
/// `atEnd` runs once, whatever can be shown.
void playCardMerge(const std::vector<engine::Ref<RZSelCard>>& cards, RZSelCard* center, const std::string& effect,
                   std::function<void()> atEnd);
