#pragma once

#include "engine/drawing/SpriteFrame.h"
#include "engine/text/Label.h"

#include <list>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct TextPicture {
    /// The whole text in white. The frame is as large as the style's box, if the style has one. It has no texture if
    /// the text is empty.
    Ref<SpriteFrame> letters;
    /// The characters that have colours of their own, such as emoji. They are drawn over the letters. Null when there
    /// are none.
    Ref<SpriteFrame> colors;
};

/// Makes white pictures of texts. Keeps the most recently used pictures, because a list makes the same rows again while
/// it scrolls.
class TextPictures {
public:
    static TextPictures& shared();

    TextPicture pictureFor(const std::string& text, const TextStyle& style);
    static Size measure(const std::string& text, const TextStyle& style);
    /// The lines of the text's picture.
    static std::vector<std::string_view> wrap(std::string_view text, const TextStyle& style);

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
