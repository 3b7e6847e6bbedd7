/*
 * Builds one layer from its JSON description and replays it from a stored starting state. Creation
 * sets the picture, place and anchor first and builds the script after them, since the script
 * reads and may change the element. Every play passes through restore(), which stops the previous
 * actions, and then starts the endless frame animation and the script as separate actions. Only
 * the script's end is reported.
 */
#include "Component/effects/RZElement.h"

#include "Component/effects/ElementScript.h"
#include "Utils/Json.h"
#include "Utils/Scales.h"
#include "Utils/Text.h"
#include "engine/actions/Actions.h"
#include "engine/drawing/TextureCache.h"

#include <algorithm>

using engine::Animate;
using engine::Point;
using engine::RepeatForever;

namespace {
/// Limits the frames of an animation, whatever its file says.
constexpr int kMostFrames = 1000;
}  // namespace

RZElement* RZElement::create(const Json::Value& description, const Json::Value& script, engine::Size stage,
                             float timeFactor) {
    auto* made = engine::createObject<RZElement>();
    made->addPicture(description);

    const Point place = jsonPoint(description, "position", {0.5f, 0.5f});
    made->beginPosition_ = {place.x * stage.width, place.y * stage.height};
    made->setPosition(made->beginPosition_);
    // This holds for a layer without a script. With one, restore() applies the script's "Visible"
    // instead at each play.
    made->setVisible(jsonFraction(description, "visible", 1) > 0);
    // Must come before setScript(): an action's "AnchorPoint" takes effect while the script is
    // built and replaces this one.
    made->setAnchorPoint(jsonPoint(description, "anchor", made->getAnchorPoint()));

    if (!script.isNull()) made->setScript(script, stage, timeFactor);
    // Both scales are multiplied: a script "Scale" of 2 and a layer "scale" of 0.5 start the layer
    // at 1.
    made->beginScale_ = made->getScale() * jsonFraction(description, "scale", 1);
    made->setScale(made->beginScale_);
    return made;
}

// The first entry found decides, in the order "particle", "file", "files". Without any of them the
// layer has no picture.
void RZElement::addPicture(const Json::Value& description) {
    const std::string particles = jsonText(description, "particle"), file = jsonText(description, "file");
    if (!particles.empty()) return addParticles(particles, jsonText(description, "texture"));
    if (!file.empty()) {
        initWithFile(file);
        return;
    }
    const std::string files = jsonText(description, "files");
    if (files.empty()) return;
    const int last = std::min(static_cast<int>(jsonFraction(description, "frames", 1)), kMostFrames);
    // The first frame is the still picture until playAnimation() runs.
    initWithFile(fillFormat(files, 1));
    animation_ = createFileAnimation({.pattern = files,
                                      .last = last,
                                      .reverse = jsonFraction(description, "reverse", 0) > 0,
                                      .delay = jsonFraction(description, "duration", 0.02f)});
}

void RZElement::addParticles(const std::string& file, const std::string& texture) {
    particles_ = engine::ParticleSystem::create(file);
    particles_->setPosition(0, 0);
    particles_->setScale(getResourceScale());
    if (!texture.empty()) particles_->setTexture(engine::TextureCache::shared().addImage(texture));
    addChild(particles_.get(), 1);
}

void RZElement::setScript(const Json::Value& script, engine::Size stage, float timeFactor) {
    // The scale must be set first, because the actions are built from the element's current scale.
    setScale(jsonFraction(script, "Scale", 1));
    beginVisible_ = jsonFraction(script, "Visible", 1) > 0;
    beginOpacity_ = static_cast<std::uint8_t>(static_cast<int>(jsonFraction(script, "Opacity", 255)));
    setOpacity(beginOpacity_);
    const auto [action, seconds] = ElementScript(this, stage, timeFactor).build(script);
    // A group with a "Type" above 2 gives no action but still a duration, so hasScript() checks
    // the action and not the seconds.
    script_ = action;
    maxDuration_ = seconds;
}

void RZElement::play(bool loop) {
    restore();
    // Must follow restore(), which would stop the animation again.
    playAnimation();
    if (!script_) return;
    runAction(loop ? RepeatForever::create(script_.get()) : static_cast<engine::Action*>(script_.get()));
}

void RZElement::playOnce(EffectEnd onEnd) {
    restore();
    if (!script_) return;
    playAnimation();
    // The frame animation repeats forever and has no end of its own, so the callback is tied to
    // the script.
    runAction(engine::Sequence::create(script_.get(), engine::CallFunc::create(std::move(onEnd))));
}

void RZElement::restore() {
    stopAllActions();
    if (particles_) {
        particles_->resetSystem();
        particles_->scheduleUpdate();  // scheduled again, because leaving the scene ended the updates
    }
    // Without a script nothing has moved the layer. Going on would also show a layer described as
    // invisible, because `beginVisible_` is true by default.
    if (!script_) return;
    setScale(beginScale_);
    setRotation(0);
    setOpacity(beginOpacity_);
    setPosition(beginPosition_);
    setVisible(beginVisible_);
}

void RZElement::playAnimation() {
    if (animation_) runAction(RepeatForever::create(Animate::create(animation_.get())));
}
