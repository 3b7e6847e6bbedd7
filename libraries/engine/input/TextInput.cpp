#include "engine/input/TextInput.h"

#include <utility>

namespace engine {

TextInput& TextInput::shared() {
    static TextInput instance;
    return instance;
}

void TextInput::focus(TextInputTarget* target) {
    if (target == target_) return;
    TextInputTarget* previous = std::exchange(target_, target);
    if (previous) previous->focusLost();
    if (!previous && listener_) listener_(true);
}

void TextInput::blur(TextInputTarget* target) {
    if (!target || target != target_) return;
    target_ = nullptr;
    target->focusLost();
    if (!target_ && listener_) listener_(false);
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
