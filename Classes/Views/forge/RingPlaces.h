#pragma once

#include "Component/cards/RZEllipseSprite.h"
#include "Views/forge/ForgePlaces.h"

#include <map>

/// The main card stands in the middle of a ring, and the cards or gems that it will use up stand on the ring. For a
/// reincarnation, the ring starts full of unknown cards, and each chosen card replaces one of them.
class RingPlaces : public ForgePlaces {
public:
    RingPlaces(engine::Size size, engine::Point center, const ForgeChoice& choice, OnTapped onTapped);

    void show() override;
    void play(engine::ColorLayer* veil, RZCardUserData* result, std::function<void()> onEnd) override;

private:
    bool isReincarnation() const { return choice_.getMode() == kCardMakeReincarnate; }
    void addUnknownCards();
    void showUsedUp(int steps);

    engine::Ref<RZEllipseSprite> ring_;
    int steps_ = 0;  ///< number of reincarnation steps that the ring shows as done
    std::map<std::string, engine::Ref<RZSelCard>> shown_;
};

/// Adds the ring and the light that it stands in. The page for fragments shows it empty.
RZEllipseSprite* addRing(engine::Node* parent, engine::Size page, engine::Point center);
