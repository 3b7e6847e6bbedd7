#pragma once

#include "Utils/RZDirector.h"

// How lengths in the code grow with the screen. Art grows by itself.

inline const tagResource& getCurrentResource() {
    return RZDirector::sharedDirector()->getResource();
}

/// A length that was measured on the art's own screen is so many times as long here.
inline float getResourceScale() {
    return getCurrentResource().resourceScale;
}
inline float getContentScale() {
    return getCurrentResource().contentScale;
}
inline float getScaleRatio() {
    return getResourceScale() / getCurrentResource().baseScale;
}

// Gaps between things.
inline float scaledSize2() {
    return getResourceScale() * 2;
}
inline int scaledSize6() {
    return static_cast<int>(getResourceScale() * 6);
}
inline float scaledSize8() {
    return getResourceScale() * 8;
}
