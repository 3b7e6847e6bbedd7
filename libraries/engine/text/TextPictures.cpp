#include "engine/text/TextPictures.h"

#include "engine/base/Log.h"
#include "engine/text/Fonts.h"
#include "engine/text/LineBreaker.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <sstream>

namespace engine {

namespace {
constexpr std::size_t kKeptPixels = 4'000'000;

/// A text cut into lines, with the size of them all.
struct Block {
    TTF_Font* font = nullptr;
    std::vector<std::string> lines;
    int width = 0, height = 0;
    int lineHeight = 0;
};

int widthOf(TTF_Font* font, const std::string& line) {
    int width = 0;
    TTF_SizeUTF8(font, line.c_str(), &width, nullptr);
    return width;
}

Block layOut(const std::string& text, const TextStyle& style) {
    Block block;
    if (text.empty()) return block;
    block.font = Fonts::shared().open(style.font, style.size, text);
    if (!block.font) return block;
    FittingCharacters fitting;
    if (style.box.width > 0) {
        fitting = [&](std::string_view rest) {
            int extent = 0, count = 0;
            TTF_MeasureUTF8(block.font, std::string(rest).c_str(), static_cast<int>(style.box.width), &extent, &count);
            return static_cast<std::size_t>(count);
        };
    }
    for (const auto line : breakLines(text, fitting)) {
        block.lines.emplace_back(line);
        block.width = std::max(block.width, widthOf(block.font, block.lines.back()));
    }
    block.lineHeight = std::max(TTF_FontHeight(block.font), TTF_FontLineSkip(block.font));
    block.height = block.lineHeight * static_cast<int>(block.lines.size());
    return block;
}

/// Where something `length` long starts in `space`, for an alignment that counts from 0 at the start to 2 at the end.
template <class Alignment>
int startIn(int space, int length, Alignment alignment) {
    return (space - length) * static_cast<int>(alignment) / 2;
}

/// `height` may be less than the block's: what doesn't fit is cut off.
SDL_Surface* paint(const Block& block, int height, const TextStyle& style) {
    SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, block.width, height, 32, SDL_PIXELFORMAT_RGBA32);
    if (!picture) return nullptr;
    int y = startIn(height, block.height, style.vertical);
    for (const auto& line : block.lines) {
        if (SDL_Surface* painted =
                line.empty() ? nullptr : TTF_RenderUTF8_Blended(block.font, line.c_str(), {255, 255, 255, 255})) {
            SDL_Rect place{startIn(block.width, painted->w, style.horizontal), y, 0, 0};
            SDL_SetSurfaceBlendMode(painted, SDL_BLENDMODE_NONE);
            SDL_BlitSurface(painted, nullptr, picture, &place);
            SDL_FreeSurface(painted);
        }
        y += block.lineHeight;
    }
    return picture;
}

SpriteFrame* makeFrame(const std::string& text, const TextStyle& style) {
    const Block block = layOut(text, style);
    const Size box{style.box.width > 0 ? style.box.width : static_cast<float>(block.width),
                   style.box.height > 0 ? style.box.height : static_cast<float>(block.height)};
    const int height = std::min(block.height, static_cast<int>(std::ceil(box.height)));
    Texture* texture = nullptr;
    if (block.width > 0 && height > 0)
        texture = Texture::create(paint(block, height, style), text, Texture::Pixels::Window);
    if (!texture) return SpriteFrame::create(nullptr, {}, false, {}, box);
    const Size size = texture->getContentSize();
    // The alignment counts down from the top, the offset up from the middle.
    const float right = (box.width - size.width) * (static_cast<float>(style.horizontal) - 1) / 2;
    const float up = (box.height - size.height) * (1 - static_cast<float>(style.vertical)) / 2;
    return SpriteFrame::create(texture, {{}, size}, false, {right, up}, box);
}

std::string keyFor(const std::string& text, const TextStyle& style) {
    std::ostringstream key;
    key << style.font << '\n'
        << style.size << ' ' << style.box.width << ' ' << style.box.height << ' ' << static_cast<int>(style.horizontal)
        << static_cast<int>(style.vertical) << '\n'
        << text;
    return key.str();
}

std::size_t pixelsOf(const SpriteFrame& frame) {
    const Texture* texture = frame.getTexture();
    return texture ? std::size_t{1} * texture->pixelWidth() * texture->pixelHeight() : 0;
}
}  // namespace

TextPictures& TextPictures::shared() {
    static auto* instance = new TextPictures;
    return *instance;
}

SpriteFrame* TextPictures::frameFor(const std::string& text, const TextStyle& style) {
    std::string key = keyFor(text, style);
    if (const auto known = byKey_.find(key); known != byKey_.end()) {
        entries_.splice(entries_.begin(), entries_, known->second);
        return entries_.front().frame.get();
    }
    SpriteFrame* frame = makeFrame(text, style);
    entries_.push_front({std::move(key), frame});
    byKey_.emplace(entries_.front().key, entries_.begin());
    pixels_ += pixelsOf(*frame);
    while (pixels_ > kKeptPixels && entries_.size() > 1) {
        pixels_ -= pixelsOf(*entries_.back().frame);
        byKey_.erase(entries_.back().key);
        entries_.pop_back();
    }
    return frame;
}

Size TextPictures::measure(const std::string& text, const TextStyle& style) {
    const Block block = layOut(text, style);
    return {static_cast<float>(block.width), static_cast<float>(block.height)};
}

}  // namespace engine
