#pragma once

#include "UserData/RZGutUserData.h"
#include "Views/framework/RZBaseLayer.h"

/// Tells a story over whatever shows: its lines slide in one after the other, each touch brings the next, and those
/// before it move up. The last touch closes it, and the server hears that the story was read.
class RZGutLayer : public RZBaseLayer {
public:
    explicit RZGutLayer(engine::Ref<RZGutUserData> story) : story_(std::move(story)) {}
    bool init() override;

    void doComeOn(engine::Node* parent) override;
    void doLeave(int result) override;
    bool onTouchBegan(engine::Touch& touch) override;

private:
    void next();
    engine::Sprite* talk(const RZGutData& line) const;
    void push(engine::Node* bubble);

    engine::Ref<RZGutUserData> story_;
    std::size_t told_ = 0;
    engine::Node* newest_ = nullptr;  // among its children
    bool isTalking_ = false;          // the newest is still coming
};
