#pragma once

#include "engine/drawing/Surface.h"
#include "engine/text/Fonts.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The pictures that a text is painted on. `letters` has the whole text in white.
struct TextPaper {
    SurfacePointer letters;
    /// The characters that have colours of their own, such as emoji, in these colours. Null when there are none.
    SurfacePointer colors;
};

/// A line of text in one font. Characters that the font lacks come from installed ones that have them.
class TextLine {
public:
    TextLine(std::string_view text, TTF_Font* font, float size);

    int width() const;
    /// How many of the first characters fit into a width of `room` pixels.
    std::size_t countFitting(int room) const;
    /// Whether some characters have colours of their own.
    bool isColored() const;
    void paint(TextPaper& paper, int left, int top) const;

private:
    /// Characters that follow each other in one font and one script.
    struct Part {
        Font font;
        unsigned script = 0;
        std::string text;
        std::size_t length = 0;  ///< in characters

        void append(std::string_view more, std::size_t characters) {
            text += more;
            length += characters;
        }
        bool isBlank() const { return text.find_first_not_of(' ') == text.npos; }
    };
    void add(char32_t before, char32_t character, std::string_view bytes, float size);
    static int widthOf(const Part& part);

    TTF_Font* font_;
    std::vector<Part> parts_;
};

}  // namespace engine
