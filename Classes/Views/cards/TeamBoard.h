#pragma once

#include "Component/Layout.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "UserData/RZQueueUserData.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <optional>

/// The places of a team: a column for each, with the card that stands there and, below it, the one that replaces it. A
/// tap chooses a place. A card can be dragged to another place, where it changes with the one that stands there; both
/// show so at once, and whoever made the board shows the team anew when that didn't come true.
class TeamBoard : public engine::Node, public engine::TouchDelegate {
public:
    struct Place {
        int index = 0;  ///< 1 to 5
        bool isReplacer = false;
    };
    struct Actions {
        /// The card is null at an empty place.
        std::function<void(Place place, RZCardUserData* card)> tapped;
        std::function<void(RZCardUserData* card, Place from, Place to)> moved;
        /// What keeps a card busy elsewhere; empty for nothing.
        std::function<std::string(const RZCardUserData* card)> busyText;
        /// The last change has yet to come true, so nothing can be touched.
        std::function<bool()> isWaiting;
    };

    static TeamBoard* create(engine::Size size, Actions actions);
    bool init(engine::Size size, Actions actions);

    /// Ends a drag that is under way. Without a team all places are empty.
    void show(const RZQueueUserData* team, int columns, bool isEditable);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;
    engine::Node* touchNode() override { return this; }

private:
    /// It looks closed while it waits, when that takes long enough to be noticed.
    void showWaiting(bool isWaiting);
    /// `at` is a part of the board.
    void addPlace(Place place, RZCardUserData* card, engine::Point at, float scale);
    RZTeamCardSprite* pictureAt(const engine::Touch& touch) const;
    void aimAt(RZTeamCardSprite* target);
    /// The card that was held, on its place again.
    engine::Ref<RZTeamCardSprite> putBack();
    void exchange(RZTeamCardSprite* dragged, RZTeamCardSprite* target);

    Actions actions_;
    bool isEditable_ = false;
    std::vector<engine::Ref<RZTeamCardSprite>> pictures_;

    /// The card under the finger.
    engine::Ref<RZTeamCardSprite> held_;
    engine::Point heldFrom_;
    bool isDragged_ = false;
    engine::Ref<RZTeamCardSprite> target_;
};
