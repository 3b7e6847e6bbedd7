#include "Utils/Fonts.h"

#include "Utils/RZDirector.h"

int scaledFontSize(int size) {
    return static_cast<int>(RZDirector::sharedDirector()->getResource().resourceScale * static_cast<float>(size));
}
