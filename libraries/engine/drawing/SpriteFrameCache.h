#pragma once

#include "engine/drawing/SpriteFrame.h"

#include <map>
#include <set>
#include <string>

namespace engine {

/// Sprite frames by their names, read from the property lists of the sheets. When two lists name the same frame, the
/// one that was read first counts. Main thread only.
class SpriteFrameCache {
public:
    static SpriteFrameCache& shared();

    /// Also loads the sheet's texture. Its key in the texture cache is the list's path with ".pvr.ccz" in place of
    /// ".plist", unless the list names another file that exists.
    void addSpriteFramesWithFile(const std::string& plist);
    void removeSpriteFramesFromFile(const std::string& plist);
    void removeSpriteFrames();
    void addSpriteFrame(SpriteFrame* frame, const std::string& name);
    /// The frame with this name. If there is none, an invisible frame in its place, with a log line.
    SpriteFrame* spriteFrameByName(const std::string& name) const;
    /// The frame with this name, or null, for callers that can do without it.
    SpriteFrame* findSpriteFrame(const std::string& name) const;

private:
    struct Entry {
        Ref<SpriteFrame> frame;
        std::string file;
    };
    std::map<std::string, Entry> frames_;
    std::set<std::string> files_;
};

}  // namespace engine
