#pragma once

#include "engine/drawing/Sprite.h"
#include "engine/input/TouchDispatcher.h"
#include "engine/text/Label.h"

#include <string>

/// An announcement that slides in from the right by its own width, with its text beside it. It slides back when it is
/// touched, and by itself after so many seconds on the stage.
class RZAnnounceSprite : public engine::Sprite, public engine::TouchDelegate {
public:
    struct Text {
        std::string text;
        const char* font = "Arial";
        float fontSize = 30;
    };
    static RZAnnounceSprite* createAnnounceWithFileFrameName(const std::string& frame, const Text& text, float seconds);
    static RZAnnounceSprite* createAnnounceWithFile(const std::string& file, const Text& text, float seconds);

    /// Nothing when it is open already, or closed.
    void open();
    void close();

    bool onTouchBegan(engine::Touch& touch) override;
    engine::Node* touchNode() override { return this; }
    void onEnter() override;
    void onExit() override;

private:
    bool isOpen_ = false;
};
