#pragma once

#include <cstdint>
#include <source_location>
#include <string>
#include <string_view>

namespace RZ {

/// The bytes of one message, written and read as little-endian fields. A value: copy it, move it, hand it to
/// another thread whole.
///
/// A read past the end and a write that the format can't express are refused and logged, and the buffer has
/// failed from then on: every later read gives zero or nothing, and what was written must not be sent.
class RZSocketBuffer {
public:
    /// The largest length of a text, block or frame, since their lengths have 16 bits.
    static constexpr std::uint32_t maxLength = 32767;

    RZSocketBuffer() = default;
    explicit RZSocketBuffer(std::string_view bytes) : bytes_(bytes), size_(bytes_.size()) {}

    std::uint32_t size() const { return size_; }
    const char* bodyData() const { return bytes_.data(); }
    /// Where the next read or write happens.
    std::uint32_t position() const { return position_; }
    bool hasFailed() const { return failed_; }
    /// Whether anything was ever refused, even within a block that `readBlock` has skipped since.
    bool hasRefused() const { return reported_; }
    /// Marks the buffer as failed, and logs `expectation`, the condition that wasn't met.
    void refuse(std::string_view expectation, std::source_location where = std::source_location::current());

    /// Every write drops the bytes that stood after the position.
    void writeBoolean(bool value) { writeByte(value ? 1 : 0); }
    /// The low 8 bits.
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
    /// All of the other buffer's bytes, wherever its position is.
    void writeBytes(const RZSocketBuffer& other) { writeBytes(std::string_view(other.bodyData(), other.size())); }

    bool readBoolean() { return readByte() != 0; }
    std::uint8_t readByte() { return readValue<std::uint8_t>(); }
    std::int16_t readShort() { return readValue<std::int16_t>(); }
    std::int32_t readInt() { return readValue<std::int32_t>(); }
    std::int64_t readLong() { return readValue<std::int64_t>(); }
    float readFloat() { return readValue<float>(); }
    double readDouble() { return readValue<double>(); }
    std::string readString() { return std::string(take(readShort())); }
    /// The next block, which has its length before it.
    RZSocketBuffer readBytes() { return readBytes(readShort()); }
    /// The next `length` bytes.
    RZSocketBuffer readBytes(std::int32_t length) { return RZSocketBuffer(take(length)); }

    /// Lets `read` see only the next block, and continues after the block, however much `read` has read. If the block
    /// is too short for `read`, the rest of the buffer stays readable.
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

    /// Goes to the end, to append.
    void markPosition() { position_ = size_; }
    /// Goes to the start, to read what was written.
    void resetPosition() { position_ = 0; }
    /// Drops the bytes before the position.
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

    /// Takes the next `length` bytes and moves the position behind them; empty when fewer are left.
    std::string_view take(std::int32_t length);

    std::string bytes_;
    std::uint32_t size_ = 0;  // the end of the current block while `readBlock` runs
    std::uint32_t position_ = 0;
    bool failed_ = false;
    bool reported_ = false;
};

}  // namespace RZ
