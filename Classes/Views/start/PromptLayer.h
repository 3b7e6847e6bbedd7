#pragma once

#include "engine/scene/Layer.h"
#include "engine/text/Label.h"

#include <functional>
#include <string>

/// A message in a band across the window, for the screens before the game. Takes all touches.
class PromptLayer : public engine::Layer {
public:
    static PromptLayer* create();
    bool init() override;

    void setInfo(const std::string& text);
    /// Whether the next touch ends the program.
    void setExit(bool exit);
    /// Adds two buttons: one closes the message and runs `retry`, the other ends the program.
    void setRetry(std::function<void()> retry);

    bool onTouchBegan(engine::Touch& touch) override;
    bool costs() const override { return exitOnTouch_; }
    void onEnter() override;

private:
    void arrange();

    engine::Ref<engine::ColorLayer> band_;
    engine::Ref<engine::Label> infoLabel_;
    engine::Ref<engine::Node> choices_;
    bool exitOnTouch_ = false;
};
