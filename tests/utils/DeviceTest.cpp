#include "Utils/Digest.h"
#include "Utils/UIDevice.h"
#include "Utils/ZBase64.h"

#include <gtest/gtest.h>

using RZ::ZBase64;

TEST(Digest, Md5IsWrittenInLowerCase) {
    std::string digest = "kept";
    md5Hex("", digest);
    EXPECT_EQ(digest, "kept");
    md5Hex("a", digest);
    EXPECT_EQ(digest, "0cc175b9c0f1b6a831c399e269772661");
}

TEST(UIDevice, ASaltChangesTheIdentifierOfAPhoneThatHasOne) {
    std::string plain, salted;
    RZ::UIDevice::uniqueGlobalDeviceIdentifier(plain);
    RZ::UIDevice::uniqueDeviceIdentifier(salted);
    EXPECT_EQ(plain.size(), salted.size());
    EXPECT_EQ(plain == salted, plain.empty());
}

TEST(ZBase64, BreaksLinesAfter76Characters) {
    EXPECT_EQ(ZBase64::Encode("ab"), "YWI=");
    const std::string line = ZBase64::Encode(std::string(57, 'x'));
    EXPECT_EQ(line.size(), 78u);
    EXPECT_TRUE(line.ends_with("\r\n"));
    EXPECT_EQ(ZBase64::Encode(std::string(58, 'x')), line + "eA==");
}

TEST(ZBase64, DecodesWhatItWroteAndRefusesHalfGroups) {
    std::string bytes;
    for (int i = 0; i < 256; ++i) bytes += static_cast<char>(i);
    EXPECT_EQ(ZBase64::Decode(ZBase64::Encode(bytes)), bytes);
    EXPECT_EQ(ZBase64::Decode("YW\r\nI="), "ab");
    EXPECT_EQ(ZBase64::Decode("YWI"), "");
}

TEST(ZBase64, PackedTextsComeBackWholeOrNotAtAll) {
    std::string text;
    for (int i = 0; i < 20000; ++i) text += std::to_string(i * i);
    const std::string packed = gzipBase64Encode(text);
    EXPECT_LT(packed.size(), text.size());
    EXPECT_EQ(gunzipBase64Decode(packed), text);
    EXPECT_EQ(gunzipBase64Decode(packed.substr(0, 780)), "");
}
