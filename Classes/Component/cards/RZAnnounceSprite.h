#pragma once

#include "Component/Layout.h"
#include "engine/input/TouchDispatcher.h"

#include <string>

/// An announcement that slides in from the right by its own width, with its text beside it. It slides back when it is
/// touched, and by itself after so many seconds on the stage.
/// No screen uses it yet: `showFloatingText` tells something in passing, and `RZRunningSprite` shows the bulletins.
class RZAnnounceSprite : public engine::Sprite, public engine::TouchDelegate {
public:
    static RZAnnounceSprite* createAnnounceWithFileFrameName(const std::string& frame, const std::string& text,
                                                             float seconds,
                                                             Layout::TextLook look = {.color = engine::kWhite});
    static RZAnnounceSprite* createAnnounceWithFile(const std::string& file, const std::string& text, float seconds,
                                                    Layout::TextLook look = {.color = engine::kWhite});

    /// Nothing when it is open already, or closed.
    void open();
    void close();

    bool onTouchBegan(engine::Touch& touch) override;
    engine::Node* touchNode() override { return this; }
    void onEnter() override;
    void onExit() override;

private:
    void addText(const std::string& text, float seconds, Layout::TextLook look);

    bool isOpen_ = false;
};
