#pragma once

#include "engine/drawing/SpriteFrame.h"

#include <map>
#include <set>
#include <string>

namespace engine {

/// Frames by name, read from the property lists that belong to the sheets. A name that is there already keeps
/// its frame. Main thread only.
class SpriteFrameCache {
public:
    static SpriteFrameCache& shared();

    /// Also loads the sheet's texture, under the key `plist` with ".pvr.ccz" in place of ".plist"; or under its own
    /// name, where that is another one.
    void addSpriteFramesWithFile(const std::string& plist);
    void removeSpriteFramesFromFile(const std::string& plist);
    void removeSpriteFrames();
    void addSpriteFrame(SpriteFrame* frame, const std::string& name);
    /// When there is none, the one that stands in for it, with a log line.
    SpriteFrame* spriteFrameByName(const std::string& name) const;
    /// Null when there is none, for whoever copes with that.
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
