#pragma once

#include "sample/server/wire/Messages.h"

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <limits>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace practice {

/// Composes a message or one of its records, field by field: `Fields().flag(true).int32(id).text(name)`.
///
/// The server writes and reads messages with its own code. It must never share that with the game: both would make the
/// same mistake, and no test could notice it.
class Fields {
public:
    Fields& flag(bool value) { return number<std::uint8_t>(value); }
    Fields& byte(std::int64_t value) { return number<std::uint8_t>(value); }
    Fields& int16(std::int64_t value) { return number<std::int16_t>(value); }
    Fields& int32(std::int64_t value) { return number<std::int32_t>(value); }
    Fields& int64(std::int64_t value) { return number<std::int64_t>(value); }
    Fields& text(std::string_view value) {
        int16(static_cast<std::int64_t>(value.size()));
        bytes_ += value;
        return *this;
    }

    Fields& add(const Fields& more) {
        bytes_ += more.bytes_;
        return *this;
    }

    /// Adds a record after its length. `write(fields, record)` adds the record's fields.
    template <class Record, class Write>
    Fields& block(const Record& record, Write write) {
        Fields inner;
        write(inner, record);
        return text(inner.bytes_);
    }

    /// Adds a list of records, each after its length. The list's count comes first, in one, two or four bytes.
    template <class List, class Write>
    Fields& blocks8(const List& list, Write write) {
        return byte(std::ssize(list)).eachBlock(list, write);
    }
    template <class List, class Write>
    Fields& blocks16(const List& list, Write write) {
        return int16(std::ssize(list)).eachBlock(list, write);
    }
    template <class List, class Write>
    Fields& blocks32(const List& list, Write write) {
        return int32(std::ssize(list)).eachBlock(list, write);
    }

    /// Adds a list of records without their lengths, after the list's count.
    template <class List, class Write>
    Fields& each8(const List& list, Write write) {
        return byte(std::ssize(list)).each(list, write);
    }
    template <class List, class Write>
    Fields& each16(const List& list, Write write) {
        return int16(std::ssize(list)).each(list, write);
    }

    /// Adds texts, after their count.
    Fields& texts8(const std::vector<std::string>& texts) { return byte(std::ssize(texts)).eachText(texts); }
    Fields& texts16(const std::vector<std::string>& texts) { return int16(std::ssize(texts)).eachText(texts); }

    /// Adds integers of four bytes each, after their count in two bytes.
    Fields& numbers16(const std::vector<int>& numbers) {
        int16(std::ssize(numbers));
        for (const int each : numbers) int32(each);
        return *this;
    }

    const std::string& bytes() const { return bytes_; }

    /// The message as it is sent: its whole length, its code (from Messages.h) and these fields.
    std::string frame(std::int32_t code) const {
        return Fields().int16(std::ssize(bytes_) + 6).int32(code).bytes_ + bytes_;
    }

private:
    template <class Wire>
    Fields& number(std::int64_t value) {
        if (value < std::numeric_limits<Wire>::min() || value > std::numeric_limits<Wire>::max()) {
            throw std::out_of_range(std::to_string(value) + " doesn't fit into its field");
        }
        for (std::size_t i = 0; i < sizeof(Wire); ++i) bytes_ += static_cast<char>(value >> (8 * i));
        return *this;
    }

    template <class List, class Write>
    Fields& eachBlock(const List& list, Write write) {
        for (const auto& record : list) block(record, write);
        return *this;
    }

    template <class List, class Write>
    Fields& each(const List& list, Write write) {
        for (const auto& record : list) write(*this, record);
        return *this;
    }

    Fields& eachText(const std::vector<std::string>& texts) {
        for (const std::string& each : texts) text(each);
        return *this;
    }

    std::string bytes_;
};

}  // namespace practice
