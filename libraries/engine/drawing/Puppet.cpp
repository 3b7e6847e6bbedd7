/*
 * Animates a figure made of jointed pictures, which it reads from a JSON file. `read` builds a
 * tree of joints, one for each part, and stores the motions as timed keys. `update` moves the
 * clocks of the current and the previous motion and starts queued ones; `show` then computes each
 * part's pose with `poseOf` and sets it on the joint. While a transition lasts, the poses of both
 * motions are mixed.
 */
#include "engine/drawing/Puppet.h"

#include "engine/base/Log.h"
#include "engine/drawing/Sprite.h"
#include "engine/files/Files.h"

#include <json/reader.h>
#include <json/value.h>

#include <algorithm>
#include <cmath>
#include <sstream>

namespace engine {

namespace {

Point pointIn(const Json::Value& pair, Point otherwise = {}) {
    // Only a missing pair gives `otherwise`. A number missing inside a pair counts as 0.
    return pair.isNull() ? otherwise : Point{pair[0].asFloat(), pair[1].asFloat()};
}

Point lerp(Point a, Point b, float fraction) {
    return a + (b - a) * fraction;
}

}  // namespace

Puppet* Puppet::create(const std::string& file, float scale) {
    return createObject<Puppet>(file, scale);
}

bool Puppet::init(const std::string& file, float scale) {
    scale_ = scale;
    const auto content = Files::shared().read(file);
    if (!content || !read(*content)) {
        log("No figure in %s", file.c_str());
        return false;
    }
    scheduleUpdate();
    return Node::init();
}

/// Reads the figure from the file's content. Returns false if the content isn't valid: jsoncpp throws when a value has
/// another type than the caller asks for.
bool Puppet::read(const std::string& content) try {
    Json::Value figure;
    std::istringstream(content) >> figure;
    for (const Json::Value& each : figure["parts"]) {
        auto* picture = Sprite::createWithSpriteFrameName(each["picture"].asString());
        picture->setAnchorPoint(pointIn(each["pivot"], {0.5f, 0.5f}));
        picture->setFlipX(each["mirrored"].asBool());
        // The joint carries the picture and any parts attached to it, so they all move and turn
        // together. The scale applies to distances here, not to the picture.
        const Part part{each["name"].asString(), Node::create(), pointIn(each["at"]) * scale_};
        part.joint->addChild(picture);
        part.joint->setPosition(part.place);
        // A carrier must come earlier in the file than the parts it carries; a part whose carrier
        // isn't found hangs on the figure itself. The search comes before `push_back`, which could
        // invalidate the iterator.
        const auto carrier = std::ranges::find(parts_, each["on"].asString(), &Part::name);
        (carrier == parts_.end() ? this : carrier->joint)->addChild(part.joint, each["behind"].asBool() ? -1 : 0);
        parts_.push_back(part);
    }
    const Json::Value& motions = figure["motions"];
    for (const std::string& name : motions.getMemberNames()) {
        Motion& motion = motions_[name];
        for (const std::string& part : motions[name].getMemberNames()) {
            for (const Json::Value& key : motions[name][part]) {
                const Pose pose{pointIn(key["move"]) * scale_, key["turn"].asFloat(), pointIn(key["scale"], {1, 1})};
                // Keys are kept in the file's order, and `poseOf` searches them by time, so the
                // file must list them in ascending order.
                motion.parts[part].push_back({key["time"].asFloat(), pose});
                // The last key of any part sets the length. Parts whose keys end sooner hold their
                // last pose.
                motion.length = std::max(motion.length, key["time"].asFloat());
            }
        }
    }
    // A figure without motions is valid, one without parts isn't.
    return !parts_.empty();
} catch (const Json::Exception&) {
    return false;
}

void Puppet::play(const std::string& motion, bool repeats) {
    next_.clear();
    start({motion, repeats});
}

void Puppet::playNext(const std::string& motion, bool repeats) {
    next_.push_back({motion, repeats});
}

void Puppet::start(Play play) {
    // The old motion keeps its time and goes on running in `update`, so a transition starts from
    // the pose it had reached.
    before_ = std::exchange(now_, std::move(play));
    show();
}

void Puppet::update(float elapsed) {
    before_.time += elapsed;
    now_.time += elapsed;
    // A repeating motion never gives way to the queue; only `play` replaces it. An unknown motion
    // has length 0 here, so the next one follows at once.
    if (!now_.repeats && !next_.empty() && now_.time >= motions_[now_.name].length) {
        const Play next = next_.front();
        next_.pop_front();
        start(next);
    }
    show();
}

Puppet::Pose Puppet::poseOf(const std::string& part, const Play& play) const {
    const auto motion = motions_.find(play.name);
    if (motion == motions_.end()) return {};
    const auto found = motion->second.parts.find(part);
    if (found == motion->second.parts.end()) return {};

    const std::vector<Key>& keys = found->second;
    const float length = motion->second.length;
    const float time = play.repeats && length > 0 ? std::fmod(play.time, length) : play.time;
    // The first key later than `time`. Before the first key and after the last one, the nearest
    // pose holds. In between, `last.time <= time < next->time`, so the division below can't be by
    // zero.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return next->pose;
    const Key& last = *std::prev(next);
    if (next == keys.end()) return last.pose;
    const float way = (time - last.time) / (next->time - last.time);
    // Eases in and out. With keys at 0 and 2 seconds, time 0.5 gives `way` 0.25 and `eased` 0.156,
    // so a turn from 0 to 64 has reached 10.
    const float eased = way * way * (3 - 2 * way);
    return {lerp(last.pose.move, next->pose.move, eased), std::lerp(last.pose.turn, next->pose.turn, eased),
            lerp(last.pose.scale, next->pose.scale, eased)};
}

void Puppet::show() const {
    const auto mix = mixes_.find({before_.name, now_.name});
    // The weight of the new motion. With a mix of 0.2 seconds, it is 0.25 after 0.05 seconds. A
    // pair of motions without a mix switches at once.
    const float share = mix == mixes_.end() ? 1 : std::min(now_.time / mix->second, 1.0f);
    for (const Part& part : parts_) {
        const Pose now = poseOf(part.name, now_);
        const Pose before = share < 1 ? poseOf(part.name, before_) : now;
        const Point scale = lerp(before.scale, now.scale, share);
        // Moves are offsets from the part's place at rest, while turn and scale are set as they
        // are.
        part.joint->setPosition(part.place + lerp(before.move, now.move, share));
        part.joint->setRotation(std::lerp(before.turn, now.turn, share));
        part.joint->setScale(scale.x, scale.y);
    }
}

}  // namespace engine
