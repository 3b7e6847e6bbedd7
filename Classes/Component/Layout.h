#pragma once

#include "Utils/Fonts.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/drawing/Sprite.h"
#include "engine/text/Label.h"

#include <string>

/// Lays out a panel, a line for each thing on it:
///
///     const Layout panel(background_.get());
///     panel.text(data.message, {0.5f, 0.6f}, {.size = 40, .box = {0.75f, 0.3f}});
///     panel.picture("item_x.png", {0.5f, 0.4f});
///     panel.add(button, {0.28f, 0.1f});
///
/// Places, and the boxes that texts are wrapped in, are fractions of the panel's size. An anchor may lie outside of
/// what it belongs to: with {0.5f, 1.2f} a thing hangs a fifth of its height below its place.
class Layout {
public:
    explicit Layout(engine::Node* panel) : panel_(panel), size_(panel->getContentSize()) {}

    template <class Thing>
    Thing* add(Thing* thing, engine::Point at, engine::Point anchor = {0.5f, 0.5f}) const {
        move(thing, at, anchor);
        panel_->addChild(thing);
        return thing;
    }
    /// For what stands on the panel already, which keeps its depth.
    void move(engine::Node* thing, engine::Point at, engine::Point anchor = {0.5f, 0.5f}) const;

    struct TextLook {
        const char* font = kTextFont;
        int size = 30;  ///< on the art's own screen
        engine::Color color = engine::kBlack;
        engine::Size box;  ///< wraps the text, and makes it smaller when it is higher than a box that has a height
        float width = 0;   ///< of a line without a box: makes a longer one smaller
        engine::HorizontalAlignment horizontal = engine::HorizontalAlignment::Center;
        engine::VerticalAlignment vertical = engine::VerticalAlignment::Top;
        engine::Point anchor{0.5f, 0.5f};
    };
    engine::Label* text(const std::string& text, engine::Point at, const TextLook& look) const;
    engine::Sprite* picture(const std::string& frame, engine::Point at, engine::Point anchor = {0.5f, 0.5f}) const;
    /// A frame stretched to a size, also a fraction of the panel's, for others to stand on. A side of 0 is as long as
    /// the frame's own.
    engine::NineSliceSprite* plate(const std::string& frame, engine::Size size, engine::Point at,
                                   engine::Point anchor = {0.5f, 0.5f}) const;

    /// A place on something that stands on the panel, for what comes beside it: {1, 0.5f} is the middle of its right
    /// edge, {1.2f, 0.5f} lies a fifth of its width behind that.
    engine::Point on(const engine::Node* thing, engine::Point place) const;
    /// The middle of its lower edge.
    engine::Point under(const engine::Node* thing) const { return on(thing, {0.5f, 0}); }
    float widthOf(const engine::Node* thing) const { return thing->getBoundingBox().size.width / size_.width; }
    /// So many times the own size of a picture, for what is measured by it: `sizeOf("btn_bg.png").width * 4`.
    engine::Size sizeOf(const std::string& frame, engine::Size times = {1, 1}) const;
    /// A fraction of the panel's width, as one of its height.
    float fromWidth(float fraction) const { return fraction * size_.width / size_.height; }

private:
    engine::Node* panel_;
    engine::Size size_;
};
