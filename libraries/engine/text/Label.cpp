/*
 * Shows a text as a sprite whose frame holds the painted letters. The setters store a new text or
 * look and then call refresh(), which fits the text if a maximum size is set, gets its picture
 * from the shared TextPictures and puts it on the sprite. Characters with colours of their own go
 * into a tagged child, which refresh() replaces together with the frame.
 */
#include "engine/text/Label.h"

#include "engine/text/TextFitting.h"
#include "engine/text/TextPictures.h"

namespace engine {

namespace {
/// The letters that have colours of their own, such as emoji. They are drawn over the label's other letters, and the
/// label's colour doesn't change them.
class ColoredLetters : public Sprite {
public:
    static constexpr int kTag = 0x1abe1;

    bool init(SpriteFrame* letters) {
        if (!initWithSpriteFrame(letters)) return false;
        setAnchorPoint(0, 0);
        return true;
    }
    void draw(DrawList& list, const Transform& world) override {
        // The cast needs a Label as the parent, which holds because refresh() adds these sprites
        // straight to the label. The opacity is copied at each draw, so later changes to the
        // label's reach the emoji too.
        const auto& label = static_cast<const Label&>(*getParent());
        setOpacity(label.getOpacity());
        // Centres the letters, because the label may be larger.
        const Size whole = label.getContentSize(), own = getContentSize();
        const Transform inMiddle{.tx = (whole.width - own.width) / 2, .ty = (whole.height - own.height) / 2};
        Sprite::draw(list, inMiddle.then(world));
    }
};
}  // namespace

Label* Label::create(const std::string& text, const std::string& font, float fontSize, Size box,
                     HorizontalAlignment horizontal, VerticalAlignment vertical) {
    auto* label = createObject<Label>();
    label->initWithText(text, font, fontSize, box, horizontal, vertical);
    return label;
}

bool Label::init() {
    return initWithText({}, "Arial", 12);
}

bool Label::initWithText(const std::string& text, const std::string& font, float fontSize, Size box,
                         HorizontalAlignment horizontal, VerticalAlignment vertical) {
    // Names the base class, because init() itself leads here and a plain init() would call itself
    // without end.
    if (!Sprite::init()) return false;
    text_ = text;
    style_ = {font, fontSize, box, horizontal, vertical};
    refresh();
    return true;
}

void Label::setString(const std::string& text) {
    if (text == text_) return;
    text_ = text;
    refresh();
}

void Label::setFont(const std::string& font) {
    style_.font = font;
    refresh();
}

void Label::setFontSize(float fontSize) {
    style_.size = fontSize;
    refresh();
}

void Label::setDimensions(Size box) {
    style_.box = box;
    refresh();
}

void Label::setAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical) {
    style_.horizontal = horizontal;
    style_.vertical = vertical;
    refresh();
}

void Label::shrinkToFit(Size maxSize, float minFontSize) {
    maxSize_ = maxSize;
    minFontSize_ = minFontSize;
    refresh();
}

Size Label::measure(const std::string& text, const std::string& font, float fontSize, float width) {
    return TextPictures::measure(text, {font, fontSize, {width, 0}});
}

void Label::refresh() {
    FittedText fitted{text_, style_.size};
    if (maxSize_ != Size{}) fitted = fitText(text_, style_, maxSize_, minFontSize_);
    // Changes a copy, so style_ keeps the requested size and a shorter text can later return to
    // it.
    TextStyle style = style_;
    style.size = fitted.size;
    const auto [letters, colors] = TextPictures::shared().pictureFor(fitted.text, style);
    setSpriteFrame(letters.get());
    // Comes before the check of colors, so that the old text's emoji also vanish when the new text
    // has none.
    removeChildByTag(ColoredLetters::kTag);
    if (colors) addChild(createObject<ColoredLetters>(colors.get()), 1, ColoredLetters::kTag);
}

}  // namespace engine
