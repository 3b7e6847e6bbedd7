#pragma once

#include "Utils/Fonts.h"
#include "engine/drawing/NineSliceSprite.h"
#include "engine/drawing/Sprite.h"
#include "engine/text/Label.h"

#include <string>

/// Adds nodes to a panel. Each call adds one node:
///
///     const Layout panel(background_.get());
///     panel.text(data.message, {0.5f, 0.6f}, {.size = 40, .box = {0.75f, 0.3f}});
///     panel.picture("item_x.png", {0.5f, 0.4f});
///     panel.add(button, {0.28f, 0.1f});
///
/// Positions and text boxes are fractions of the panel's size. An anchor may lie outside of its node: with {0.5f,
/// 1.2f}, the node hangs a fifth of its height below the position.
class Layout {
public:
    explicit Layout(engine::Node* panel) : panel_(panel), size_(panel->getContentSize()) {}

    template <class Thing>
    Thing* add(Thing* thing, engine::Point at, engine::Point anchor = {0.5f, 0.5f}) const {
        move(thing, at, anchor);
        panel_->addChild(thing);
        return thing;
    }
    /// Moves a node that is already on the panel. Its z-order stays.
    void move(engine::Node* thing, engine::Point at, engine::Point anchor = {0.5f, 0.5f}) const;

    struct TextLook {
        const char* font = kTextFont;
        int size = 30;  ///< font size at the resolution for which the art was drawn; `text` scales it to the screen
        engine::Color color = engine::kBlack;
        /// size of the text box: the text wraps at its width, and shrinks if it is higher than the box; 0 for no limit
        engine::Size box;
        /// maximum width of a text without a `box`: a longer text shrinks instead of wrapping; 0 for no limit
        float width = 0;
        engine::HorizontalAlignment horizontal = engine::HorizontalAlignment::Center;
        engine::VerticalAlignment vertical = engine::VerticalAlignment::Top;
        engine::Point anchor{0.5f, 0.5f};
    };
    engine::Label* text(const std::string& text, engine::Point at, const TextLook& look) const;
    engine::Sprite* picture(const std::string& frame, engine::Point at, engine::Point anchor = {0.5f, 0.5f}) const;
    /// Adds a stretched picture, as a background for other nodes. `size` is a fraction of the panel's size. A width or
    /// height of 0 keeps that of the picture.
    engine::NineSliceSprite* plate(const std::string& frame, engine::Size size, engine::Point at,
                                   engine::Point anchor = {0.5f, 0.5f}) const;

    /// Returns a position relative to a node on the panel, for placing another node beside it: {1, 0.5f} is the middle
    /// of the node's right edge, {1.2f, 0.5f} lies a fifth of the node's width further right.
    engine::Point on(const engine::Node* thing, engine::Point place) const;
    /// The middle of the node's lower edge.
    engine::Point under(const engine::Node* thing) const { return on(thing, {0.5f, 0}); }
    float widthOf(const engine::Node* thing) const { return thing->getBoundingBox().size.width / size_.width; }
    /// The size of a picture multiplied by `times`, as a fraction of the panel's size. For layouts that depend on a
    /// picture: `sizeOf("btn_bg.png").width * 4`.
    engine::Size sizeOf(const std::string& frame, engine::Size times = {1, 1}) const;
    /// Converts a fraction of the panel's width to a fraction of its height.
    float fromWidth(float fraction) const { return fraction * size_.width / size_.height; }

private:
    engine::Node* panel_;
    engine::Size size_;
};
