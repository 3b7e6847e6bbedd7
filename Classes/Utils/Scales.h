#pragma once

#include "Utils/RZDirector.h"

// Factors that fit lengths in the code to the screen. Pictures are scaled without them.

inline const tagResource& getCurrentResource() {
    return RZDirector::sharedDirector()->getResource();
}

/// The factor for a length that was measured on the design's screen of 640 x 960.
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
