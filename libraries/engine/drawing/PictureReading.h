#pragma once

#include "engine/drawing/Surface.h"

#include <atomic>
#include <memory>
#include <string>

namespace engine {

/// Reads a picture file in the background. All pictures share a few threads. If the last owner releases this object
/// before a thread has begun with it, the file isn't read at all. Main thread only.
class PictureReading : public std::enable_shared_from_this<PictureReading> {
public:
    /// Finds out the picture's size; `begin` reads the pixels later. Null, with a log line, when there is no readable
    /// picture.
    static std::shared_ptr<PictureReading> of(const std::string& file);
    /// Starts reading the file, unless that has already been done.
    void begin();

    int width() const { return width_; }
    int height() const { return height_; }
    bool isDone() const { return isDone_; }
    bool isUnderWay() const { return hasBegun_ && !isDone_; }
    /// Waits until the file is read, and hands over the pixels as RGBA bytes. Only the first call gets them. Null, with
    /// a log line, when the file turns out to be damaged.
    SurfacePointer take();

private:
    PictureReading() = default;
    /// Finds the size in the file's first bytes. If these don't tell it, reads the whole picture.
    bool findSize();
    void read();

    std::string path_;
    int width_ = 0, height_ = 0;
    SurfacePointer pixels_;
    bool hasBegun_ = false;
    std::atomic<bool> isDone_ = false;
};

}  // namespace engine
