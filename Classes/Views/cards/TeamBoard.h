#pragma once

#include "Component/Layout.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "UserData/RZQueueUserData.h"
#include "engine/input/TouchDispatcher.h"

#include <functional>
#include <optional>

/// The places of a team in two rows: fighters above, their reserves below. A tap chooses a place. A card that is
/// dragged to another place swaps with the card there at once. If the server refuses the swap, the owner must call
/// `show`, which puts both cards back.
class TeamBoard : public engine::Node, public engine::TouchDelegate {
public:
    struct Place {
        int index = 0;  ///< 1 to 5; 0 means outside the team
        bool isReplacer = false;
    };
    struct Actions {
        /// `card` is null for an empty place.
        std::function<void(Place place, RZCardUserData* card)> onTapped;
        std::function<void(RZCardUserData* card, Place from, Place to)> onMoved;
        /// Returns the text over a card that is busy elsewhere; empty for all other cards.
        std::function<std::string(const RZCardUserData* card)> busyText;
        /// Whether the server still has to answer the last change. Meanwhile all touches are ignored.
        std::function<bool()> isWaiting;
    };

    static TeamBoard* create(engine::Size size, Actions actions);
    /// The strips behind both rows. They are a node of their own, because the arrows of lessons at the page's buttons
    /// lie above the strips, but below the cards.
    static engine::Node* createRows(engine::Size size);
    bool init(engine::Size size, Actions actions);

    /// Shows the team's cards. If `team` is null, shows only empty places. If the player is dragging a card, the drag
    /// ends.
    void show(const RZQueueUserData* team, int columns, bool isEditable);

    engine::TouchDelegate* touchDelegate() override { return this; }
    bool coversPoint(engine::Point location) override { return pictureAt(location); }
    bool followsOneFinger() const override { return true; }
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch& touch) override;

private:
    /// Greys out the cards if the server's answer takes longer than a moment.
    void showWaiting(bool isWaiting);
    /// `at` is a fraction of the board's size.
    void addPlace(Place place, RZCardUserData* card, engine::Point at, float scale);
    RZTeamCardSprite* pictureAt(engine::Point location) const;
    void aimAt(RZTeamCardSprite* target);
    /// Ends a tap or a drag, and puts a dragged card back in its old place. Returns the touched card, or null.
    engine::Ref<RZTeamCardSprite> putBack();
    void exchange(RZTeamCardSprite* dragged, RZTeamCardSprite* target);

    Actions actions_;
    bool isEditable_ = false;
    std::vector<engine::Ref<RZTeamCardSprite>> pictures_;

    /// The card that the player is touching.
    engine::Ref<RZTeamCardSprite> held_;
    engine::Point heldFrom_;
    bool isDragged_ = false;
    engine::Ref<RZTeamCardSprite> target_;
};
