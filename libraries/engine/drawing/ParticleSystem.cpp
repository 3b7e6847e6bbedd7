/*
 * Loads an emitter from a property list and simulates its particles. The settings are kept as a
 * base and a variance, from which `emit` picks values for each new particle. It turns most start
 * and end values into changes per second, so `move` only has to add them up. An update emits
 * first, then moves all particles, new ones included, and finally drops those whose time is over.
 * Drawing leaves the particles unchanged and adds a quad for each.
 */
#include "engine/drawing/ParticleSystem.h"

#include "engine/drawing/PictureDecoding.h"
#include "engine/drawing/TextureCache.h"
#include "engine/files/Files.h"
#include "engine/files/Packing.h"
#include "engine/files/PropertyList.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <random>

namespace engine {

namespace {
/// Upper limits, whatever a file asks for.
constexpr int kMostParticles = 10'000;
constexpr std::size_t kLargestPicture = 16'000'000;
constexpr float kRadiansPerDegree = std::numbers::pi_v<float> / 180;
constexpr const char* kChannels[] = {"Red", "Green", "Blue", "Alpha"};

/// Converts a blend factor from its number in the file. Returns `otherwise` if the file gives no number, or an unknown
/// one.
BlendFactor blendFactor(const Value& number, BlendFactor otherwise) {
    // 0 is a valid factor, so a missing number is sorted out before it is converted.
    if (number.isNull()) return otherwise;
    // These are the numbers of OpenGL's blend constants, not positions in the enum.
    switch (number.asInt()) {
        case 0:
            return BlendFactor::Zero;
        case 1:
            return BlendFactor::One;
        case 768:
            return BlendFactor::SrcColor;
        case 769:
            return BlendFactor::OneMinusSrcColor;
        case 770:
            return BlendFactor::SrcAlpha;
        case 771:
            return BlendFactor::OneMinusSrcAlpha;
        case 772:
            return BlendFactor::DstAlpha;
        case 773:
            return BlendFactor::OneMinusDstAlpha;
        case 774:
            return BlendFactor::DstColor;
        case 775:
            return BlendFactor::OneMinusDstColor;
        default:
            return otherwise;
    }
}

std::uint8_t toByte(float channel) {
    // A float outside the range of a byte must not be cast, hence the clamp first. Fractions are
    // cut off: 0.5 gives 127.
    return static_cast<std::uint8_t>(std::clamp(channel, 0.0f, 1.0f) * 255);
}

// Degrees run anticlockwise from the right: 0 gives (1, 0), 90 gives (0, 1).
Point direction(float degrees) {
    return {std::cos(degrees * kRadiansPerDegree), std::sin(degrees * kRadiansPerDegree)};
}

/// The picture that the file names. If that doesn't exist, the picture that the file itself contains.
Texture* findPicture(const Value& list, const std::string& file) {
    const std::string name = list["textureFileName"].asText(), held = list["textureImageData"].asText();
    // Without a slash, `rfind` returns the largest value, and adding 1 wraps it to 0, so the
    // folder is empty. For "fx/fire.plist" it is "fx/".
    const std::string neighbour = file.substr(0, file.rfind('/') + 1) + name;
    for (const std::string& picture : {neighbour, name}) {
        if (!name.empty() && Files::shared().exists(picture)) return TextureCache::shared().addImage(picture);
    }
    // With no picture inside the file either, the name still goes to the cache, although no such
    // file was found.
    if (held.empty()) return name.empty() ? nullptr : TextureCache::shared().addImage(name);
    const std::string picture = unpack(decodeBase64(held).value_or(""), kLargestPicture);
    return Texture::create(decodePicture(picture, file + ": " + name).release());
}
}  // namespace

float ParticleSystem::Spread::pick() const {
    // All systems share this generator. It starts from its default seed, so the sequence of
    // numbers is the same in each run of the program.
    static std::minstd_rand generator;
    // A base of 10 with a variance of 3 gives values from 7 to 13.
    return base + variance * std::uniform_real_distribution<float>(-1, 1)(generator);
}

ParticleSystem* ParticleSystem::create(const std::string& file) {
    auto* system = createObject<ParticleSystem>();
    system->initWithFile(file);
    return system;
}

bool ParticleSystem::initWithFile(const std::string& file) {
    const Value list = readPropertyList(file);
    const auto number = [&](const std::string& key) { return static_cast<float>(list[key].asDouble()); };
    const auto spread = [&](const std::string& key, const std::string& variance) {
        return Spread{number(key), number(variance)};
    };
    // The clamp must come before the cast, which would turn a negative number into a huge one.
    maxParticles_ = static_cast<std::size_t>(std::clamp(list["maxParticles"].asInt(), 0, kMostParticles));
    duration_ = number("duration");
    circles_ = list["emitterType"].asInt() == 1;
    life_ = spread("particleLifespan", "particleLifespanVariance");
    angle_ = spread("angle", "angleVariance");
    speed_ = spread("speed", "speedVariance");
    gravity_ = {number("gravityx"), number("gravityy")};
    radialAcceleration_ = spread("radialAcceleration", "radialAccelVariance");
    tangentialAcceleration_ = spread("tangentialAcceleration", "tangentialAccelVariance");
    // The base is 0 because the node itself is placed at the source position below. Particles only
    // scatter around it.
    startX_ = {0, number("sourcePositionVariancex")};
    startY_ = {0, number("sourcePositionVariancey")};
    startSize_ = spread("startParticleSize", "startParticleSizeVariance");
    endSize_ = spread("finishParticleSize", "finishParticleSizeVariance");
    startRotation_ = spread("rotationStart", "rotationStartVariance");
    endRotation_ = spread("rotationEnd", "rotationEndVariance");
    // Circling particles begin at the file's `maxRadius` and end at its `minRadius`.
    startRadius_ = spread("maxRadius", "maxRadiusVariance");
    endRadius_ = spread("minRadius", "minRadiusVariance");
    turnsPerSecond_ = spread("rotatePerSecond", "rotatePerSecondVariance");
    for (int i = 0; i < 4; ++i) {
        const std::string channel = kChannels[i];
        startColor_[i] = spread("startColor" + channel, "startColorVariance" + channel);
        endColor_[i] = spread("finishColor" + channel, "finishColorVariance" + channel);
    }
    blend_ = {blendFactor(list["blendFuncSource"], BlendFactor::SrcAlpha),
              blendFactor(list["blendFuncDestination"], BlendFactor::OneMinusSrcAlpha)};
    setPosition({number("sourcePositionx"), number("sourcePositiony")});
    texture_ = findPicture(list, file);
    particles_.reserve(maxParticles_);
    // Has to follow the reading of `maxParticles_`, which decides whether the system becomes
    // active.
    resetSystem();
    scheduleUpdate();
    return true;
}

void ParticleSystem::resetSystem() {
    // A system that may hold no particles stays inactive. This keeps `update` from dividing by
    // zero.
    active_ = maxParticles_ > 0;
    secondsActive_ = 0;
    secondsSinceEmission_ = 0;
    particles_.clear();
}

void ParticleSystem::update(float elapsed) {
    if (active_) {
        // Spreads the permitted number over one mean lifetime, so that new particles replace the
        // dying ones. With 2 seconds and 100 particles, one is due every 0.02 seconds.
        const float interval = std::max(life_.base, 0.001f) / static_cast<float>(maxParticles_);
        secondsSinceEmission_ += elapsed;
        // The rest of the time is carried over: 0.05 seconds at an interval of 0.02 emit two
        // particles and leave 0.01.
        while (particles_.size() < maxParticles_ && secondsSinceEmission_ > interval) {
            emit();
            secondsSinceEmission_ -= interval;
        }
        // Once there are as many particles as allowed, further ones are left out, not emitted later.
        secondsSinceEmission_ = std::min(secondsSinceEmission_, interval);
        secondsActive_ += elapsed;
        // A negative duration sets no time limit. As the check comes after the emission, even a
        // duration of 0 lets particles out in the first update.
        if (duration_ >= 0 && secondsActive_ >= duration_) stopSystem();
    }
    for (Particle& particle : particles_) move(particle, elapsed);
    std::erase_if(particles_, [](const Particle& particle) { return particle.secondsLeft <= 0; });
    // Stays the last step, since the node may not outlive its removal from the parent.
    if (removesItself_ && !active_ && particles_.empty()) removeFromParent();
}

void ParticleSystem::emit() {
    Particle particle;
    // Remembers where the node is now, in world coordinates, so that the particle stays behind
    // when the node moves on.
    if (positionType_ == PositionType::Free) particle.start = convertToWorldSpace({});
    // The lower limit keeps `perSecond` finite, even if the variance takes the lifetime to 0 or
    // below.
    particle.secondsLeft = std::max(life_.pick(), 0.001f);
    const float perSecond = 1 / particle.secondsLeft;
    particle.position = {startX_.pick(), startY_.pick()};
    for (int i = 0; i < 4; ++i) {
        const float from = std::clamp(startColor_[i].pick(), 0.0f, 1.0f);
        particle.color.values[i] = from;
        // Both ends are clamped before the difference is taken. From 1 to 0 in 2 seconds, the
        // change is -0.5 per second.
        particle.colorChange.values[i] = (std::clamp(endColor_[i].pick(), 0.0f, 1.0f) - from) * perSecond;
    }
    particle.size = std::max(0.0f, startSize_.pick());
    // In the files, an end size of -1 means: as large as at the start.
    if (endSize_.base >= 0) particle.sizeChange = (std::max(0.0f, endSize_.pick()) - particle.size) * perSecond;
    particle.rotation = startRotation_.pick();
    particle.rotationChange = (endRotation_.pick() - particle.rotation) * perSecond;
    particle.angle = angle_.pick();
    // A circling particle loses the position picked above: `move` replaces it in the same update,
    // using the angle and radius.
    if (circles_) {
        particle.angleChange = turnsPerSecond_.pick();
        particle.radius = startRadius_.pick();
        particle.radiusChange = (endRadius_.pick() - particle.radius) * perSecond;
    } else {
        particle.velocity = direction(particle.angle) * speed_.pick();
        particle.radialAcceleration = radialAcceleration_.pick();
        particle.tangentialAcceleration = tangentialAcceleration_.pick();
    }
    particles_.push_back(particle);
}

void ParticleSystem::move(Particle& particle, float elapsed) const {
    particle.secondsLeft -= elapsed;
    if (circles_) {
        particle.angle += particle.angleChange * elapsed;
        particle.radius += particle.radiusChange * elapsed;
        // The particle lies opposite to its angle: at angle 0 and radius 50 it is at (-50, 0).
        particle.position = direction(particle.angle) * -particle.radius;
    } else {
        const float distance = std::hypot(particle.position.x, particle.position.y);
        // In the centre no direction is outwards. The zero vector avoids a division by zero and
        // leaves gravity as the only force.
        const Point outwards = distance > 0 ? particle.position * (1 / distance) : Point{};
        // `outwards` turned by 90 degrees anticlockwise: (1, 0) becomes (0, 1).
        const Point sideways{-outwards.y, outwards.x};
        particle.velocity =
            particle.velocity +
            (gravity_ + outwards * particle.radialAcceleration + sideways * particle.tangentialAcceleration) * elapsed;
        // Uses the velocity that was just changed, so an acceleration already shows in this step.
        particle.position = particle.position + particle.velocity * elapsed;
    }
    for (int i = 0; i < 4; ++i) particle.color.values[i] += particle.colorChange.values[i] * elapsed;
    particle.size = std::max(0.0f, particle.size + particle.sizeChange * elapsed);
    particle.rotation += particle.rotationChange * elapsed;
}

void ParticleSystem::draw(DrawList& list, const Transform& world) {
    if (!texture_) return;
    // Converts the places where the particles started to this node's coordinates.
    const Transform toHere = world.inverse();
    for (const Particle& particle : particles_) {
        const Point start = positionType_ == PositionType::Grouped ? Point{} : toHere.apply(particle.start);
        const Point centre = start + particle.position;
        // The vectors from the particle's centre to its right edge and to its upper edge.
        const Point right = direction(-particle.rotation) * (particle.size / 2);
        const Point up{-right.y, right.x};
        const float* channels = particle.color.values;
        const Color color{toByte(channels[0]), toByte(channels[1]), toByte(channels[2])};
        const std::uint8_t alpha = toByte(channels[3]);
        // Texture coordinates run downwards, so the two lower corners, which come first, have y =
        // 1.
        list.addQuad(texture_.get(), blend_,
                     {{world.apply(centre - right - up), color, alpha, {0, 1}},
                      {world.apply(centre + right - up), color, alpha, {1, 1}},
                      {world.apply(centre + right + up), color, alpha, {1, 0}},
                      {world.apply(centre - right + up), color, alpha, {0, 0}}});
    }
}

}  // namespace engine
