#pragma once

#include <SDL_ttf.h>

#include <compare>
#include <map>
#include <string>
#include <utility>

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

/// Opens fonts by file or by plain name ("Arial"). If there is no file for a name, the system's Chinese font is used.
/// All fonts stay open.
class Fonts {
public:
    static Fonts& shared();

    /// Null, with a log line, when there is no font at all.
    TTF_Font* open(const std::string& name, float size);
    /// An installed font that has the character. Without one, `Font::font` is null.
    Font openWith(char32_t character, float size);

private:
    /// One of the fonts in a file.
    struct Face {
        std::string file;
        int index = 0;
        bool hasOneSize = false;
        bool isColored = false;
        auto operator<=>(const Face&) const = default;
    };
    static Face findInstalled(char32_t character);
    static const Face& chineseFace();

    TTF_Font* openFace(const Face& face, float size);
    const Face& faceFor(const std::string& name);

    std::map<std::string, Face> faces_;
    std::map<char32_t, Face> facesWith_;
    std::map<std::pair<Face, int>, TTF_Font*> fonts_;
};

}  // namespace engine
