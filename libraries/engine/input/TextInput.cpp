/*
 * Routes typed text to the one target that has the focus, and tells the host's listener when the
 * keyboard is wanted.
 */
#include "engine/input/TextInput.h"

#include <utility>

namespace engine {

TextInput& TextInput::shared() {
    static TextInput instance;
    return instance;
}

void TextInput::focus(TextInputTarget* target) {
    // Replaced before `focusLost` is called, so that a `blur` from inside that call does nothing.
    TextInputTarget* previous = std::exchange(target_, target);
    if (previous && previous != target) previous->focusLost();
    if (listener_) listener_(true);
}

void TextInput::blur(TextInputTarget* target) {
    if (!target || target != target_) return;
    target_ = nullptr;
    target->focusLost();
    // `focusLost` may have focused another target, which still needs the keyboard.
    if (!target_ && listener_) listener_(false);
}

void TextInput::touchBegan(const Touch& touch) {
    if (target_ && !target_->isUnder(touch)) blur(target_);
}

void TextInput::insertText(std::string_view text) {
    if (target_) target_->insertText(text);
}

void TextInput::deleteBackward() {
    if (target_) target_->deleteBackward();
}

void TextInput::returnPressed() {
    if (target_) target_->returnPressed();
}

}  // namespace engine
