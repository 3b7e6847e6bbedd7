/*
 * Keeps a message's bytes with one position that reads and writes share. Writes append at the
 * position, and reads go through `take`, which checks the bounds. A failure there makes later
 * reads empty until `readBlock` clears it.
 */
#include "Socket/RZSocketBuffer.h"

#include "engine/base/Log.h"

#include <bit>

namespace RZ {

static_assert(std::endian::native == std::endian::little, "values are copied to the wire as they lie in memory");

void RZSocketBuffer::writeString(std::string_view text) {
    if (text.size() > maxLength) return refuse("text.size() <= maxLength");
    writeShort(static_cast<std::int16_t>(text.size()));
    writeBytes(text);
}

void RZSocketBuffer::writeBytes(std::string_view bytes) {
    bytes_.resize(position_);
    bytes_ += bytes;
    size_ = position_ = bytes_.size();
}

void RZSocketBuffer::flip() {
    // With size 10 and position 4, the last 6 bytes move to the start.
    bytes_.erase(0, position_);
    size_ -= position_;
    position_ = 0;
}

std::string_view RZSocketBuffer::take(std::int32_t length) {
    if (failed_) return {};
    if (length < 0 || static_cast<std::uint32_t>(length) > size_ - position_) {
        refuse("(valueLength + m_position) <= m_size");
        return {};
    }
    // This is a view into `bytes_`, so it must be used before the next write or `flip`.
    const std::string_view bytes(bytes_.data() + position_, length);
    position_ += length;
    return bytes;
}

void RZSocketBuffer::refuse(std::string_view expectation, std::source_location where) {
    failed_ = true;
    // Logs only the first failure of each buffer, since a malicious message could cause thousands.
    if (!reported_) engine::assertFailed(expectation, where);
    reported_ = true;
}

}  // namespace RZ
