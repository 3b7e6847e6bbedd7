#include "Views/map/SilenceWatch.h"

#include "Component/RZConfirmSprite.h"
#include "Data/Tips.h"
#include "Views/framework/LoadingLayer.h"

namespace {
/// A server that has just started again may need nearly half a minute for its answer.
constexpr float kLatestAnswer = 30;
}  // namespace

void SilenceWatch::update(float elapsed, bool isWaiting) {
    if (!isWaiting) *this = {};
    // The server may go on only when the player has closed what it has opened, such as a story.
    if (!isWaiting || LoadingLayer::isAnythingToRead()) return;
    const bool wasPatient = seconds_ < kLongPatience;
    seconds_ += elapsed;
    if (wasPatient && seconds_ >= kLongPatience && !hasReason_) RZConfirmSprite::show(kNoAnswerText);
}

bool SilenceWatch::isOver() const {
    return seconds_ >= (hasReason_ ? kLongPatience : kLatestAnswer) && !LoadingLayer::isAnythingToRead();
}
