#include "Utils/RZDirector.h"

#include "Utils/MissingPictures.h"
#include "Utils/Text.h"
#include "engine/base/Log.h"
#include "engine/drawing/MissingPicture.h"

namespace {
// On a screen whose width is between these two values, the art is shown at its own size.
constexpr float kNarrowestUnscaled = 640;
constexpr float kWidestUnscaled = 768;
}  // namespace

RZDirector* RZDirector::sharedDirector() {
    static auto* instance = new RZDirector;
    return instance;
}

void RZDirector::setScreenSize(engine::Size size) {
    screenSize_ = size;
    resource_ = {};
    isAutoScale_ = size.width < kNarrowestUnscaled || size.width > kWidestUnscaled;
    contentScaleFactor_ = 1;
    if (isAutoScale_) {
        // Scales the art to the screen's width or to its height, whichever makes it smaller, so that all of it fits.
        const engine::Size art = resource_.designSize;
        const bool fitsWidth = size.width / art.width < size.height / art.height;
        contentScaleFactor_ = fitsWidth ? art.width / size.width : art.height / size.height;
        resource_.contentSize = {art.width / contentScaleFactor_, art.height / contentScaleFactor_};
        resource_.resourceScale = resource_.baseScale / contentScaleFactor_;
    }
    engine::setSizeOfMissing(sizeOfMissingPicture);
    engine::log("ScreenSize: (%f,%f) contentSize: (%f,%f) contentScaleFactor:%f scale:%f", size.width, size.height,
                resource_.contentSize.width, resource_.contentSize.height, contentScaleFactor_,
                resource_.resourceScale);
}

const std::string& RZDirector::getShortVersion() {
    if (shortVersion_.empty()) shortVersion_ = shortVersionOf(version_);
    return shortVersion_;
}

void RZDirector::setBackgroundMusic(const std::string& track) {
    if (!isPause_) pauseBackgroundMusic_.clear();
    backgroundMusic_ = track;
    if (pauseBackgroundMusic_ == track) isPause_ = false;
}

void RZDirector::pauseBackgroundMusic() {
    isPause_ = true;
    pauseBackgroundMusic_ = backgroundMusic_;
}
