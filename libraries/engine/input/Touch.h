#pragma once

#include "engine/base/Geometry.h"

#include <vector>

namespace engine {

/// What a finger may wander and still tap: a thumb always rolls a little. Wider on windows with more pixels.
float tapSlack();
/// Whether a second tap there is meant for what lay under the first. Its neighbours lie further away.
bool isSameFingertip(Point a, Point b);
/// Whether an idle thumb that taps on may have wandered from one to the other.
bool isSameThumb(Point a, Point b);
/// Where the next taps of a thumb may land that taps on there.
std::vector<Point> pointsOfThumb(Point middle);

/// One finger on the screen, from its first contact to its end. Points are the window's, origin bottom left.
class Touch {
public:
    Touch(int id, Point start) : id_(id), start_(start), location_(start) {}

    /// The finger's: a later touch may have the same.
    int id() const { return id_; }
    /// Tells this touch from every other, also from an earlier one of the same finger; never 0.
    unsigned serial() const { return serial_; }
    static unsigned latest() { return touches_; }  ///< the serial of the last one that began
    Point getLocation() const { return location_; }
    Point getStartLocation() const { return start_; }
    /// It is too far from where it came down for a tap.
    bool hasMoved() const;

    void moveTo(Point location) { location_ = location; }

    /// Whether it may press something: see TapRule. One that may not still drags, but ends as cancelled.
    bool isMeant() const { return isMeant_; }
    void setMeant(bool isMeant) { isMeant_ = isMeant; }
    /// What is about to act on it, now or when it ends, says so by this; when it isn't meant, nothing may.
    bool press() {
        hasPressed_ |= isMeant_;
        return isMeant_;
    }
    bool hasPressed() const { return hasPressed_; }
    /// What it presses is a step that can be taken back, such as turning a page: so are the next taps there, however
    /// quick they are.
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
