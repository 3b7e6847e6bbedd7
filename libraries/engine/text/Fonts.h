#pragma once

#include <SDL_ttf.h>

#include <compare>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace engine {

/// A font at some size.
struct Font {
    TTF_Font* font = nullptr;
    /// How much to scale the characters to get the wanted size. Not 1 for an emoji font whose pictures exist in only
    /// one size.
    float scale = 1;
    /// Its characters may have colours of their own.
    bool isColored = false;
};

/// One of the fonts in a file of the device.
struct FontFace {
    std::string file;
    int index = 0;
    bool hasOneSize = false;  ///< its characters are pictures, as those of many emoji fonts
    bool isColored = false;   ///< its characters may have colours of their own
    auto operator<=>(const FontFace&) const = default;
};

/// Opens fonts by file or by plain name ("Arial"). If there is no file for a name, the device's Chinese font is used.
/// All fonts stay open.
class Fonts {
public:
    static Fonts& shared();

    /// Sets the device's fonts. Each character comes from the first one that has it. To be called by the host before
    /// the first text is shown.
    void setInstalled(std::vector<FontFace> faces) { installed_ = std::move(faces); }

    /// Null, with a log line, when there is no font at all.
    TTF_Font* open(const std::string& name, float size);
    /// An installed font that has the character. Without one, `Font::font` is null.
    Font openWith(char32_t character, float size);

private:
    TTF_Font* openFace(const FontFace& face, float size);
    const FontFace& faceFor(const std::string& name);
    /// An installed font that has the character. If none has it, returns another font.
    const FontFace& faceWith(char32_t character);
    const FontFace& chineseFace() { return faceWith(U'的'); }

    std::vector<FontFace> installed_;
    std::map<std::string, FontFace> faces_;
    std::map<char32_t, FontFace> facesWith_;
    std::map<std::pair<FontFace, int>, TTF_Font*> fonts_;
};

}  // namespace engine
