/*
 * Shows one line of text and edits it at its end. A tap leads to `beginEditing`, which asks
 * `TextInput` for the focus; typed text, deletions and the return key then come in through the
 * `TextInputTarget` methods. New text passes through `append`, which filters and limits it, and
 * `refresh` then brings label, placeholder and caret in line with `text_`. `endEditing` only gives
 * up the focus, while the state of the editing is cleared in `focusLost`.
 */
#include "engine/controls/EditBox.h"

#include "engine/text/Utf8.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace engine {

namespace {
constexpr Color kPlaceholderColor{166, 166, 166};
constexpr float kCaretWidth = 2;
constexpr float kBlinkTime = 0.5f;
constexpr std::string_view kMask = "•";

int countCharacters(std::string_view text) {
    int count = 0;
    // `nextCharacter` moves the position on by as many bytes as the character has, so a letter of
    // two bytes counts once.
    for (std::size_t position = 0; position < text.size(); ++count) nextCharacter(text, position);
    return count;
}

std::string masked(std::string_view text) {
    std::string mask;
    for (int i = countCharacters(text); i > 0; --i) mask += kMask;
    return mask;
}
}  // namespace

EditBox* EditBox::create(Size size, NineSliceSprite* background) {
    return createObject<EditBox>(size, background);
}

bool EditBox::init(Size size, NineSliceSprite* background) {
    if (!Control::init()) return false;
    setContentSize(size);
    // The target belongs to the box, so it captures a plain pointer. A counted reference would
    // keep the box alive forever.
    addTarget([this](Control*, ControlEvent) { beginEditing(); }, ControlEvent::TouchUpInside);

    background_ = background;
    if (background) {
        background->setPreferredSize(size);
        background->setAnchorPoint(0, 0);
        background->setPosition(0, 0);
        addChild(background);
    }
    // A box of 200 by 40 gets margins of 10, a window 180 wide and a font size of 24.
    const float margin = size.height * 0.25f;
    window_ = ClipWindow::create({std::max(size.width - 2 * margin, 0.0f), size.height});
    window_->setPosition(margin, 0);
    addChild(window_.get());

    const float fontSize = size.height * 0.6f;
    label_ = Label::create("", "Arial", fontSize);
    placeholder_ = Label::create("", "Arial", fontSize);
    placeholder_->setColor(kPlaceholderColor);
    for (Label* label : {label_.get(), placeholder_.get()}) {
        label->setAnchorPoint(0, 0.5f);
        label->setPosition(0, size.height / 2);
        window_->addChild(label);
    }
    caret_ = ColorLayer::create(kWhite, 255, {kCaretWidth, fontSize});
    window_->addChild(caret_.get());
    refresh();
    return true;
}

void EditBox::setText(const std::string& text) {
    // Emptied first, so that `append` applies the length limit to the new text alone.
    text_.clear();
    append(text);
    refresh();
}

void EditBox::setPlaceHolder(const std::string& text) {
    placeholder_->setString(text);
}

void EditBox::setMaxLength(int characters) {
    maxLength_ = characters;
    // The copy is needed because `setText` empties `text_` before it reads its argument. Setting
    // the text again cuts it to the new limit.
    setText(std::string(text_));
}

void EditBox::setInputFlag(InputFlag flag) {
    flag_ = flag;
    // The new flag changes how the present text is shown, but its filter applies only to text that
    // is added later.
    refresh();
}

void EditBox::setFont(const std::string& font, float size) {
    for (Label* label : {label_.get(), placeholder_.get()}) {
        label->setFont(font);
        label->setFontSize(size);
    }
    caret_->setContentSize({kCaretWidth, size});
    refresh();
}

void EditBox::setFontColor(Color color) {
    label_->setColor(color);
    caret_->setColor(color);
}

void EditBox::refreshState() {
    if (background_) background_->setColor(isEnabled() ? kWhite : kDisabledTint);
    if (!isEnabled()) endEditing();
}

