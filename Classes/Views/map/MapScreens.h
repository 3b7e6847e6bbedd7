#pragma once

#include "Views/framework/LoadingData.h"

#include <deque>
#include <functional>

/// The queue of screens that the game opens by itself above an adventure map: one at a time, in the order of `add`.
/// Owned by the map.
class MapScreens : public engine::Object {
public:
    using Show = std::function<void(LoadingData* opener)>;

    /// `show` opens a screen. For screens that lead away from the map, such as fights, pass another function to `add`.
    explicit MapScreens(Show show) : show_(std::move(show)) {}

    /// Opens the screen now, or when the earlier ones have closed. Calls the opener's own `closeFunc` as well.
    void add(LoadingData* opener, Show show = {});
    /// Keeps the screen until the player has cleared the stage or leaves it.
    void addForEnd(LoadingData* opener) { onEnd_ ? add(opener) : forEnd_.push_back(opener); }

    /// No screen opens until `resume`, for instance while another page covers the map. After several calls, `resume`
    /// must be called as often.
    void hold() { ++holds_; }
    void resume();

    /// To be called when the player leaves the map. Opens the screens of `addForEnd` as well. `onEnd` runs when all
    /// screens have closed.
    void finish(std::function<void()> onEnd);
    /// Removes all waiting screens. Returns those that can also open on another page.
    std::vector<engine::Ref<LoadingData>> clear();

    bool isWaiting() const { return !waiting_.empty(); }
    /// Whether a screen is waiting that leads away from the map, such as a fight. It can't open on another page.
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
    std::function<void()> onEnd_;
    bool isShowing_ = false;
    int holds_ = 0;
};
