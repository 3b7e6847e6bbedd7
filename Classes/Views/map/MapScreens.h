#pragma once

#include "Views/framework/LoadingData.h"

#include <deque>
#include <functional>

/// The screens that the game opens above an adventure map by itself: one at a time, in the order in which they came.
/// The map owns it.
class MapScreens : public engine::Object {
public:
    using Show = std::function<void(LoadingData* opener)>;

    /// `show` is how they open, unless one brings a way of its own, as what leads on from the map does.
    explicit MapScreens(Show show) : show_(std::move(show)) {}

    /// Opens now, or when the others have closed. Its closeFunc still runs.
    void add(LoadingData* opener, Show show = {});
    /// Opens when his way over the map ends: he has cleared the stage, or leaves it.
    void addForEnd(LoadingData* opener) { atEnd_ ? add(opener) : forEnd_.push_back(opener); }

    /// Something else has the player's eye, as a page over the map, and none opens until it calls `resume`.
    void hold() { ++holds_; }
    void resume();

    /// His way ends: what was kept for that opens, and `atEnd` runs when all screens have closed.
    void finish(std::function<void()> atEnd);
    /// None opens any more. Returns those that can be read elsewhere.
    std::vector<engine::Ref<LoadingData>> clear();

    bool isWaiting() const { return !waiting_.empty(); }
    /// One of them leads on from the map, as a fight does, and can't open elsewhere.
    bool isLeadingOn() const;

private:
    struct Waiting {
        engine::Ref<LoadingData> opener;
        Show show;
    };
    void showNext();

    Show show_;
    std::deque<Waiting> waiting_;
    std::vector<engine::Ref<LoadingData>> forEnd_;
    std::function<void()> atEnd_;
    bool isShowing_ = false;
    int holds_ = 0;
};
