#pragma once

#include "engine/drawing/Surface.h"

#include <atomic>
#include <memory>
#include <string>

namespace engine {

/// A picture file that is read aside, by a few threads which all pictures share. When the last one who waits for it
/// lets go of it, before its turn has come, it stays unread. Main thread only.
class PictureReading : public std::enable_shared_from_this<PictureReading> {
public:
    /// Looks only at the picture's size. Null, with a log line, when there is no readable picture.
    static std::shared_ptr<PictureReading> of(const std::string& file);
    /// Once is enough.
    void begin();

    int width() const { return width_; }
    int height() const { return height_; }
    bool isDone() const { return isDone_; }
    bool isUnderWay() const { return hasBegun_ && !isDone_; }
    /// The pixels as RGBA bytes, once; waits for them when they aren't there yet. Null, with a log line, when the file
    /// turns out to be damaged.
    SurfacePointer take();

private:
    PictureReading() = default;
    /// From the first bytes where these tell; of other pictures by reading them whole.
    bool findSize();
    void read();

    std::string path_;
    int width_ = 0, height_ = 0;
    SurfacePointer pixels_;
    bool hasBegun_ = false;
    std::atomic<bool> isDone_ = false;
};

}  // namespace engine
