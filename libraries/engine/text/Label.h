#pragma once

#include "engine/drawing/Sprite.h"

#include <string>

namespace engine {

enum class HorizontalAlignment { Left, Center, Right };
enum class VerticalAlignment { Top, Center, Bottom };

/// The look of a text, except for its colour.
struct TextStyle {
    std::string font;
    float size = 0;
    /// The label's size. A width or height of 0 means that of the text.
    Size box;
    HorizontalAlignment horizontal = HorizontalAlignment::Center;
    VerticalAlignment vertical = VerticalAlignment::Top;
};

/// Text in a TrueType font, named by its file or by a plain name ("Arial"). Its size is right as soon as the text is
/// set, because other nodes are placed by it. Without a box, only the text's own line breaks begin a new line. A box
/// with a width wraps the text, and a box with a height also cuts it off.
class Label : public Sprite {
public:
    static Label* create(const std::string& text, const std::string& font, float fontSize, Size box = {},
                         HorizontalAlignment horizontal = HorizontalAlignment::Center,
                         VerticalAlignment vertical = VerticalAlignment::Top);
    bool initWithText(const std::string& text, const std::string& font, float fontSize, Size box = {},
                      HorizontalAlignment horizontal = HorizontalAlignment::Center,
                      VerticalAlignment vertical = VerticalAlignment::Top);

    bool init() override;

    virtual void setString(const std::string& text);
    const std::string& getString() const { return text_; }
    void setFont(const std::string& font);
    const std::string& getFont() const { return style_.font; }
    virtual void setFontSize(float fontSize);
    float getFontSize() const { return style_.size; }
    void setDimensions(Size box);
    Size getDimensions() const { return style_.box; }
    void setAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical);
    /// Makes the label's text, and all later ones, fit into `maxSize`, as `fitText` describes. A width or height of 0
    /// is no limit.
    void shrinkToFit(Size maxSize, float minFontSize);

    /// The size that a text would take, in points. A width above 0 wraps the text.
    static Size measure(const std::string& text, const std::string& font, float fontSize, float width = 0);

protected:
    /// Called when the text or its look has changed.
    virtual void refresh();

private:
    std::string text_;
    TextStyle style_;
    Size maxSize_;
    float minFontSize_ = 0;
};

}  // namespace engine
