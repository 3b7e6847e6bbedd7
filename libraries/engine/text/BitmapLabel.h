#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/scene/Node.h"
#include "engine/text/BitmapFont.h"

#include <string>
#include <vector>

namespace engine {

/// Text in the letters of a ".fnt" file, for numbers that look like art. As large as its text; letters that the font
/// lacks are left out. A missing font leaves it empty, with a log line.
class BitmapLabel : public Node, public Tintable {
public:
    /// Lines longer than `width` are wrapped. A width of 0 wraps nothing.
    static BitmapLabel* create(const std::string& text, const std::string& fntFile, float width = 0);
    bool initWithText(const std::string& text, const std::string& fntFile, float width = 0);

    void setString(const std::string& text);
    const std::string& getString() const { return text_; }
    void setFntFile(const std::string& fntFile);

    void draw(DrawList& list, const Transform& world) override;

private:
    struct Letter {
        Rect place;
        TextureMap map;
    };

    void refresh();
    /// Adds the letters of a line, beginning at x = 0, and returns its width.
    float addLine(std::string_view line, float top);

    std::string text_;
    Ref<BitmapFont> font_;
    float width_ = 0;
    std::vector<Letter> letters_;
};

}  // namespace engine
