/*
 * Connects opacity and colour to the general change actions, and adds full fades and instant
 * switches of visibility. The actions calculate with floats, and the values become bytes only when
 * they are written to the node. Fades and tints do nothing on a node that isn't Tintable.
 */
#pragma once

#include "engine/actions/Change.h"

#include <algorithm>
#include <cmath>

namespace engine {

/// A colour for calculations. Its channels can be fractions, and the difference of two colours can have negative
/// channels.
struct Tone {
    float r = 0, g = 0, b = 0;

    Tone() = default;
    // Converts implicitly, so `Tint::get` can return the node's colour as it is.
    Tone(Color color) : r(color.r), g(color.g), b(color.b) {}
    // Lets `TintTo::create(1, 255, 0, 0)` build its value from three numbers.
    Tone(float red, float green, float blue) : r(red), g(green), b(blue) {}

    friend Tone operator+(Tone a, Tone b) { return {a.r + b.r, a.g + b.g, a.b + b.b}; }
    friend Tone operator-(Tone a, Tone b) { return {a.r - b.r, a.g - b.g, a.b - b.b}; }
    friend Tone operator*(Tone a, float factor) { return {a.r * factor, a.g * factor, a.b * factor}; }
};

// Limits the value, then rounds it: -3 becomes 0, 127.5 becomes 128 and 300 becomes 255.
inline std::uint8_t toByte(float value) {
    return static_cast<std::uint8_t>(std::clamp(value, 0.0f, 255.0f) + 0.5f);
}

struct Opacity {
    using Subject = Tintable;
    using Value = float;
    static Value get(const Tintable& node) { return node.getOpacity(); }
    static void set(Tintable& node, Value opacity) { node.setOpacity(toByte(opacity)); }
};

struct Tint {
    using Subject = Tintable;
    using Value = Tone;
    // Returns the rounded colour. TintBy compares it only with an earlier rounded one and keeps
    // its exact base apart, so rounding errors don't add up.
    static Value get(const Tintable& node) { return node.getColor(); }
    static void set(Tintable& node, Value tone) { node.setColor({toByte(tone.r), toByte(tone.g), toByte(tone.b)}); }
};

using FadeTo = ChangeTo<Opacity>;
using TintTo = ChangeTo<Tint>;
using TintBy = ChangeBy<Tint>;

/// Fades from invisible to opaque, or from opaque to invisible, whatever opacity the node had before.
template <bool kIn>
class FadeFully : public FadeTo {
public:
    explicit FadeFully(float duration) : FadeTo(duration, kIn ? 255 : 0) {}
    static FadeFully* create(float duration) { return autoreleased(new FadeFully(duration)); }
    FadeFully* clone() const override { return autoreleased(new FadeFully(*this)); }
    // Possible because both ends are fixed. A plain FadeTo has no reverse.
    FiniteAction* reverse() const override { return FadeFully<!kIn>::create(duration_); }

    void startWithTarget(Node* target) override {
        FadeTo::startWithTarget(target);
        // Must follow the base call, which sets `from_` to the current opacity. A node at 128 that
        // fades in thus jumps to 0 first.
        from_ = kIn ? 0 : 255;
    }
};
using FadeIn = FadeFully<true>;
using FadeOut = FadeFully<false>;

// Has a duration of 0, so a run makes one `update`. It works on nodes that aren't Tintable, too.
template <bool kVisible>
class SetVisible : public FiniteAction {
public:
    static SetVisible* create() { return autoreleased(new SetVisible); }
    SetVisible* clone() const override { return create(); }
    FiniteAction* reverse() const override { return SetVisible<!kVisible>::create(); }
    void update(float) override { target_->setVisible(kVisible); }
};
using Show = SetVisible<true>;
using Hide = SetVisible<false>;

}  // namespace engine
