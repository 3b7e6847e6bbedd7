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
    /// The characters that have colours of their own, such as emoji. They are drawn over the letters. Null when there
    /// are none.
    Ref<SpriteFrame> colors;
};

/// Turns texts into white pictures. Keeps those that were used last, since lists make the same rows again while they
/// scroll.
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
    /// The entry that was used last comes first.
    std::list<Entry> entries_;
    std::map<std::string_view, std::list<Entry>::iterator> byKey_;
    std::size_t pixels_ = 0;
};

}  // namespace engine
