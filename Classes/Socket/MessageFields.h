#pragma once

#include "Socket/RZSocketBuffer.h"

#include <concepts>
#include <cstdint>
#include <limits>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace RZ {

/// A list in a message. Its size is sent before the items, as a number of the type `Count`.
template <class Count, class Item>
class CountedList : public std::vector<Item> {
public:
    using std::vector<Item>::vector;
    CountedList(std::vector<Item> items) : std::vector<Item>(std::move(items)) {}

    bool isCutShort = false;  // the message ended before the list's last item
};
template <class Item>
using List8 = CountedList<std::uint8_t, Item>;
template <class Item>
using List16 = CountedList<std::int16_t, Item>;
template <class Item>
using List32 = CountedList<std::int32_t, Item>;

/// Base of the records that are sent with their length before the fields. All other records are sent without a length.
struct RZUnitResponse {};

/// Reads the fields of a message one after the other: `in(guid, count)`. The C++ type of a field decides how it is
/// decoded. No message has a `float` or a `double` yet.
class FieldReader {
public:
    explicit FieldReader(RZSocketBuffer& buffer) : buffer_(buffer) {}

    template <class... Fields>
    void operator()(Fields&... fields) {
        (read(fields), ...);
    }

private:
    void read(bool& value) { value = buffer_.readBoolean(); }
    void read(std::uint8_t& value) { value = buffer_.readByte(); }
    void read(std::int16_t& value) { value = buffer_.readShort(); }
    void read(std::int32_t& value) { value = buffer_.readInt(); }
    void read(std::int64_t& value) { value = buffer_.readLong(); }
    void read(float& value) { value = buffer_.readFloat(); }
    void read(double& value) { value = buffer_.readDouble(); }
    void read(std::string& value) { value = buffer_.readString(); }
    void read(RZSocketBuffer& block) { block = buffer_.readBytes(); }

    template <class Count, class Item>
    void read(CountedList<Count, Item>& items) {
        Count count{};
        read(count);
        items.isCutShort = buffer_.hasFailed();
        // The count may be wrong, so only items that have really arrived are added. A count below 0 means an empty
        // list.
        for (; count > 0; --count) {
            Item item{};
            read(item);
            if (buffer_.hasFailed()) {
                items.isCutShort = true;
                return;
            }
            items.push_back(std::move(item));
        }
    }

    template <class Record>
    void read(Record& record) {
        if constexpr (std::derived_from<Record, RZUnitResponse>) {
            if (depth_ == kDeepest) return buffer_.refuse("records don't nest so deep");
            ++depth_;
            buffer_.readBlock([&] { record.fields(*this); });
            --depth_;
        } else {
            record.fields(*this);
        }
    }

    /// How deep records may contain each other. A record can contain records of its own type, so a damaged message with
    /// too many levels could overflow the stack.
    static constexpr int kDeepest = 16;

    RZSocketBuffer& buffer_;
    int depth_ = 0;
};

/// Writes the fields of a message one after the other, in the encoding that FieldReader reads. No request has an
/// `int8_t`, a `float`, a `double` or an RZUnitResponse yet.
class FieldWriter {
public:
    explicit FieldWriter(RZSocketBuffer& buffer) : buffer_(buffer) {}

    template <class... Fields>
    void operator()(const Fields&... fields) {
        (write(fields), ...);
    }

private:
    void write(bool value) { buffer_.writeBoolean(value); }
    void write(std::uint8_t value) { buffer_.writeByte(value); }
    void write(std::int8_t value) { buffer_.writeByte(value); }
    void write(std::int16_t value) { buffer_.writeShort(value); }
    void write(std::int32_t value) { buffer_.writeInt(value); }
    void write(std::int64_t value) { buffer_.writeLong(value); }
    void write(float value) { buffer_.writeFloat(value); }
    void write(double value) { buffer_.writeDouble(value); }
    void write(const std::string& value) { buffer_.writeString(value); }

    template <class Count, class Item>
    void write(const CountedList<Count, Item>& items) {
        if (items.size() > static_cast<std::size_t>(std::numeric_limits<Count>::max())) {
            return buffer_.refuse("the list is longer than its count can tell");
        }
        write(static_cast<Count>(items.size()));
        for (const Item& item : items) write(item);
    }

    template <class Record>
    requires std::is_class_v<Record>
    void write(const Record& record) {
        if constexpr (std::derived_from<Record, RZUnitResponse>) {
            RZSocketBuffer block;
            FieldWriter out(block);
            record.fields(out);
            if (block.hasFailed()) return buffer_.refuse("!block.hasFailed()");
            buffer_.writeString({block.bodyData(), block.size()});
        } else {
            record.fields(*this);
        }
    }

    RZSocketBuffer& buffer_;
};

}  // namespace RZ
