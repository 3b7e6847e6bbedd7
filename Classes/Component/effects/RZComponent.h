#pragma once

#include "Component/effects/RZElement.h"

#include <string>
#include <vector>

/// A drawn effect: the layers that an effect file describes, on an invisible stage. The effect cache makes it, and
/// keeps it for the next play.
///
///     {"Rect": "{200,200}", "Anchor": "{0.5,0.5}", "Elements": [
///         {"id": 1, "file": "effect/ring.png", "script": {"Action": "rotateby", "Duration": 1, "Value": 90}},
///         {"id": 2, "files": "effect/fire%d.png", "frames": 8, "duration": 0.05, "position": "{0.5,0.2}"},
///         {"id": 3, "particle": "particle/sparks.plist", "texture": "particle/fire.png"}]}
///
/// Places are fractions of the stage. Layers with a lower id are in front. One without a script has that of the layer
/// before it. See ElementScript for what a script says.
class RZComponent : public engine::Node {
public:
    /// A file that can't be read gives an effect that shows nothing and never ends, with a log line.
    static RZComponent* create(const std::string& file, float timeFactor);

    /// Which point of the effect stands at the same point of whatever it plays on.
    engine::Point getComponentAnchor() const { return anchor_; }

    /// Plays on its parent. The end comes with its longest layer: the effect leaves the stage, and `end` is called.
    void play(bool loop, EffectEnd end);
    /// Whether a play that isn't a loop has an end.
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
