#pragma once

#include "engine/base/Geometry.h"

namespace engine {

/// How many pixels a finger may move and still tap, since a thumb always rolls a little. Grows with the window.
float tapSlack();
/// Whether two taps are so close together that they are meant for the same thing.
bool isSameFingertip(Point a, Point b);
/// Whether two taps may come from one thumb that keeps tapping without aiming.
bool isSameThumb(Point a, Point b);

/// One finger on the screen, from touching down to lifting off. Points count from the window's bottom left corner.
class Touch {
public:
    Touch(int id, Point start) : id_(id), start_(start), location_(start) {}

    /// The id of the finger. A later touch may have the same.
    int id() const { return id_; }
    /// Different for every touch, also for two touches of the same finger; never 0.
    unsigned serial() const { return serial_; }
    Point getLocation() const { return location_; }
    Point getStartLocation() const { return start_; }
    /// Whether the finger is now too far from its start to count as a tap.
    bool hasMoved() const;

    void moveTo(Point location) { location_ = location; }

    /// Whether the touch may press something; see TouchDispatcher. A touch that may not press can still drag. If it
    /// doesn't drag, its receivers get `onTouchCancelled` at its end.
    bool isMeant() const { return isMeant_; }
    void setMeant(bool isMeant) { isMeant_ = isMeant; }
    /// A receiver that acts on the touch, now or when it ends, must call this when the touch begins. If it returns
    /// false, the receiver must not act.
    bool tryPress() {
        hasPressed_ |= isMeant_;
        return isMeant_;
    }
    bool hasPressed() const { return hasPressed_; }
    /// Marks the press as a step that the player can undo, such as turning a page. The next taps at this place then
    /// count, however quick they are.
    void setStep() { isStep_ = true; }
    bool isStep() const { return isStep_; }

private:
    inline static unsigned touches_ = 0;

    int id_;
    unsigned serial_ = ++touches_;
    Point start_, location_;
    bool isMeant_ = true, hasPressed_ = false, isStep_ = false;
};

}  // namespace engine
