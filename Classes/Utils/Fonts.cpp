#include "Utils/Fonts.h"

#include "Utils/RZDirector.h"

#include <algorithm>

int scaledFontSize(int size) {
    return static_cast<int>(RZDirector::sharedDirector()->getResource().resourceScale * static_cast<float>(size));
}

void shrinkToFit(engine::Label* label, engine::Size maxSize) {
    constexpr int kSmallest = 18;
    label->shrinkToFit(maxSize, std::min(label->getFontSize(), static_cast<float>(scaledFontSize(kSmallest))));
}
