/*
 * Turns texts into sprite frames and keeps these in a cache ordered by last use. On a miss,
 * pictureFor() lets makePicture() lay out the lines at once, since the size must be known, and
 * hand the painting to the textures as a callback. measure() runs the same layout without the
 * cache. The list owns the entries and the map points into it, so both must change together.
 */
#include "engine/text/TextPictures.h"

#include "engine/text/Fonts.h"
#include "engine/text/LineBreaker.h"
#include "engine/text/TextLine.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cmath>
#include <sstream>

namespace engine {

namespace {
constexpr std::size_t kKeptPixels = 4'000'000;

/// A text that is cut into lines, and the size of the whole text.
struct Block {
    std::vector<TextLine> lines;
    int width = 0, height = 0;
    int lineHeight = 0;
};

Block layOut(const std::string& text, const TextStyle& style) {
    Block block;
    // An empty text, like a font that can't be opened, gives a block without lines and with a size
    // of 0.
    if (text.empty()) return block;
    TTF_Font* font = Fonts::shared().open(style.font, style.size);
    if (!font) return block;
    for (const auto line : TextPictures::wrap(text, style)) {
        block.lines.emplace_back(line, font, style.size);
        block.width = std::max(block.width, block.lines.back().width());
    }
    // Takes the larger value, because a line is painted up to the font's full height and would
    // otherwise overwrite the next one.
    block.lineHeight = std::max(TTF_FontHeight(font), TTF_FontLineSkip(font));
    block.height = block.lineHeight * static_cast<int>(block.lines.size());
    return block;
}

/// The start of something `length` long within `space`. `alignment` goes from 0 (at the start) to 2 (at the end).
template <class Alignment>
int startIn(int space, int length, Alignment alignment) {
    // A length of 40 in a space of 100 starts at 0, 30 or 60. The result is negative when the
    // length is greater: 80 in 50, centred, starts at -15, so both ends are cut off.
    return (space - length) * static_cast<int>(alignment) / 2;
}

/// Paints the text on a picture of this height. What doesn't fit is cut off.
TextPaper paint(const Block& block, int height, const TextStyle& style) {
    TextPaper paper{SurfacePointer(SDL_CreateRGBSurfaceWithFormat(0, block.width, height, 32, SDL_PIXELFORMAT_RGBA32))};
    if (!paper.letters) return paper;
    int y = startIn(height, block.height, style.vertical);
    for (const TextLine& line : block.lines) {
        line.paint(paper, startIn(block.width, line.width(), style.horizontal), y);
        y += block.lineHeight;
    }
    return paper;
}

/// Paints the text only when it becomes visible, because most texts of a long list never do.
TextPicture makePicture(const std::string& text, const TextStyle& style) {
    // Shared, because the paint callbacks outlive this call and need the lines later.
    const auto block = std::make_shared<const Block>(layOut(text, style));
    const Size box{style.box.width > 0 ? style.box.width : static_cast<float>(block->width),
                   style.box.height > 0 ? style.box.height : static_cast<float>(block->height)};
    const int height = std::min(block->height, static_cast<int>(std::ceil(box.height)));
    const auto frameOf = [&](SurfacePointer TextPaper::*layer) {
        // Copies all it uses. Each layer paints the whole text anew and keeps just its own
        // surface.
        const auto paintLayer = [=] { return paint(*block, height, style).*layer; };
        Texture* texture = Texture::create(block->width, height, paintLayer, text);
        // Even without a texture the frame gets the box's size, so nodes placed by the label stay
        // right.
        if (!texture) return SpriteFrame::create(nullptr, {}, false, {}, box);
        const Size size = texture->getContentSize();
        // The values of VerticalAlignment grow from top to bottom, but y grows upwards: hence 1 - value.
        const float right = (box.width - size.width) * (static_cast<float>(style.horizontal) - 1) / 2;
        // The offset counts from the middle: a picture 40 high in a box of 100 moves by 30 for
        // Top, 0 for Center and -30 for Bottom.
        const float up = (box.height - size.height) * (1 - static_cast<float>(style.vertical)) / 2;
        return SpriteFrame::create(texture, {{}, size}, false, {right, up}, box);
    };
    const bool isColored = std::ranges::any_of(block->lines, &TextLine::isColored);
    return {frameOf(&TextPaper::letters), isColored ? frameOf(&TextPaper::colors) : nullptr};
}

std::string keyFor(const std::string& text, const TextStyle& style) {
    std::ostringstream key;
    // The text comes last, so line breaks and digits in it can't be mistaken for a part of the
    // style.
    key << style.font << '\n'
        << style.size << ' ' << style.box.width << ' ' << style.box.height << ' ' << static_cast<int>(style.horizontal)
        << static_cast<int>(style.vertical) << '\n'
        << text;
    return key.str();
}

std::size_t pixelsOf(const TextPicture& picture) {
    const Texture* texture = picture.letters->getTexture();
    return texture ? std::size_t{picture.colors ? 2u : 1u} * texture->pixelWidth() * texture->pixelHeight() : 0;
}
}  // namespace

TextPictures& TextPictures::shared() {
    static auto* instance = new TextPictures;
    return *instance;
}

TextPicture TextPictures::pictureFor(const std::string& text, const TextStyle& style) {
    std::string key = keyFor(text, style);
    if (const auto known = byKey_.find(key); known != byKey_.end()) {
        // Moves the entry to the front without copying it, so the iterator and the key's view in
        // the map stay valid.
        entries_.splice(entries_.begin(), entries_, known->second);
        return entries_.front().picture;
    }
    const TextPicture picture = makePicture(text, style);
    entries_.push_front({std::move(key), picture});
    // The map's key is a view, so it must point to the string in the list, not to the local one,
    // which has been moved away.
    byKey_.emplace(entries_.front().key, entries_.begin());
    pixels_ += pixelsOf(picture);
    // Drops the entries unused for longest. The new one stays even if it exceeds the limit alone.
    while (pixels_ > kKeptPixels && entries_.size() > 1) {
        pixels_ -= pixelsOf(entries_.back().picture);
        // Must come before pop_back(), which destroys the string that the map's key points to.
        byKey_.erase(entries_.back().key);
        entries_.pop_back();
    }
    return picture;
}

// The lines are views into the text, so they are valid only as long as its characters are.
std::vector<std::string_view> TextPictures::wrap(std::string_view text, const TextStyle& style) {
    TTF_Font* font = Fonts::shared().open(style.font, style.size);
    if (!font || style.box.width <= 0) return breakLines(text);
    return breakLines(text, [&](std::string_view rest) {
        return TextLine(rest, font, style.size).countFitting(static_cast<int>(style.box.width));
    });
}

Size TextPictures::measure(const std::string& text, const TextStyle& style) {
    const Block block = layOut(text, style);
    return {static_cast<float>(block.width), static_cast<float>(block.height)};
}

}  // namespace engine
