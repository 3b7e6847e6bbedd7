#pragma once

#include "engine/base/Geometry.h"

#include <json/value.h>

#include <cstdint>
#include <optional>
#include <string>

/// Functions for JSON that comes from outside the game. They never throw an exception, even if the text is broken.

/// `std::nullopt` when the text isn't JSON.
std::optional<Json::Value> parseJson(const std::string& text);
/// `std::nullopt` when the text isn't one JSON object.
std::optional<Json::Value> parseJsonObject(const std::string& text);
/// These read a member of an object. The result is empty or 0 if the member is missing or can't be converted.
std::string jsonText(const Json::Value& object, const char* key);
std::int64_t jsonNumber(const Json::Value& object, const char* key);
/// A whole number, limited to `kLargestNumber` in both directions.
int jsonInt(const Json::Value& object, const char* key);
/// A number with decimals; `otherwise` when the member is missing, null or beyond `kLargestNumber`.
float jsonFraction(const Json::Value& object, const char* key, float otherwise);
/// A point, written as "{0.5,1}"; `otherwise` when the member is missing or null.
engine::Point jsonPoint(const Json::Value& object, const char* key, engine::Point otherwise);
/// Writes the value in one line.
std::string writeJson(const Json::Value& value);
