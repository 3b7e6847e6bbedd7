/*
 * Makes frames without a texture, sized by an exchangeable function or else as a square a tenth of
 * the window's width.
 */
#include "engine/drawing/MissingPicture.h"

#include "engine/scene/Director.h"

namespace engine {

namespace {
std::function<Size(const std::string& name)>& sizeOfMissing() {
    static std::function<Size(const std::string& name)> sizeOf;
    return sizeOf;
}
}  // namespace

SpriteFrame* createMissingFrame(const std::string& name) {
    // An empty function must not be called, as that would throw an exception.
    const Size known = sizeOfMissing() ? sizeOfMissing()(name) : Size{};
    const float side = Director::shared().getWinSize().width / 10;
    return SpriteFrame::create(nullptr, {{}, known == Size{} ? Size{side, side} : known});
}

void setSizeOfMissing(std::function<Size(const std::string& name)> sizeOf) {
    sizeOfMissing() = std::move(sizeOf);
}

}  // namespace engine
