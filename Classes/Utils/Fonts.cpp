#include "Utils/Fonts.h"

#include "Utils/RZDirector.h"

#include <algorithm>

int scaledFontSize(int size) {
    return static_cast<int>(RZDirector::sharedDirector()->getResource().resourceScale * static_cast<float>(size));
}

void keepReadable(engine::Label* label, engine::Size room) {
    constexpr int kSmallest = 18;
    label->keepWithin(room, std::min(label->getFontSize(), static_cast<float>(scaledFontSize(kSmallest))));
}
