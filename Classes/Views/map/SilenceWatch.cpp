#include "Views/map/SilenceWatch.h"

#include "Component/RZConfirmSprite.h"
#include "Data/Tips.h"
#include "Views/framework/LoadingLayer.h"

namespace {
constexpr float kPatience = 20;
}

void SilenceWatch::update(float elapsed, bool isWaiting) {
    if (!isWaiting) *this = {};
    // The server may go on only when the player has closed what it has opened, such as a story.
    if (!isWaiting || LoadingLayer::isAnythingToRead()) return;
    const bool wasPatient = seconds_ < kPatience;
    seconds_ += elapsed;
    if (wasPatient && seconds_ >= kPatience && !hasReason_) RZConfirmSprite::show(kNoAnswerText);
}

bool SilenceWatch::isOver() const {
    return seconds_ >= kPatience && !LoadingLayer::isAnythingToRead();
}
