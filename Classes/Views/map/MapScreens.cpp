#include "Views/map/MapScreens.h"

#include <algorithm>
#include <iterator>
#include <utility>

void MapScreens::addFight(LoadingData* opener, Show show, bool isChosen) {
    const auto isOffer = [](const Waiting& each) { return each.show && !each.isFight; };
    // The offers move behind all fights. The fights themselves keep the order in which the server has announced them,
    // since it lets them begin in this order.
    const auto place =
        isChosen ? std::stable_partition(waiting_.begin(), waiting_.end(), std::not_fn(isOffer)) : waiting_.end();
    insert(place, {opener, std::move(show), true});
}

void MapScreens::insert(std::deque<Waiting>::iterator place, Waiting screen) {
    screen.opener->closeFunc = whileAlive(this, [this, told = std::move(screen.opener->closeFunc)](int result) {
        if (told) told(result);
        isShowing_ = false;
        showNext();
    });
    waiting_.insert(place, std::move(screen));
    showNext();
}

void MapScreens::resume() {
    --holds_;
    showNext();
}

void MapScreens::finish(std::function<void()> onEnd) {
    for (const auto& opener : std::exchange(forEnd_, {})) add(opener.get());
    onEnd_ = std::move(onEnd);
    showNext();
}

std::vector<engine::Ref<LoadingData>> MapScreens::clear() {
    onEnd_ = nullptr;
    std::vector<engine::Ref<LoadingData>> untold;
    for (const Waiting& each : std::exchange(waiting_, {})) {
        if (!each.show) untold.push_back(each.opener);
    }
    std::ranges::move(forEnd_, std::back_inserter(untold));
    forEnd_.clear();
    return untold;
}

bool MapScreens::isFightWaiting() const {
    return std::ranges::any_of(waiting_, [](const Waiting& each) { return each.show != nullptr; });
}

void MapScreens::showNext() {
    if (isShowing_ || holds_ > 0) return;
    if (waiting_.empty()) {
        if (const auto onEnd = std::exchange(onEnd_, nullptr)) onEnd();
        return;
    }
    const Waiting next = waiting_.front();
    waiting_.pop_front();
    isShowing_ = true;
    (next.show ? next.show : show_)(next.opener.get());
}
