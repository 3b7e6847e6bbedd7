/*
 * Keeps two queues of screens: those that may open now, and news held back until the stage ends.
 * Screens leave from the front, and only a chosen fight may overtake others.
 */
#include "Views/map/MapScreens.h"

#include <algorithm>
#include <functional>
#include <iterator>
#include <utility>

void MapScreens::add(LoadingData* opener, Kind kind) {
    // The fights themselves keep the order in which the server has announced them, since it lets them begin in this
    // order.
    const auto isChoice = [](const Screen& each) { return each.kind == Kind::Rivals || each.kind == Kind::Rematch; };
    // Moves the choices behind everything else and returns the first of them, where the new fight
    // goes in. News, Rivals, Fight becomes News, Fight, ChosenFight, Rivals.
    const auto place = kind == Kind::ChosenFight
                           ? std::stable_partition(waiting_.begin(), waiting_.end(), std::not_fn(isChoice))
                           : waiting_.end();
    waiting_.insert(place, {opener, kind});
}

void MapScreens::endStage() {
    // The exchange empties forEnd_, so a second call adds nothing twice.
    std::ranges::move(std::exchange(forEnd_, {}), std::back_inserter(waiting_));
}

std::optional<MapScreens::Screen> MapScreens::takeNext() {
    if (waiting_.empty()) return {};
    const Screen next = waiting_.front();
    waiting_.pop_front();
    return next;
}

std::vector<engine::Ref<LoadingData>> MapScreens::takeNews() {
    // First fetches the news held back, which would otherwise stay behind. The loop then drains
    // the queue and drops all screens of other kinds.
    endStage();
    std::vector<engine::Ref<LoadingData>> news;
    while (const auto next = takeNext()) {
        if (next->kind == Kind::News) news.push_back(next->opener);
    }
    return news;
}

bool MapScreens::isFightWaiting() const {
    return std::ranges::any_of(waiting_, [](const Screen& each) { return each.kind != Kind::News; });
}
