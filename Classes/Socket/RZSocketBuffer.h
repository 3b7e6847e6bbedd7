#pragma once

#include <cstdint>
#include <source_location>
#include <string>
#include <string_view>

namespace RZ {

/// The bytes of one message, written and read as little-endian fields. Like a string, it can be copied and moved, also
/// to another thread.
///
/// A read beyond the end, or a value that the format can't express, is logged and marks the buffer as failed. From then
/// on, every read returns 0 or an empty value, and the written bytes must not be sent.
class RZSocketBuffer {
public:
    /// The maximum length of a text, a block or a frame. Their lengths are sent as signed 16-bit numbers.
    static constexpr std::uint32_t maxLength = 32767;

    RZSocketBuffer() = default;
    explicit RZSocketBuffer(std::string_view bytes) : bytes_(bytes), size_(bytes_.size()) {}

    std::uint32_t size() const { return size_; }
    const char* bodyData() const { return bytes_.data(); }
    /// Where the next read or write happens.
    std::uint32_t position() const { return position_; }
    bool hasFailed() const { return failed_; }
    /// Whether any read or write has ever failed. Unlike `hasFailed`, this includes failures in a block that
    /// `readBlock` has already left.
    bool hasRefused() const { return reported_; }
    /// Marks the buffer as failed, and logs `expectation`, the condition that wasn't met.
    void refuse(std::string_view expectation, std::source_location where = std::source_location::current());

    /// Every write function first deletes all bytes after the position.
    void writeBoolean(bool value) { writeByte(value ? 1 : 0); }
    /// Writes the low 8 bits.
    void writeByte(int value) { writeValue(static_cast<std::uint8_t>(value)); }
    void writeShort(std::int16_t value) { writeValue(value); }
    void writeInt(std::int32_t value) { writeValue(value); }
    void writeLong(std::int64_t value) { writeValue(value); }
    void writeFloat(float value) { writeValue(value); }
    void writeDouble(double value) { writeValue(value); }
    /// Writes the text's length, then the text.
    void writeString(std::string_view text);
    /// Writes the bytes without a length.
    void writeBytes(std::string_view bytes);
    /// Writes all bytes of the other buffer, also those before its position.
    void writeBytes(const RZSocketBuffer& other) { writeBytes(std::string_view(other.bodyData(), other.size())); }

    bool readBoolean() { return readByte() != 0; }
    std::uint8_t readByte() { return readValue<std::uint8_t>(); }
    std::int16_t readShort() { return readValue<std::int16_t>(); }
    std::int32_t readInt() { return readValue<std::int32_t>(); }
    std::int64_t readLong() { return readValue<std::int64_t>(); }
    float readFloat() { return readValue<float>(); }
    double readDouble() { return readValue<double>(); }
    std::string readString() { return std::string(take(readShort())); }
    /// Reads a block. Its length is sent before it.
    RZSocketBuffer readBytes() { return readBytes(readShort()); }
    /// Reads a block of `length` bytes.
    RZSocketBuffer readBytes(std::int32_t length) { return RZSocketBuffer(take(length)); }

    /// Calls `read`, which can read only the next block. Then moves the position to the end of the block, even if
    /// `read` has read less. If the block was too short for `read`, the bytes after the block can still be read.
    template <class Read>
    void readBlock(Read read) {
        const std::uint32_t length = take(readShort()).size();
        if (failed_) return;
        const std::uint32_t wholeSize = size_, blockEnd = position_;
        size_ = blockEnd;
        position_ = blockEnd - length;
        read();
        size_ = wholeSize;
        position_ = blockEnd;
        failed_ = false;
    }

    /// Moves the position to the end, to append bytes.
    void markPosition() { position_ = size_; }
    /// Moves the position to the start, to read the written bytes.
    void resetPosition() { position_ = 0; }
    /// Deletes the bytes before the position.
    void flip();

private:
    template <class Value>
    void writeValue(Value value) {
        writeBytes(std::string_view(reinterpret_cast<const char*>(&value), sizeof value));
    }

    template <class Value>
    Value readValue() {
        Value value{};
        const std::string_view bytes = take(sizeof value);
        bytes.copy(reinterpret_cast<char*>(&value), bytes.size());
        return value;
    }

    /// Returns the next `length` bytes and moves the position past them; empty if there are fewer.
    std::string_view take(std::int32_t length);

    std::string bytes_;
    std::uint32_t size_ = 0;  // the end of the current block while `readBlock` runs
    std::uint32_t position_ = 0;
    bool failed_ = false;
    bool reported_ = false;
};

}  // namespace RZ
