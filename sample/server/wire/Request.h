#pragma once

#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace practice {

/// A request that the server can't accept: its fields don't match its code, or name things that don't exist.
struct Malformed : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Reads the fields of a request, in the order in which they came. Throws Malformed when one is missing.
class Request {
public:
    /// `body` is the frame without its length. It must stay valid as long as the request is read.
    explicit Request(std::string_view body) : rest_(body), code_(int32()) {}

    std::int32_t code() const { return code_; }

    bool flag() {
        const int value = byte();
        if (value > 1) throw Malformed("a flag is " + std::to_string(value));
        return value == 1;
    }
    int byte() { return static_cast<int>(number(1)); }
    std::int16_t int16() { return static_cast<std::int16_t>(number(2)); }
    std::int32_t int32() { return static_cast<std::int32_t>(number(4)); }
    std::int64_t int64() { return static_cast<std::int64_t>(number(8)); }
    std::string text() {
        const int length = int16();
        if (length < 0) throw Malformed("a text has a length of " + std::to_string(length));
        return std::string(take(static_cast<std::size_t>(length)));
    }
    /// Reads a count of one byte, then that many texts.
    std::vector<std::string> texts8() {
        std::vector<std::string> texts(static_cast<std::size_t>(byte()));
        for (std::string& each : texts) each = text();
        return texts;
    }

    /// To be called after the last field: throws Malformed when there are bytes left.
    void finish() const {
        if (!rest_.empty()) throw Malformed(std::to_string(rest_.size()) + " bytes are left over");
    }

private:
    std::string_view take(std::size_t length) {
        if (length > rest_.size()) throw Malformed("it ends too early");
        const std::string_view taken = rest_.substr(0, length);
        rest_.remove_prefix(length);
        return taken;
    }
    std::uint64_t number(std::size_t size) {
        std::uint64_t value = 0;
        const std::string_view bytes = take(size);
        for (std::size_t i = 0; i < size; ++i) value |= std::uint64_t{static_cast<std::uint8_t>(bytes[i])} << (8 * i);
        return value;
    }

    std::string_view rest_;
    std::int32_t code_;
};

}  // namespace practice
