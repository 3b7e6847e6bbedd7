#pragma once

#include "Views/framework/LoadingData.h"

#include <deque>
#include <functional>
#include <utility>
#include <vector>

/// The queue of screens that the game opens by itself above an adventure map: one at a time, in the order of `add`.
/// Owned by the map.
class MapScreens : public engine::Object {
public:
    using Show = std::function<void(LoadingData* opener)>;

    /// `show` opens a screen. For screens that lead away from the map, such as fights, pass another function to `add`.
    explicit MapScreens(Show show) : show_(std::move(show)) {}

    /// Opens the screen now, or when the earlier ones have closed. The opener's `closeFunc` still runs.
    void add(LoadingData* opener, Show show = {}) { insert(waiting_.end(), {opener, std::move(show)}); }
    /// Like `add`, for a fight. With `isChosen`, the fight opens before the waiting offers of other fights.
    void addFight(LoadingData* opener, Show show, bool isChosen);
    /// Removes a screen that is still waiting. Does nothing if it has opened.
    void remove(const LoadingData* opener) {
        std::erase_if(waiting_, [opener](const Waiting& each) { return each.opener.get() == opener; });
    }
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
    /// Whether a fight or the offer of one is waiting. Only the map can open these.
    bool isFightWaiting() const;

private:
    struct Waiting {
        engine::Ref<LoadingData> opener;
        Show show;
        bool isFight = false;
    };
    void insert(std::deque<Waiting>::iterator place, Waiting screen);
    void showNext();

    Show show_;
    std::deque<Waiting> waiting_;
    std::vector<engine::Ref<LoadingData>> forEnd_;
    std::function<void()> onEnd_;
    bool isShowing_ = false;
    int holds_ = 0;
};
