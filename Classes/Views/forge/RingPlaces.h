#pragma once

#include "Component/cards/RZEllipseSprite.h"
#include "Views/forge/ForgePlaces.h"

#include <map>

/// The main card in the middle of a ring, and what goes to it around. For a reincarnation the ring is full of unknown
/// cards, whose places the chosen ones take.
class RingPlaces : public ForgePlaces {
public:
    RingPlaces(engine::Size size, engine::Point center, const ForgeChoice& choice, Tapped tapped);

    void show() override;
    void play(engine::ColorLayer* veil, RZCardUserData* result, std::function<void()> atEnd) override;

private:
    bool isReincarnation() const { return choice_.getMode() == kCardMakeReincarnate; }
    void addUnknownCards();
    void showUsedUp();

    engine::Ref<RZEllipseSprite> ring_;
    std::map<std::string, engine::Ref<RZSelCard>> shown_;
};

/// The ring on its light, which also stands empty where fragments are joined.
RZEllipseSprite* addRing(engine::Node* parent, engine::Size page, engine::Point center);
