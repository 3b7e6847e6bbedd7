/*
 * Tests what the messages are built on: how RZSocketBuffer stores and returns values, how
 * FieldReader copes with wrong lengths and counts, and when RZClientRequest refuses to build a
 * message. Damaged input must neither shift the fields after it nor produce entries that weren't
 * sent.
 */
#include "Protocol/PropertiesUnit.h"
#include "Protocol/StringUnit.h"
#include "Socket/RZClientRequest.h"
#include "Socket/RZSocketBuffer.h"
#include "tests/protocol/Wire.h"

using namespace RZ;
using namespace wire;

namespace {

// Has no fields() at all, so its message is just the length and the code.
struct HeartBeat {
    static constexpr std::int32_t code = -1;
};

// One list has a one-byte count and the other a 16-bit count, so both limits can be exceeded
// separately.
struct TwoLists {
    static constexpr std::int32_t code = 5;
    List8<std::string> names;
    List16<std::string> notes;
    void fields(FieldWriter& out) const { out(names, notes); }
};

std::string bytesOf(const RZSocketBuffer& buffer) {
    return {buffer.bodyData(), buffer.size()};
}

}  // namespace

TEST(SocketBuffer, WritesLittleEndianAndReadsItBack) {
    RZSocketBuffer buffer;
    buffer.writeShort(300);
    buffer.writeString("abc");
    buffer.writeByte(-1);
    buffer.writeLong(-2);
    buffer.writeDouble(0.5);
    // 300 is 0x012C, so 2C comes first. Then come the length 3 in two bytes, the text, and -1 as
    // FF. The zero is written as \0 because a hex escape would take the letters abc as further
    // digits.
    EXPECT_EQ(bytesOf(buffer).substr(0, 8), std::string("\x2C\x01\x03\0abc\xFF", 8));

    buffer.resetPosition();
    EXPECT_EQ(buffer.readShort(), 300);
    EXPECT_EQ(buffer.readString(), "abc");
    EXPECT_EQ(buffer.readByte(), 255);
    // Drops the 8 bytes read so far. Of the 2 + 5 + 1 + 8 + 8 = 24 bytes written, 16 are left for
    // the long and the double.
    buffer.flip();
    EXPECT_EQ(buffer.size(), 16u);
    EXPECT_EQ(buffer.readLong(), -2);
    EXPECT_EQ(buffer.readDouble(), 0.5);
    EXPECT_FALSE(buffer.hasFailed());

    buffer.resetPosition();
    buffer.writeByte(7);
    EXPECT_EQ(bytesOf(buffer), "\x07") << "old bytes are left behind the written one";
}

TEST(SocketBuffer, StaysFailedAfterTheFirstRefusedRead) {
    // One length is greater than the 4 bytes present and the other is negative. Since "four" is
    // still unread, the later readByte() returns 0 because of the failure and not for lack of
    // data.
    for (const std::string& text : {i16(10) + "four", i16(-1) + "four"}) {
        RZSocketBuffer buffer(text);
        EXPECT_EQ(buffer.readString(), "");
        EXPECT_TRUE(buffer.hasFailed());
        EXPECT_EQ(buffer.readByte(), 0) << "a read after the refused one returned a byte";
    }
}

// FieldReader reads the fields of all messages. The C++ type of a field decides how the field is read.
TEST(MessageFields, NumbersArriveAsTheyWereSent) {
    for (const std::int32_t sent : {INT32_MAX, INT32_MIN, 1'777'681'567}) {
        RZSocketBuffer buffer(i32(sent) + u8(1) + i32(sent) + property("hp", sent));
        std::int32_t alone = 0;
        List8<std::int32_t> listed;
        PropertyUnit inBlock;
        FieldReader in(buffer);
        in(alone, listed, inBlock);
        EXPECT_EQ(std::tuple(alone, listed, inBlock.value), std::tuple(sent, std::vector{sent}, sent));
    }
}

/// No message contains fields of these types yet.
TEST(MessageFields, FractionsAndPairsOfTextsAreRead) {
    RZSocketBuffer buffer(i32(0x3F000000) + i64(0x3FE0000000000000) + unit(str("a") + str("bc")));
    float single = 0;
    double twice = 0;
    StringUnit texts;
    FieldReader in(buffer);
    in(single, twice, texts);
    EXPECT_EQ(std::tuple(single, twice, texts.first, texts.second), std::tuple(0.5f, 0.5, "a", "bc"));
}

TEST(MessageFields, AWrongFieldInABlockDoesntShiftTheNextField) {
    // The property in this block is one byte too short or too long. The field after the block must still be read
    // correctly.
    for (const std::string& value : {std::string(3, '\1'), std::string(5, '\1')}) {
        RZSocketBuffer buffer(u8(1) + unit(str("hp") + value) + i32(77));
        PropertiesUnit properties;
        std::int32_t next = 0;
        FieldReader in(buffer);
        properties.fields(in);
        in(next);
        // Stops the test here if the list is empty, because the next line accesses its first
        // entry.
        ASSERT_EQ(properties.propUnits.size(), 1u);
        EXPECT_EQ(properties.propUnits[0].name, "hp");
        EXPECT_EQ(next, 77);
        // A number cut short by the end of its block must not mark the whole buffer as failed, or
        // the reads after it would be refused too.
        EXPECT_FALSE(buffer.hasFailed());
    }
}

TEST(MessageFields, ATooLargeCountReadsOnlyTheExistingEntries) {
    // Only 10 bytes follow the count: two whole numbers and 2 bytes that are too few for a third.
    RZSocketBuffer buffer(i32(2'000'000'000) + i32(1) + i32(2) + i16(3));
    List32<std::int32_t> numbers;
    FieldReader in(buffer);
    in(numbers);
    EXPECT_EQ(numbers, (std::vector<std::int32_t>{1, 2}));

    // A negative count gives an empty list and uses up no further bytes, so the 9 is read next.
    RZSocketBuffer negative(i16(-5) + u8(9));
    List16<std::int32_t> none;
    std::uint8_t next = 0;
    FieldReader again(negative);
    again(none, next);
    EXPECT_TRUE(none.empty());
    EXPECT_EQ(next, 9);
}

TEST(ClientRequest, IsEmptyWhenItIsTooLong) {
    EXPECT_EQ(bytesOf(RZClientRequest(HeartBeat{}).toMessage()), i16(6) + i32(-1));

    // 11 bytes are the length, the code, both counts and the length of the text.
    const std::string longest(RZSocketBuffer::maxLength - 11, 'x');
    EXPECT_EQ(RZClientRequest(TwoLists{.notes = {longest}}).toMessage().size(), RZSocketBuffer::maxLength);
    // 255 is the highest count that fits into one byte.
    EXPECT_GT(RZClientRequest(TwoLists{.names = List8<std::string>(255)}).toMessage().size(), 0u);
    // The first request is one byte over the limit. In the other two, a plain cast would hide the
    // excess: 70'000 would become 70'000 - 65'536 = 4'464 in a 16-bit length, and 256 would become
    // 0 in a one-byte count.
    const TwoLists tooLong[] = {
        {.notes = {longest + 'x'}},
        {.notes = {std::string(70'000, 'x')}},
        {.names = List8<std::string>(256)},
    };
    for (const TwoLists& request : tooLong) EXPECT_EQ(RZClientRequest(request).toMessage().size(), 0u);
}
