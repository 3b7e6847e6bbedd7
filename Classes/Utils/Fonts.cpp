#include "Utils/Fonts.h"

#include "Utils/RZDirector.h"

#include <algorithm>

int scaledFontSize(int size) {
    return static_cast<int>(RZDirector::sharedDirector()->getResource().resourceScale * static_cast<float>(size));
}

void shrinkToFit(engine::Label* label, engine::Size maxSize) {
    // Most texts of several lines can't be read anywhere else, so they get even smaller before they are cut off.
    const int smallest = maxSize.height > 0 ? 13 : 18;
    label->shrinkToFit(maxSize, std::min(label->getFontSize(), static_cast<float>(scaledFontSize(smallest))));
}
