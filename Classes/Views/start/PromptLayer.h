#pragma once

#include "engine/scene/Scene.h"
#include "engine/text/Label.h"

#include <functional>
#include <string>
#include <utility>
#include <vector>

/// A message in a band across the window, for the screens before the game. Takes all touches.
class PromptLayer : public engine::Layer {
public:
    static PromptLayer* create();
    /// A scene that shows only this message. No screen uses it yet: messages appear above the screen that they are
    /// about.
    static engine::Scene* scene() { return engine::Scene::create(create()); }
    bool init() override;

    void setInfo(const std::string& text);
    /// Whether the next touch ends the program.
    void setExit(bool exit);
    /// Adds two buttons: one closes the message and runs `retry`, the other ends the program.
    void setRetry(std::function<void()> retry);
    /// Adds a button that closes the message and runs `cancel`.
    void setCancel(std::function<void()> cancel);

    bool onTouchBegan(engine::Touch& touch) override;
    bool costs() const override { return exitOnTouch_; }
    void onEnter() override;

private:
    /// Titles of buttons, and what each does after the message has closed.
    using Choices = std::vector<std::pair<const char*, std::function<void()>>>;
    void setChoices(const Choices& choices);
    void arrange();

    engine::Ref<engine::ColorLayer> band_;
    engine::Ref<engine::Label> infoLabel_;
    engine::Ref<engine::Node> choices_;
    bool exitOnTouch_ = false;
};
