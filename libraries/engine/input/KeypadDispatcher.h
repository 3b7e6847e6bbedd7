#pragma once

namespace engine {

/// Its functions are called when the player presses the phone's back or menu key.
class KeypadDelegate {
public:
    virtual ~KeypadDelegate() = default;
    virtual void keyBackClicked() {}
    virtual void keyMenuClicked() {}
};

/// Passes the two keys to its delegate, if there is one. Doesn't own the delegate.
class KeypadDispatcher {
public:
    void setDelegate(KeypadDelegate* delegate) { delegate_ = delegate; }

    void backClicked() {
        if (delegate_) delegate_->keyBackClicked();
    }
    void menuClicked() {
        if (delegate_) delegate_->keyMenuClicked();
    }

private:
    KeypadDelegate* delegate_ = nullptr;
};

}  // namespace engine
