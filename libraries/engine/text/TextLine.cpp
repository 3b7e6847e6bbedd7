#include "engine/text/TextLine.h"

#include "engine/text/Utf8.h"

#include <SDL_ttf.h>
#include <hb.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>

namespace engine {

namespace {
/// The character's script, such as Arabic, because some scripts join characters or change their sequence.
/// `HB_SCRIPT_UNKNOWN` for digits and signs, and for Latin, Chinese and similar letters, which need neither.
hb_script_t scriptOf(char32_t character) {
    const bool isLatin = character < 0x590,
               isChinese = (0x2E80 <= character && character < 0xFB00) || 0x20000 <= character;
    if (isLatin || isChinese) return HB_SCRIPT_UNKNOWN;
    auto* unicode = hb_unicode_funcs_get_default();
    // Digits run from left to right everywhere.
    if (hb_unicode_general_category(unicode, character) == HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER)
        return HB_SCRIPT_UNKNOWN;
    const hb_script_t script = hb_unicode_script(unicode, character);
    return script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED ? HB_SCRIPT_UNKNOWN : script;
}

bool runsLeft(unsigned script) {
    return hb_script_get_horizontal_direction(static_cast<hb_script_t>(script)) == HB_DIRECTION_RTL;
}

/// Sets the font to this script, since the last call may have set another one.
TTF_Font* prepared(const Font& font, unsigned script) {
    std::array<char, 5> name{};
    hb_tag_to_string(script, name.data());
    TTF_SetFontScriptName(font.font, name.data());
    TTF_SetFontDirection(font.font, runsLeft(script) ? TTF_DIRECTION_RTL : TTF_DIRECTION_LTR);
    return font.font;
}

int scaled(int length, float scale) {
    return static_cast<int>(std::ceil(static_cast<float>(length) * scale));
}

SurfacePointer makePaper(int width, int height) {
    return SurfacePointer(SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32));
}

/// The average colour and opacity of a part of a picture, as RGBA bytes.
std::array<std::uint8_t, 4> meanOf(const SDL_Surface& picture, const SDL_Rect& part) {
    std::array<unsigned, 4> sums{};
    for (int y = part.y; y < part.y + part.h; ++y) {
        const auto* row = static_cast<const std::uint8_t*>(picture.pixels) + std::ptrdiff_t{y} * picture.pitch;
        for (int x = part.x; x < part.x + part.w; ++x) {
            const std::uint8_t* pixel = row + std::ptrdiff_t{4} * x;
            for (int i = 0; i < 3; ++i) sums[i] += unsigned{pixel[i]} * pixel[3];
            sums[3] += pixel[3];
        }
    }
    const unsigned opacity = std::max(sums[3], 1u), count = static_cast<unsigned>(part.w * part.h);
    const auto channel = [](unsigned value) { return static_cast<std::uint8_t>(value); };
    return {channel(sums[0] / opacity), channel(sums[1] / opacity), channel(sums[2] / opacity),
            channel(sums[3] / count)};
}

/// Scales a picture by averaging its pixels. SDL would leave some of them out.
SurfacePointer resized(const SDL_Surface& picture, int width, int height) {
    SurfacePointer result = makePaper(width, height);
    if (!result) return nullptr;
    for (int y = 0; y < height; ++y) {
        const int top = y * picture.h / height, bottom = std::max(top + 1, (y + 1) * picture.h / height);
        auto* row = static_cast<std::uint8_t*>(result->pixels) + std::ptrdiff_t{y} * result->pitch;
        for (int x = 0; x < width; ++x) {
            const int left = x * picture.w / width, right = std::max(left + 1, (x + 1) * picture.w / width);
            std::ranges::copy(meanOf(picture, {left, top, right - left, bottom - top}), row + std::ptrdiff_t{4} * x);
        }
    }
    return result;
}

void makeWhite(SDL_Surface& picture) {
    for (int y = 0; y < picture.h; ++y) {
        auto* row = static_cast<std::uint8_t*>(picture.pixels) + std::ptrdiff_t{y} * picture.pitch;
        for (std::ptrdiff_t i = 0; i < std::ptrdiff_t{4} * picture.w; i += 4) std::fill_n(row + i, 3, 255);
    }
}

/// Copies a picture to the paper. It replaces the pixels there, without blending.
void put(SDL_Surface& picture, SDL_Surface& paper, SDL_Rect place) {
    SDL_SetSurfaceBlendMode(&picture, SDL_BLENDMODE_NONE);
    SDL_BlitSurface(&picture, nullptr, &paper, &place);
}
}  // namespace

