#pragma once

#include "engine/scene/Node.h"

#include <iosfwd>
#include <string>
#include <vector>

namespace engine {

/// A small scene from a file: pictures and particles around the node's place, moved by one timeline. It starts when it
/// is added to the running scene. At the end it removes itself from its parent, unless the file says `repeat`.
///
///     # a halo that comes up and turns for ever
///     repeat
///     picture effect/halo.png light
///         0    scale 0.4 opacity 0
///         0.5  scale 1 opacity 255 turn 60
///         2    at 0 20 turn 360
///     particles particle/embers.plist
///
/// Each `picture` or `particles` line adds a layer in front of the layers before it. With `light`, the picture
/// brightens what is behind it. A line that begins with a time, in seconds, describes the last added layer at that
/// time. `at` is the layer's place, in pixels of the art. Between two times, the layer changes evenly.
class TimelineScene : public Node {
public:
    /// Null, with a log line, when the file doesn't exist or holds no layers.
    static TimelineScene* create(const std::string& file);
    bool init(const std::string& file);

    void update(float elapsed) override;

private:
    /// How one value changes over time.
    class Track {
    public:
        void add(float time, float value) { keys_.push_back({time, value}); }
        float at(float time, float otherwise) const;

    private:
        struct Key {
            float time, value;
        };
        std::vector<Key> keys_;
    };
    struct Layer {
        Node* node;
        Track x, y, scale, turn, opacity;
    };

    void addLayer(Node* node);
    void readKeys(float time, std::istream& words);
    void show() const;

    std::vector<Layer> layers_;
    float length_ = 0;
    float time_ = 0;
    bool repeats_ = false;
};

}  // namespace engine
