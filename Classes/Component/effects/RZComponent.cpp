/*
 * Builds a stage with its layers from a JSON file and plays all the layers together. Creation
 * records the longest script, and play() gives each layer of that length a callback. The first
 * callback to arrive takes the effect off its parent and reports the end. The object can then be
 * played again, because each layer restores its own state when it starts.
 */
#include "Component/effects/RZComponent.h"

#include "Utils/Colors.h"
#include "Utils/Json.h"
#include "Utils/Scales.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

#include <algorithm>

using engine::Point;
using engine::Size;

namespace {

/// Returns null and writes a log line when the file can't be read.
Json::Value readJsonFile(const std::string& file) {
    const auto text = engine::Files::shared().read(file);
    if (!text) engine::assertFailed("file is open fail!");
    const auto content = parseJsonObject(text.value_or(""));
    if (!content) engine::log("Json::Reader Parse error! %s", file.c_str());
    return content.value_or(Json::Value());
}

}  // namespace

RZComponent* RZComponent::create(const std::string& file, float timeFactor) {
    return engine::createObject<RZComponent>(file, timeFactor);
}

bool RZComponent::init(const std::string& file, float timeFactor) {
    initWithFile("blank.png");
    setOpacity(0);
    const Json::Value effect = readJsonFile(file);
    // The effect is still created, but without children, which is how RZElementCache::playEffect()
    // recognises that there is nothing to play.
    if (effect.isNull()) return true;
    if (!effect["Rect"].isNull()) {
        const Point size = jsonPoint(effect, "Rect", {});
        setTextureRect({{}, Size{size.x, size.y} * getResourceScale()});
    }
    // The step through int makes values above 255 wrap around: 300 becomes 44.
    setOpacity(static_cast<std::uint8_t>(static_cast<int>(jsonFraction(effect, "Opacity", 0))));
    setColor(parseColor(jsonText(effect, "Color")));
    setScale(jsonFraction(effect, "Scale", 1) * getContentScale());
    anchor_ = jsonPoint(effect, "Anchor", {0.5f, 0.5f});
    addElements(effect["Elements"], timeFactor);
    return true;
}

void RZComponent::addElements(const Json::Value& elements, float timeFactor) {
    if (!elements.isArray()) return;
    Json::Value script;
    for (const Json::Value& description : elements) {
        if (!description.isObject()) continue;
        if (!description["script"].isNull()) script = description["script"];
        const std::string scriptFile = jsonText(description, "element");
        // A script from an "element" file serves this layer only. A later layer without a script
        // gets the last inline "script", not the one from the file.
        auto* element = RZElement::create(description, scriptFile.empty() ? script : readJsonFile(scriptFile),
                                          getContentSize(), timeFactor);
        const int id = jsonInt(description, "id");
        // Id 1 gets the order 799 and id 2 gets 798, so the lower id is drawn in front.
        addChild(element, 800 - id, id);
        elements_.emplace_back(element);
        maxDuration_ = std::max(maxDuration_, element->getMaxDuration());
    }
}

void RZComponent::play(bool loop, EffectEnd end) {
    end_ = std::move(end);
    for (const auto& element : elements_) {
        if (!loop && element->getMaxDuration() == maxDuration_) {
            element->playOnce([this] { onEndPlay(); });
        } else {
            element->play(loop);
        }
    }
}

// The script is checked too, because layers without one have the duration 0. If no layer had a
// script, the longest duration would also be 0 and would match, though no callback would ever
// come.
bool RZComponent::endsByItself() const {
    return std::ranges::any_of(
        elements_, [this](const auto& layer) { return layer->hasScript() && layer->getMaxDuration() == maxDuration_; });
}

void RZComponent::onEndPlay() {
    const engine::Ref<RZComponent> keeper(this);
    // The callback is taken out before the removal, because cleanup() empties `end_`. It is called
    // last, when the effect has no parent and the cache can hand it out again.
    const EffectEnd end = std::exchange(end_, {});
    removeFromParent();
    if (end) end();
}

void RZComponent::cleanup() {
    // Drops the callback without calling it: the object that waits for it is leaving the scene too.
    end_ = {};
    Node::cleanup();
}
