#pragma once

#include "Component/cards/RZSelCard.h"

#include <functional>
#include <string>
#include <vector>

/// Burns the cards of a ring, throws their fire at the `center` card, and plays `effect` on that. `onEnd` runs once in
/// any case, also when nothing could be shown.
void playCardMerge(const std::vector<engine::Ref<RZSelCard>>& cards, RZSelCard* center, const std::string& effect,
                   std::function<void()> onEnd);
