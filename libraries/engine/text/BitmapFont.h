#pragma once

#include "engine/drawing/SpriteFrame.h"

#include <map>
#include <optional>
#include <string>

namespace engine {

/// The letters of a ".fnt" file, drawn on one picture. Sizes are in points.
class BitmapFont : public Object {
public:
    struct Glyph {
        Rect rect;      ///< in the picture, y downwards
        Point offset;   ///< from the line's top left corner, y downwards
        float advance;  ///< distance to the start of the next letter
    };

    /// Reads each file once. Null, with a log line, when there is no such font.
    static BitmapFont* load(const std::string& file);
    /// Lets `load` read all files anew, since they may have changed. Labels keep their fonts.
    static void forgetAll();

    Texture& texture() const { return *texture_; }
    float lineHeight() const;
    std::optional<Glyph> glyph(char32_t character) const;
    /// How far the second letter moves when it follows the first.
    float kerning(char32_t first, char32_t second) const;

private:
    bool read(const std::string& file);

    // As in the file: in pixels of the picture.
    Ref<Texture> texture_;
    float lineHeight_ = 0;
    std::map<char32_t, Glyph> glyphs_;
    std::map<std::pair<char32_t, char32_t>, float> kernings_;
};

}  // namespace engine
