#pragma once

#include "UserData/RZGutUserData.h"
#include "Views/framework/RZBaseLayer.h"

/// Shows a story above the current page. Its lines slide in one by one, and older lines move up. When a line has
/// arrived, a touch brings the next one. After the last line, a touch closes the story and tells the server.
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
    engine::Node* newest_ = nullptr;  // the last line's bubble
    bool isTalking_ = false;          // the last bubble is still sliding in
};