void EditBox::refresh() {
    label_->setString(flag_ == InputFlag::Password ? masked(text_) : text_);
    placeholder_->setVisible(text_.empty());
    // If the text is too long for the box, only its end is visible, because the player writes there.
    const float width = label_->getContentSize().width;
    const float room = window_->getContentSize().width - kCaretWidth;
    // In a window 180 wide, the room is 178 beside the caret. A text of 200 is moved to -22 with
    // the caret at 178; a text of 50 stays at 0 with the caret at 50.
    label_->setPositionX(std::min(room - width, 0.0f));
    caret_->setPosition(std::min(width, room), (getContentSize().height - caret_->getContentSize().height) / 2);
    caret_->setVisible(editing_);
}

void EditBox::beginEditing() {
    if (!isRunning() || !isEnabled()) return;
    const Ref<EditBox> alive(this);
    const bool wasEdited = std::exchange(editing_, true);
    TextInput::shared().focus(this);
    // A tap during the editing asks for the focus again, but must not restart the blinking or tell
    // the delegate of a second beginning.
    if (wasEdited) return;
    schedule(
        "caret", [this](float) { caret_->setVisible(!caret_->isVisible()); }, kBlinkTime);
    refresh();
    if (delegate_) delegate_->editBoxEditingDidBegin(this);
}

void EditBox::endEditing() {
    TextInput::shared().blur(this);
}

void EditBox::focusLost() {
    const Ref<EditBox> alive(this);
    // Must come before `refresh`, which takes the caret's visibility from it.
    editing_ = false;
    unschedule("caret");
    refresh();
    if (delegate_) delegate_->editBoxEditingDidEnd(this);
}

void EditBox::onExit() {
    endEditing();
    Control::onExit();
}

bool EditBox::append(std::string_view text) {
    const std::size_t before = text_.size();
    // With a limit of 5 and 3 characters in the box, there is room for 2. Characters that are left
    // out below use up no room.
    int room = maxLength_ > 0 ? maxLength_ - countCharacters(text_) : std::numeric_limits<int>::max();
    for (std::size_t position = 0; position < text.size() && room > 0;) {
        const std::size_t start = position;
        const char32_t character = nextCharacter(text, position);
        // The box has one line: leave out line breaks and other control characters.
        if (character < ' ' || character == 0x7F) continue;
        // The text stays empty until the first character that isn't blank, so all leading blanks
        // go and later ones stay: "  AB 1" becomes "AB 1".
        if (flag_ == InputFlag::Code && text_.empty() && isBlank(character)) continue;
        text_ += text.substr(start, position - start);
        --room;
    }
    return text_.size() != before;
}

void EditBox::insertText(std::string_view text) {
    std::string typed(text);
    const bool beginsWord = text_.empty() || text_.back() == ' ';
    // Only the first letter of the inserted text is changed, and only a to z: "new york" pasted
    // into an empty box becomes "New york".
    if (flag_ == InputFlag::InitialCapsWord && beginsWord && !typed.empty() && typed[0] >= 'a' && typed[0] <= 'z') {
        typed[0] = static_cast<char>(typed[0] - 'a' + 'A');
    }
    if (append(typed)) changed();
}

void EditBox::deleteBackward() {
    if (text_.empty()) return;
    // Reads the text from the start, as characters differ in length, and notes where the last
    // visible one begins. For "a", "e" and a separate accent, `last` ends at 1, so "a" remains.
    std::size_t last = 0;
    char32_t before = 0;
    for (std::size_t position = 0; position < text_.size();) {
        const std::size_t start = position;
        const char32_t character = nextCharacter(text_, position);
        // Characters that are seen as one, such as a letter and its accent, are deleted together.
        if (!areJoined(std::exchange(before, character), character)) last = start;
    }
    text_.resize(last);
    changed();
}

void EditBox::changed() {
    const Ref<EditBox> alive(this);
    refresh();
    // Passes a copy, so that the string stays as it is if the delegate calls `setText`.
    if (delegate_) delegate_->editBoxTextChanged(this, std::string(text_));
}

void EditBox::returnPressed() {
    const Ref<EditBox> alive(this);
    endEditing();
    if (delegate_) delegate_->editBoxReturn(this);
}

}  // namespace engine
