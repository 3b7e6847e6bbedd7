#pragma once

#include <functional>
#include <string_view>

namespace engine {

class Touch;

/// What receives the player's typing while it has the focus: an edit box.
class TextInputTarget {
public:
    virtual ~TextInputTarget() = default;
    /// One or more whole characters in UTF-8.
    virtual void insertText(std::string_view text) = 0;
    virtual void deleteBackward() = 0;
    virtual void returnPressed() = 0;
    /// Called when the target has lost the focus, or has given it up itself.
    virtual void focusLost() = 0;
    /// Whether the touch is on the target. A touch elsewhere takes the focus away.
    virtual bool isUnder(const Touch& touch) const = 0;
};

/// Passes what the player types on the host's keyboard to the target that has the focus. Main thread only.
class TextInput {
public:
    static TextInput& shared();

    // --- For edit boxes.
    void focus(TextInputTarget* target);
    /// Does nothing unless the target has the focus. A target calls it at the latest when it leaves the running scene.
    void blur(TextInputTarget* target);

    /// For the touch dispatcher: a touch has begun, anywhere on the screen.
    void touchBegan(const Touch& touch);

    // --- For the host. Typed text is dropped while nothing has the focus.
    bool hasFocus() const { return target_ != nullptr; }
    void insertText(std::string_view text);
    void deleteBackward();
    void returnPressed();
    /// Called when the game wants the phone's keyboard, and when it no longer does. Each tap on an edit box calls it,
    /// too: the phone may have closed the keyboard without telling the game, as when the player looked at another app.
    void setKeyboardListener(std::function<void(bool wanted)> listener) { listener_ = std::move(listener); }

private:
    TextInputTarget* target_ = nullptr;
    std::function<void(bool)> listener_;
};

}  // namespace engine
