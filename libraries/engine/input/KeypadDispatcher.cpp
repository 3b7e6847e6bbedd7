#include "engine/input/KeypadDispatcher.h"

#include <algorithm>

namespace engine {

void KeypadDispatcher::addDelegate(KeypadDelegate* delegate) {
    if (!delegate || isRegistered(delegate)) return;
    delegates_.push_back({delegate, dynamic_cast<Object*>(delegate)});
}

void KeypadDispatcher::removeDelegate(KeypadDelegate* delegate) {
    std::erase_if(delegates_, [delegate](const Entry& entry) { return entry.delegate == delegate; });
}

bool KeypadDispatcher::isRegistered(const KeypadDelegate* delegate) const {
    return std::ranges::find(delegates_, delegate, &Entry::delegate) != delegates_.end();
}

void KeypadDispatcher::backClicked() {
    tell(&KeypadDelegate::keyBackClicked);
}

void KeypadDispatcher::menuClicked() {
    tell(&KeypadDelegate::keyMenuClicked);
}

void KeypadDispatcher::tell(void (KeypadDelegate::*event)()) {
    // The copy keeps the delegates alive. A delegate that was removed by one of the earlier calls isn't called any
    // more.
    const std::vector<Entry> told(delegates_.rbegin(), delegates_.rend());
    for (const Entry& entry : told) {
        if (isRegistered(entry.delegate)) (entry.delegate->*event)();
    }
}

}  // namespace engine
