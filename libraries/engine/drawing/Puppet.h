#pragma once

#include "engine/scene/Node.h"

#include <deque>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace engine {

/// A figure that moves: pictures on joints, and what it can do with them, from a file of JSON:
///
///     {"parts": [{"name": "body", "picture": "troll_body.png", "at": [0, 20], "pivot": [0.5, 0]},
///                {"name": "ear", "picture": "troll_ear.png", "on": "body", "at": [-80, 200], "behind": true}],
///      "motions": {"Breathe": {"body": [{"time": 0}, {"time": 1.2, "scale": [1.03, 0.97]}, {"time": 2.4}],
///                              "ear": [{"time": 0, "turn": 4}, {"time": 0.6, "move": [0, 3]}, {"time": 2.4}]}}}
///
/// A part is a loaded frame. It stands with its pivot, a point of the picture, at its place, turns and grows around
/// that, and takes along the parts that are `on` it. `mirrored` flips the picture alone. Between two times of a motion
/// a part glides; what a motion doesn't tell is as in `parts`.
class Puppet : public Node {
public:
    /// Lengths in the file are multiplied by `scale`, pictures aren't. Null, with a log line, when there is no such
    /// figure.
    static Puppet* create(const std::string& file, float scale = 1);
    bool init(const std::string& file, float scale);

    /// From now on, in place of whatever it does or was to do.
    void play(const std::string& motion, bool repeats = false);
    /// Once all that comes before has ended.
    void playNext(const std::string& motion, bool repeats = false);
    /// How long one motion takes to turn into another, in this order. Others change at once.
    void setMix(const std::string& from, const std::string& to, float seconds) { mixes_[{from, to}] = seconds; }
    /// What it does now; empty for nothing.
    const std::string& getMotion() const { return now_.name; }

    void update(float elapsed) override;

private:
    struct Pose {
        Point move;
        float turn = 0;
        Point scale{1, 1};
    };
    struct Key {
        float time;
        Pose pose;
    };
    struct Motion {
        std::map<std::string, std::vector<Key>> parts;
        float length = 0;
    };
    struct Part {
        std::string name;
        Node* joint;
        Point place;
    };
    struct Play {
        std::string name;
        bool repeats = false;
        float time = 0;
    };

    bool read(const std::string& content);
    void start(Play play);
    Pose poseOf(const std::string& part, const Play& play) const;
    void show() const;

    float scale_ = 1;
    std::vector<Part> parts_;
    std::map<std::string, Motion> motions_;
    std::map<std::pair<std::string, std::string>, float> mixes_;
    Play before_, now_;
    std::deque<Play> next_;
};

}  // namespace engine
