#include "Utils/Resources.h"

#include "RZDirector.h"

std::string getResourcePath(std::string_view file) {
    return std::string(RZDirector::sharedDirector()->getResource().directory) + "/" + std::string(file);
}

namespace {
int scaled(float size) {
    return static_cast<int>(RZDirector::sharedDirector()->getResource().resourceScale * size);
}
}  // namespace

int fontSize18() {
    return scaled(18);
}
int fontSize25() {
    return scaled(25);
}
int fontSize30() {
    return scaled(30);
}
int fontSize36() {
    return scaled(36);
}
int fontSize40() {
    return scaled(40);
}
int fontSize46() {
    return scaled(46);
}
