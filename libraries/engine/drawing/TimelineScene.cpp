/*
 * Plays a text file as a timeline. `init` reads it line by line, where a layer line adds a child
 * node and the key lines after it fill that layer's tracks. Each `update` then moves the time on,
 * and `show` looks up the tracks at that time and sets the nodes accordingly.
 */
#include "engine/drawing/TimelineScene.h"

#include "engine/base/Log.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/Sprite.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <cmath>
#include <sstream>

namespace engine {

TimelineScene* TimelineScene::create(const std::string& file) {
    return createObject<TimelineScene>(file);
}

bool TimelineScene::init(const std::string& file) {
    std::istringstream lines(Files::shared().read(file).value_or(""));
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string word, source, light;
        if (!(words >> word) || word.front() == '#') continue;
        if (word == "repeat") {
            repeats_ = true;
        } else if (word == "picture") {
            words >> source >> light;
            auto* picture = Sprite::create(source);
            if (light == "light") picture->setBlendFunc({BlendFactor::SrcAlpha, BlendFactor::One});
            addLayer(picture);
        } else if (word == "particles") {
            words >> source;
            auto* particles = ParticleSystem::create(source);
            particles->setPositionType(ParticleSystem::PositionType::Grouped);
            addLayer(particles);
        } else if (!layers_.empty()) {
            // Any other first word is taken as a time, and one that is no number gives 0. Such
            // lines before the first layer are skipped.
            readKeys(std::strtof(word.c_str(), nullptr), words);
        }
    }
    if (layers_.empty()) {
        log("No scene in %s", file.c_str());
        return false;
    }
    show();
    scheduleUpdate();
    return Node::init();
}

void TimelineScene::addLayer(Node* node) {
    node->setPosition(0, 0);
    addChild(node);
    layers_.push_back({.node = node});
}

void TimelineScene::readKeys(float time, std::istream& words) {
    Layer& layer = layers_.back();
    length_ = std::max(length_, time);
    std::string name;
    // Values come in pairs of name and number, and only `at` takes a second number. An unknown
    // name is passed over with its number.
    for (float value; words >> name >> value;) {
        if (name == "at") {
            layer.x.add(time, value);
            words >> value;
            layer.y.add(time, value);
        }
        if (name == "scale") layer.scale.add(time, value);
        if (name == "turn") layer.turn.add(time, value);
        if (name == "opacity") layer.opacity.add(time, value);
    }
}

float TimelineScene::Track::at(float time, float otherwise) const {
    if (keys_.empty()) return otherwise;
    // The search needs keys in rising order of time, and `add` only appends, so a layer's lines
    // must be in that order. With turn 60 at 0.5 s and 360 at 2 s, the time 1.25 is halfway and
    // gives 210.
    const auto next = std::ranges::upper_bound(keys_, time, {}, &Key::time);
    if (next == keys_.begin()) return next->value;
    const Key& last = *std::prev(next);
    if (next == keys_.end()) return last.value;
    return std::lerp(last.value, next->value, (time - last.time) / (next->time - last.time));
}

void TimelineScene::update(float elapsed) {
    time_ += elapsed;
    const bool over = time_ >= length_;
    // Keeps the overshoot: 2.1 s in a scene of 2 s goes on at 0.1. A length of 0 would make `fmod`
    // return NaN.
    if (over && repeats_ && length_ > 0) time_ = std::fmod(time_, length_);
    show();
    // Comes last, as the parent may hold the last reference to this node.
    if (over && !repeats_) removeFromParent();
}

void TimelineScene::show() const {
    const float artPoint = 1 / Director::shared().getContentScaleFactor();
    for (const Layer& layer : layers_) {
        layer.node->setPosition(Point{layer.x.at(time_, 0), layer.y.at(time_, 0)} * artPoint);
        // Sprites already include the scale of the art, particles don't.
        const bool isPicture = dynamic_cast<Sprite*>(layer.node);
        layer.node->setScale(layer.scale.at(time_, 1) * (isPicture ? 1 : artPoint));
        layer.node->setRotation(layer.turn.at(time_, 0));
        if (auto* picture = dynamic_cast<Tintable*>(layer.node)) {
            picture->setOpacity(static_cast<std::uint8_t>(std::clamp(layer.opacity.at(time_, 255), 0.0f, 255.0f)));
        }
    }
}

}  // namespace engine
