#pragma once

#include "engine/drawing/SpriteFrame.h"
#include "engine/text/Label.h"

#include <list>
#include <map>
#include <string>

namespace engine {

/// Turns texts into white pictures, and keeps those used last, so that lists which make their rows again while they
/// scroll need not draw them again.
class TextPictures {
public:
    static TextPictures& shared();

    /// As large as the style's box, where it has one. Holds no texture when there is nothing to see.
    SpriteFrame* frameFor(const std::string& text, const TextStyle& style);
    static Size measure(const std::string& text, const TextStyle& style);

private:
    struct Entry {
        std::string key;
        Ref<SpriteFrame> frame;
    };
    /// The one used last in front.
    std::list<Entry> entries_;
    std::map<std::string_view, std::list<Entry>::iterator> byKey_;
    std::size_t pixels_ = 0;
};

}  // namespace engine
