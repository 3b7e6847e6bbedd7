#pragma once

#include "Views/framework/LoadingData.h"

#include <deque>
#include <optional>
#include <vector>

/// The queue of screens that the game opens by itself above an adventure map. Whenever nothing else is open there, the
/// map takes out the next one.
class MapScreens {
public:
    enum class Kind {
        News,  ///< opens on the next page if the player leaves the map before
        // The others open only on the map.
        Rivals,   ///< a choice of rivals
        Rematch,  ///< offers to repeat a lost fight
        Fight,
        ChosenFight,  ///< opens before the choices that are waiting
    };
    struct Screen {
        engine::Ref<LoadingData> opener;
        Kind kind = Kind::News;
    };

    void add(LoadingData* opener, Kind kind = Kind::News);
    /// Adds news that wait until `endStage`, which puts them behind the other screens.
    void addForEnd(LoadingData* opener) { forEnd_.push_back({opener}); }
    void endStage();
    /// Removes the screens of this kind that haven't opened yet.
    void remove(Kind kind) {
        std::erase_if(waiting_, [kind](const Screen& each) { return each.kind == kind; });
    }

    /// Takes the next screen out of the queue.
    std::optional<Screen> takeNext();
    /// Removes all screens, and returns the news among them.
    std::vector<engine::Ref<LoadingData>> takeNews();

    /// Whether a screen is waiting, apart from those of `addForEnd`.
    bool isWaiting() const { return !waiting_.empty(); }
    /// Whether a fight or the offer of one is waiting.
    bool isFightWaiting() const;

private:
    std::deque<Screen> waiting_;
    std::deque<Screen> forEnd_;
};
