#pragma once

#include "UserData/RZCardUserData.h"
#include "engine/actions/Action.h"
#include "engine/drawing/Sprite.h"

#include <functional>

/// A card that springs out of the light face down, and turns over. The rarer it is, the longer it keeps the player
/// waiting, and the brighter it shines. The middle of the card stands at the node's position.
class CardReveal : public engine::Node {
public:
    static CardReveal* create(RZCardUserData* card);
    bool init(RZCardUserData* card);

    /// `atEnd` runs when the card has been open for so many seconds.
    void play(float secondsOpen, std::function<void()> atEnd);

private:
    engine::FiniteAction* springOut() const;
    engine::FiniteAction* keepWaiting() const;
    void shine();
    void turnOver();
    void showName();

    engine::Ref<RZCardUserData> card_;
    engine::Ref<engine::Sprite> light_, back_, face_;
    engine::Ref<engine::Node> body_;  ///< both sides of the card
};
