/*
 * Turns a text into placed letters when the text or the font changes, so that drawing only passes
 * them on. Each such change runs `refresh`, which breaks the text into lines, and `addLine` places
 * their letters from the top line down. Without a font the list stays empty, so `draw` doesn't
 * reach for a missing texture.
 */
#include "engine/text/BitmapLabel.h"

#include "engine/text/LineBreaker.h"
#include "engine/text/Utf8.h"

#include <algorithm>

namespace engine {

BitmapLabel* BitmapLabel::create(const std::string& text, const std::string& fntFile, float width) {
    auto* label = createObject<BitmapLabel>();
    label->initWithText(text, fntFile, width);
    return label;
}

bool BitmapLabel::initWithText(const std::string& text, const std::string& fntFile, float width) {
    setAnchorPoint({0.5f, 0.5f});
    text_ = text;
    width_ = width;
    setFntFile(fntFile);
    return true;
}

void BitmapLabel::setString(const std::string& text) {
    if (text == text_) return;
    text_ = text;
    refresh();
}

void BitmapLabel::setFntFile(const std::string& fntFile) {
    font_ = BitmapFont::load(fntFile);
    refresh();
}

void BitmapLabel::refresh() {
    letters_.clear();
    setContentSize({});
    if (!font_ || text_.empty()) return;

    CountFitting countFitting;
    if (width_ > 0) {
        countFitting = [this](std::string_view text) {
            std::size_t position = 0, count = 0;
            // Counts characters, not bytes. With a width of 100 and advances of 40, the third
            // letter would reach 120, so 2 fit. Characters that the font lacks count too, but take
            // no room.
            for (float x = 0; position < text.size(); ++count) {
                const auto glyph = font_->glyph(nextCharacter(text, position));
                if (!glyph) continue;
                x += glyph->advance;
                if (x > width_) break;
            }
            return count;
        };
    }
    const auto lines = breakLines(text_, countFitting);
    const float height = font_->lineHeight() * static_cast<float>(lines.size());

    float widest = 0;
    for (std::size_t i = 0; i < lines.size(); ++i) {
        widest = std::max(widest, addLine(lines[i], height - font_->lineHeight() * static_cast<float>(i)));
    }
    setContentSize({widest, height});
}

float BitmapLabel::addLine(std::string_view line, float top) {
    float x = 0;
    char32_t before = 0;
    for (std::size_t position = 0; position < line.size();) {
        const char32_t character = nextCharacter(line, position);
        const auto glyph = font_->glyph(character);
        if (!glyph) continue;
        x += font_->kerning(before, character);
        // Here y points up, but the glyph's offset points down: with a top of 50, an offset of 5
        // and a height of 20, the corner lies at 25.
        const Point corner{x + glyph->offset.x, top - glyph->offset.y - glyph->rect.size.height};
        letters_.push_back({{corner, glyph->rect.size}, TextureMap::of(font_->texture(), glyph->rect)});
        x += glyph->advance;
        before = character;
    }
    return x;
}

void BitmapLabel::draw(DrawList& list, const Transform& world) {
    if (opacity_ == 0) return;
    for (const auto& [place, map] : letters_) list.addQuad(&font_->texture(), {}, place, map, world, color_, opacity_);
}

}  // namespace engine
