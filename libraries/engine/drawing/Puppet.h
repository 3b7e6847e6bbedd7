#pragma once

#include "engine/scene/Node.h"

#include <deque>
#include <map>
#include <string>
#include <utility>
#include <vector>

namespace engine {

/// A figure of pictures on joints, and the motions that it can play, from a JSON file:
///
///     {"parts": [{"name": "body", "picture": "troll_body.png", "at": [0, 20], "pivot": [0.5, 0]},
///                {"name": "ear", "picture": "troll_ear.png", "on": "body", "at": [-80, 200], "behind": true}],
///      "motions": {"Breathe": {"body": [{"time": 0}, {"time": 1.2, "scale": [1.03, 0.97]}, {"time": 2.4}],
///                              "ear": [{"time": 0, "turn": 4}, {"time": 0.6, "move": [0, 3]}, {"time": 2.4}]}}}
///
/// Each part shows a sprite frame that is already loaded. `pivot` is a point of the picture, as a fraction of its size.
/// This point stands at the place `at`, and the part rotates and grows around it. A part with `on` moves along with the
/// part of that name; with `behind`, it is drawn behind that part. `mirrored` flips only the picture. Between two times
/// of a motion, the part moves smoothly. Whatever a motion doesn't mention stays as it is in `parts`.
class Puppet : public Node {
public:
    /// Multiplies all lengths in the file by `scale`, but doesn't scale the pictures. Null, with a log line, when the
    /// file is missing or not valid.
    static Puppet* create(const std::string& file, float scale = 1);
    bool init(const std::string& file, float scale);

    /// Starts the motion now. The current motion ends, and the motions that `playNext` has added are dropped.
    void play(const std::string& motion, bool repeats = false);
    /// Starts the motion after the current one, and after those that were added before. A motion that repeats never
    /// ends, so no motion can follow it.
    void playNext(const std::string& motion, bool repeats = false);
    /// Sets how long it takes to change from the motion `from` to the motion `to`. Without that, the change is
    /// immediate.
    void setMix(const std::string& from, const std::string& to, float seconds) { mixes_[{from, to}] = seconds; }
    /// The motion that was started last, even if it has ended; empty before the first one.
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
