#pragma once

#include "engine/base/Geometry.h"

#include <json/value.h>

#include <cstdint>
#include <optional>
#include <string>

/// For texts from outside, of which nothing is certain: nothing here throws, whatever they hold.

/// Nothing unless the text is JSON.
std::optional<Json::Value> parseJson(const std::string& text);
/// Nothing unless the text is one JSON object.
std::optional<Json::Value> parseJsonObject(const std::string& text);
/// The members of an object; empty or 0 when one is missing or of a kind that can't be read so.
std::string jsonText(const Json::Value& object, const char* key);
std::int64_t jsonNumber(const Json::Value& object, const char* key);
/// The same within `kLargestNumber`.
int jsonInt(const Json::Value& object, const char* key);
/// The same with decimals; `otherwise` for a member that is missing, null or beyond `kLargestNumber`.
float jsonFraction(const Json::Value& object, const char* key, float otherwise);
/// A text like "{0.5,1}"; `otherwise` for a member that is missing or null.
engine::Point jsonPoint(const Json::Value& object, const char* key, engine::Point otherwise);
/// In one line.
std::string writeJson(const Json::Value& value);
