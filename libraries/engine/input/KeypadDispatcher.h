#pragma once

#include "engine/base/Object.h"

#include <vector>

namespace engine {

/// Its functions are called when the player presses the phone's back or menu key.
class KeypadDelegate {
public:
    virtual ~KeypadDelegate() = default;
    virtual void keyBackClicked() {}
    virtual void keyMenuClicked() {}
};

/// Passes the two keys to every registered delegate, the newest first. Keeps a delegate that is an engine object alive.
class KeypadDispatcher {
public:
    void addDelegate(KeypadDelegate* delegate);
    void removeDelegate(KeypadDelegate* delegate);
    void removeAll() { delegates_.clear(); }

    void backClicked();
    void menuClicked();

private:
    struct Entry {
        KeypadDelegate* delegate;
        Ref<Object> keeper;
    };
    bool isRegistered(const KeypadDelegate* delegate) const;
    void tell(void (KeypadDelegate::*event)());

    std::vector<Entry> delegates_;
};

}  // namespace engine
