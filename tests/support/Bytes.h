#pragma once

#include <cstdint>
#include <string>

/// Writes single fields of a message as bytes, which can be joined with `+`. Doesn't use the game's own code, so that
/// tests find mistakes in that code.
namespace wire {

inline std::string little(std::int64_t value, int bytes) {
    std::string result;
    for (int i = 0; i < bytes; ++i) result += static_cast<char>(value >> (8 * i));
    return result;
}
inline std::string u8(int value) {
    return little(value, 1);
}
inline std::string i16(int value) {
    return little(value, 2);
}
inline std::string i32(std::int64_t value) {
    return little(value, 4);
}
inline std::string i64(std::int64_t value) {
    return little(value, 8);
}
inline std::string str(const std::string& text) {
    return i16(static_cast<int>(text.size())) + text;
}
/// A record: its length, then its fields.
inline std::string unit(const std::string& fields) {
    return str(fields);
}

/// A whole message, as it is sent: its length, its code and its fields.
inline std::string frame(std::int32_t code, const std::string& fields = {}) {
    return i16(static_cast<int>(6 + fields.size())) + i32(code) + fields;
}

/// Records that many messages contain.
inline std::string error(int id) {
    return unit(i32(id) + i16(1) + str("why"));
}
inline std::string property(const std::string& name, int value) {
    return unit(str(name) + i32(value));
}

inline std::string card(const std::string& guid, int level = 1) {
    return unit(str(guid) + i32(1001) + u8(1) + i16(1) + property("level", level) + u8(0) + u8(0));
}
inline std::string itemAward(int id, int count) {
    return unit(u8(2) + i32(id) + i32(0) + i32(count));
}

}  // namespace wire
