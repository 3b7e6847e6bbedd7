#pragma once

#include "Component/cards/RZSelCard.h"

#include <functional>
#include <string>
#include <vector>

/// Burns the cards of a ring and throws their fire at the `center` card. Then plays `effect` on the `center` card;
/// `RZEllipseSprite::setViewType` explains the `viewType`.
/// `onEnd` runs once, even if nothing could be shown. It never runs if the cards are removed before the end.
void playCardMerge(const std::vector<engine::Ref<RZSelCard>>& cards, RZSelCard* center, const std::string& effect,
                   int viewType, std::function<void()> onEnd);