TextLine::TextLine(std::string_view text, TTF_Font* font, float size) : font_(font) {
    char32_t before = 0;
    for (std::size_t position = 0; position < text.size();) {
        const std::size_t start = position;
        const char32_t character = nextCharacter(text, position);
        add(before, character, text.substr(start, position - start), size);
        before = character;
    }
}

void TextLine::add(char32_t before, char32_t character, std::string_view bytes, float size) {
    const auto has = [character](TTF_Font* font) { return TTF_GlyphIsProvided32(font, character) != 0; };
    const bool shows = character >= ' ' && !isBlank(character);
    if (!parts_.empty() && areJoined(before, character) && (!shows || has(parts_.back().font.font))) {
        return parts_.back().append(bytes, 1);
    }
    Font font{font_};
    if (shows && !has(font_)) {
        if (const Font other = Fonts::shared().openWith(character, size); other.font) font = other;
    }
    const unsigned script = scriptOf(character);
    const auto goesOn = [&](const Part& part) { return part.font.font == font.font && part.script == script; };
    // Words that run from right to left, and the blanks between them, form one part.
    if (parts_.size() > 1 && runsLeft(script) && goesOn(parts_.end()[-2]) && parts_.back().isBlank()) {
        const Part blanks = std::move(parts_.back());
        parts_.pop_back();
        parts_.back().append(blanks.text, blanks.length);
    }
    if (parts_.empty() || !goesOn(parts_.back())) parts_.push_back({font, script});
    parts_.back().append(bytes, 1);
}

int TextLine::widthOf(const Part& part) {
    int width = 0;
    TTF_SizeUTF8(prepared(part.font, part.script), part.text.c_str(), &width, nullptr);
    return scaled(width, part.font.scale);
}

int TextLine::width() const {
    int width = 0;
    for (const Part& part : parts_) width += widthOf(part);
    return width;
}

std::size_t TextLine::countFitting(int room) const {
    std::size_t fitting = 0;
    for (const Part& part : parts_) {
        int extent = 0, count = 0;
        const auto ownRoom = static_cast<int>(static_cast<float>(room) / part.font.scale);
        TTF_MeasureUTF8(prepared(part.font, part.script), part.text.c_str(), ownRoom, &extent, &count);
        // Some versions of SDL_ttf count a rare character as four when the whole text fits.
        const std::size_t ownFitting = std::min(static_cast<std::size_t>(count), part.length);
        fitting += ownFitting;
        if (ownFitting < part.length) break;
        room -= scaled(extent, part.font.scale);
    }
    return fitting;
}

bool TextLine::isColored() const {
    return std::ranges::any_of(parts_, [](const Part& part) { return part.font.isColored; });
}

void TextLine::paint(TextPaper& paper, int left, int top) const {
    // Clips to the height of the line's own font. Characters from a higher font would otherwise overwrite the line
    // above.
    const SDL_Rect ownPlace{left, top, paper.letters->w, TTF_FontHeight(font_)};
    SDL_SetClipRect(paper.letters.get(), &ownPlace);
    for (const Part& part : parts_) {
        const auto& [font, scale, isColored] = part.font;
        SurfacePointer picture(
            TTF_RenderUTF8_Blended(prepared(part.font, part.script), part.text.c_str(), {255, 255, 255, 255}));
        if (!picture) continue;
        const int above = scaled(TTF_FontAscent(font), scale);
        const SDL_Rect place{left, top + TTF_FontAscent(font_) - above, 0, 0};
        if (scale != 1 || isColored) picture = toRgba(std::move(picture), part.text.c_str());
        if (scale != 1 && picture) picture = resized(*picture, scaled(picture->w, scale), scaled(picture->h, scale));
        if (!picture) continue;
        left += picture->w;
        if (isColored) {
            if (!paper.colors) paper.colors = makePaper(paper.letters->w, paper.letters->h);
            if (paper.colors) put(*picture, *paper.colors, place);
            makeWhite(*picture);
        }
        put(*picture, *paper.letters, place);
    }
    SDL_SetClipRect(paper.letters.get(), nullptr);
}

}  // namespace engine
