#include "Views/map/MapScreens.h"

void MapScreens::add(LoadingData* opener, Show show) {
    opener->closeFunc = whileAlive(this, [this, told = std::move(opener->closeFunc)](int result) {
        if (told) told(result);
        isShowing_ = false;
        showNext();
    });
    waiting_.push_back({opener, std::move(show)});
    showNext();
}

void MapScreens::resume() {
    --holds_;
    showNext();
}

void MapScreens::finish(std::function<void()> atEnd) {
    for (const auto& opener : std::exchange(forEnd_, {})) add(opener.get());
    atEnd_ = std::move(atEnd);
    showNext();
}

std::vector<engine::Ref<LoadingData>> MapScreens::clear() {
    waiting_.clear();
    atEnd_ = nullptr;
    return std::exchange(forEnd_, {});
}

void MapScreens::showNext() {
    if (isShowing_ || holds_ > 0) return;
    if (waiting_.empty()) {
        if (const auto atEnd = std::exchange(atEnd_, nullptr)) atEnd();
        return;
    }
    const Waiting next = waiting_.front();
    waiting_.pop_front();
    isShowing_ = true;
    next.show(next.opener.get());
}
