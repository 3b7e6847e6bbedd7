#pragma once

#include "engine/drawing/DrawList.h"
#include "engine/scene/Node.h"

#include <string>
#include <vector>

namespace engine {

/// Fire, sparks and smoke: many small pictures that fly from one point, described by a property list.
class ParticleSystem : public Node {
public:
    /// What flying particles do when the system moves.
    enum class PositionType {
        Free,    ///< stay where they are on the screen
        Grouped  ///< move along with the system
    };

    /// A missing or broken file leaves it empty, with a log line.
    static ParticleSystem* create(const std::string& file);
    bool initWithFile(const std::string& file);

    void setTexture(Texture* texture) { texture_ = texture; }
    void setPositionType(PositionType type) { positionType_ = type; }
    /// The system leaves its parent once its last particle is gone.
    void setAutoRemoveOnFinish(bool remove) { removesItself_ = remove; }

    /// Emits no more particles. Those that are flying go on to their end.
    void stopSystem() { active_ = false; }
    void resetSystem();
    bool isActive() const { return active_; }
    int getParticleCount() const { return static_cast<int>(particles_.size()); }

    void update(float elapsed) override;
    void draw(DrawList& list, const Transform& world) override;

private:
    /// A range of values, from `base - variance` to `base + variance`. Each particle gets a random value from it.
    struct Spread {
        float base = 0, variance = 0;
        float pick() const;
    };
    struct Channels {
        float values[4] = {};
    };
    struct Particle {
        /// The system's position on the screen when it emitted the particle. Only used for `Free`.
        Point start;
        Point position;
        float secondsLeft = 0;
        Channels color, colorChange;
        float size = 0, sizeChange = 0;
        float rotation = 0, rotationChange = 0;
        // Only for particles that fly under gravity.
        Point velocity;
        float radialAcceleration = 0, tangentialAcceleration = 0;
        // Only for particles that circle around the system.
        float angle = 0, angleChange = 0;
        float radius = 0, radiusChange = 0;
    };

    void emit();
    void move(Particle& particle, float elapsed) const;

    Ref<Texture> texture_;
    BlendFunc blend_;
    PositionType positionType_ = PositionType::Free;
    bool removesItself_ = false;
    bool active_ = false;
    float secondsActive_ = 0;
    float secondsSinceEmission_ = 0;
    std::vector<Particle> particles_;

    // --- The values from the file.
    std::size_t maxParticles_ = 0;
    float duration_ = 0;  ///< seconds; below 0: for ever
    bool circles_ = false;
    Spread life_, angle_, speed_, radialAcceleration_, tangentialAcceleration_;
    Spread startX_, startY_;
    Spread startSize_, endSize_;
    Spread startRotation_, endRotation_;
    Spread startRadius_, endRadius_, turnsPerSecond_;
    Spread startColor_[4], endColor_[4];
    Point gravity_;
};

}  // namespace engine
