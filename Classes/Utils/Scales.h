#pragma once

#include "Utils/RZDirector.h"

// Factors that scale lengths in the code to the player's screen. Don't use them for pictures, which the engine scales.

inline const tagResource& getCurrentResource() {
    return RZDirector::sharedDirector()->getResource();
}

/// The factor for a length that was chosen for a screen of 640 x 960.
inline float getResourceScale() {
    return getCurrentResource().resourceScale;
}
inline float getContentScale() {
    return getCurrentResource().contentScale;
}
inline float getScaleRatio() {
    return getResourceScale() / getCurrentResource().baseScale;
}

// Gaps between elements.
inline float scaledSize2() {
    return getResourceScale() * 2;
}
inline int scaledSize6() {
    return static_cast<int>(getResourceScale() * 6);
}
inline float scaledSize8() {
    return getResourceScale() * 8;
}
