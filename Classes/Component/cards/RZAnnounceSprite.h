#pragma once

#include "Component/Layout.h"
#include "engine/input/TouchDispatcher.h"

#include <string>

/// An announcement that slides in from the right by its own width, with its text beside it. It slides out again when it
/// is touched, or `seconds` after it was added to the scene.
/// No screen uses it yet: `showFloatingText` shows short messages, and `RZRunningSprite` the bulletins.
class RZAnnounceSprite : public engine::Sprite, public engine::TouchDelegate {
public:
    static RZAnnounceSprite* createAnnounceWithFileFrameName(const std::string& frame, const std::string& text,
                                                             float seconds,
                                                             Layout::TextLook look = {.color = engine::kWhite});
    static RZAnnounceSprite* createAnnounceWithFile(const std::string& file, const std::string& text, float seconds,
                                                    Layout::TextLook look = {.color = engine::kWhite});

    /// Does nothing when the announcement is already open.
    void open();
    void close();

    engine::TouchDelegate* touchDelegate() override { return this; }
    bool coversPoint(engine::Point location) override { return containsPoint(location); }
    bool sharesTouches() const override { return true; }
    bool onTouchBegan(engine::Touch& touch) override;

private:
    void addText(const std::string& text, float seconds, Layout::TextLook look);

    bool isOpen_ = false;
};
