/*
 * Wraps JsonCpp so that broken or unexpected input gives an empty or default value instead of an
 * exception. The readers first check that they have an object, since JsonCpp throws when a key is
 * looked up in, say, a number. `jsonText` is also the fallback for numbers sent as text.
 */
#include "Utils/Json.h"

#include "Utils/Numbers.h"

#include <json/reader.h>
#include <json/writer.h>

#include <cmath>
#include <cstdlib>
#include <memory>

std::optional<Json::Value> parseJson(const std::string& text) {
    const std::unique_ptr<Json::CharReader> reader(Json::CharReaderBuilder().newCharReader());
    Json::Value value;
    try {
        if (!reader->parse(text.data(), text.data() + text.size(), &value, nullptr)) return {};
    } catch (const Json::Exception&) {
        return {};  // nested too deeply
    }
    return value;
}

std::optional<Json::Value> parseJsonObject(const std::string& text) {
    std::optional<Json::Value> value = parseJson(text);
    if (value && !value->isObject()) value.reset();
    return value;
}

std::string jsonText(const Json::Value& object, const char* key) {
    if (!object.isObject()) return {};
    const Json::Value& value = object[key];
    // Arrays and objects can't be converted and give an empty text; null converts to an empty text
    // as well.
    return value.isConvertibleTo(Json::stringValue) ? value.asString() : std::string();
}

std::int64_t jsonNumber(const Json::Value& object, const char* key) {
    if (!object.isObject()) return 0;
    const Json::Value& value = object[key];
    // Handled first, because as text `true` would be read as 0 below.
    if (value.isBool()) return value.asBool();
    if (value.isInt64()) return value.asInt64();
    // Reads the leading digits of texts and fractions: "12" gives 12, and 2.7 gives 2.
    return std::strtoll(jsonText(object, key).c_str(), nullptr, 10);
}

int jsonInt(const Json::Value& object, const char* key) {
    return boundedNumber(jsonNumber(object, key));
}

float jsonFraction(const Json::Value& object, const char* key, float otherwise) {
    if (!object.isObject() || object[key].isNull()) return otherwise;
    const Json::Value& value = object[key];
    const double number = value.isNumeric() ? value.asDouble() : std::strtod(jsonText(object, key).c_str(), nullptr);
    // NaN fails this comparison too and gives `otherwise`. A text without a number has become 0
    // and is returned as 0.
    return std::abs(number) <= kLargestNumber ? static_cast<float>(number) : otherwise;
}

engine::Point jsonPoint(const Json::Value& object, const char* key, engine::Point otherwise) {
    if (!object.isObject() || object[key].isNull()) return otherwise;
    return engine::parsePoint(jsonText(object, key));
}

std::string writeJson(const Json::Value& value) {
    Json::StreamWriterBuilder builder;
    builder["indentation"] = "";
    return Json::writeString(builder, value);
}
