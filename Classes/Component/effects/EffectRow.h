#pragma once

#include <string>
#include <vector>

/// The kind of an effect; the first field of its parameters. Frames: plays the pictures of a folder. Drawn: a JSON file
/// describes the layers and their movements (see RZComponent). SceneFile: plays a scene file.
enum class EffectKind { Frames = 0, Drawn = 1, SceneFile = 2 };

/// A row of the effect table, by the effect's name, such as "effect1003". The parameters are a text of fields, whose
/// count depends on the kind:
///
///     Frames     0;LAYERS;FRAMES;DELAY;SCALE;PLAYS;PLACE;ANCHOR
///     Drawn      1;INSTANCE;LOOP;TIMEFACTOR
///     SceneFile  2;SCALE;0;0
class EffectRow {
public:
    explicit EffectRow(const std::string& effectName);

    int number() const { return number_; }
    /// The folder of the frames, or the name of the drawn effect.
    const std::string& resName() const { return resName_; }
    bool hasParameters() const { return fields_.size() >= 4; }
    EffectKind kind() const { return static_cast<EffectKind>(whole(0)); }

    // For a missing or empty field, these return `otherwise`.
    const std::string& text(std::size_t field, const std::string& otherwise) const;
    int whole(std::size_t field, int otherwise = 0) const;
    float fraction(std::size_t field, float otherwise = 0) const;

private:
    int number_ = 0;
    std::string resName_;
    std::vector<std::string> fields_;
};
