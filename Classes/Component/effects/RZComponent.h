#pragma once

#include "Component/effects/RZElement.h"

#include <string>
#include <vector>

/// A drawn effect: the layers that an effect file describes, on a stage. RZElementCache creates it and keeps it for the
/// next play.
///
///     {"Rect": "{200,200}", "Anchor": "{0.5,0.5}", "Elements": [
///         {"id": 1, "file": "effect/ring.png", "script": {"Action": "rotateby", "Duration": 1, "Value": 90}},
///         {"id": 2, "files": "effect/fire%d.png", "frames": 8, "duration": 0.05, "position": "{0.5,0.2}"},
///         {"id": 3, "particle": "particle/sparks.plist", "texture": "particle/fire.png"}]}
///
/// Positions are fractions of the stage. Layers with a lower id are in front. A layer without a script uses the script
/// of the previous layer. ElementScript describes the scripts.
///
/// The stage is invisible, unless the file gives it an "Opacity" of up to 255. It then has the file's "Color", such as
/// "{50,50,50}". The file can also have a "Scale", which RZElementCache replaces by that of the play.
class RZComponent : public engine::Sprite {
public:
    /// When the file can't be read, the effect shows nothing and never ends, and a log line says so.
    static RZComponent* create(const std::string& file, float timeFactor);

    /// The effect's anchor, as fractions of its size. The effect is placed so that this point lies on the same point of
    /// its parent.
    engine::Point getComponentAnchor() const { return anchor_; }

    /// Plays the effect on its parent. When the longest layer ends, the effect leaves the parent and `end` is called.
    void play(bool loop, EffectEnd end);
    /// Whether a play without `loop` will end.
    bool endsByItself() const;

    void cleanup() override;

    bool init(const std::string& file, float timeFactor);

private:
    void addElements(const Json::Value& elements, float timeFactor);
    void onEndPlay();

    engine::Point anchor_;
    std::vector<engine::Ref<RZElement>> elements_;
    int maxDuration_ = 0;
    EffectEnd end_;
};
