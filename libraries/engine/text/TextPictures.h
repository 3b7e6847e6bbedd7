#pragma once

#include "engine/drawing/SpriteFrame.h"
#include "engine/text/Label.h"

#include <list>
#include <map>
#include <string>

namespace engine {

struct TextPicture {
    /// As large as the style's box, where it has one. Holds no texture when there is nothing to see.
    Ref<SpriteFrame> letters;
    /// What has colours of its own, such as emoji, for the same place; null when there is nothing.
    Ref<SpriteFrame> colors;
};

/// Turns texts into white pictures, and keeps those used last, so that lists which make their rows again while they
/// scroll need not draw them again.
class TextPictures {
public:
    static TextPictures& shared();

    TextPicture pictureFor(const std::string& text, const TextStyle& style);
    static Size measure(const std::string& text, const TextStyle& style);

private:
    struct Entry {
        std::string key;
        TextPicture picture;
    };
    /// The one used last in front.
    std::list<Entry> entries_;
    std::map<std::string_view, std::list<Entry>::iterator> byKey_;
    std::size_t pixels_ = 0;
};

}  // namespace engine
