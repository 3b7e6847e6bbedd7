#include "Data/RZDataCache.h"
#include "Socket/RZServerResponse.h"
#include "UserData/RZUserData.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"
#include "tests/protocol/Wire.h"
#include "tests/support/Fuzz.h"

#include <malloc.h>
#include <sys/time.h>
#include <unistd.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <memory>
#include <vector>

#ifdef __SANITIZE_ADDRESS__
extern "C" std::size_t __sanitizer_get_current_allocated_bytes();
#endif

namespace {

constexpr std::size_t kLongestFields = RZ::RZSocketBuffer::maxLength - 6;
constexpr std::size_t kMostMemory = 64 << 20;
constexpr unsigned kMostSeconds = 10;

std::size_t allocatedBytes() {
#ifdef __SANITIZE_ADDRESS__
    return __sanitizer_get_current_allocated_bytes();
#else
    const auto heap = mallinfo2();
    return heap.uordblks + heap.hblkhd;
#endif
}

/// A number from 0 to `most`.
std::size_t upTo(std::size_t most, std::mt19937& random) {
    return std::uniform_int_distribution<std::size_t>(0, most)(random);
}

/// Valid fields of each message class. To get them, this function runs the other message tests in a second process,
/// which writes all fields that they read to a file.
std::map<std::string, std::vector<std::string>> goodFields() {
    char path[] = "/tmp/duskhold-XXXXXX";
    close(mkstemp(path));
    const std::string program = std::filesystem::read_symlink("/proc/self/exe");
    const std::string run = std::string(wire::kExamplesFile) + "=" + path + " '" + program + "'";
    EXPECT_EQ(std::system((run + " --gtest_filter='*Messages.*' >/dev/null 2>&1").c_str()), 0);

    std::map<std::string, std::vector<std::string>> examples;
    std::ifstream file(path, std::ios::binary);
    for (std::string className; std::getline(file, className, ' ');) {
        char length[2];
        file.read(length, sizeof length);
        std::string fields(static_cast<std::size_t>(RZ::RZSocketBuffer({length, sizeof length}).readShort()), '\0');
        file.read(fields.data(), static_cast<std::streamsize>(fields.size()));
        examples[className].push_back(std::move(fields));
    }
    std::filesystem::remove(path);
    return examples;
}

/// Changes up to four bytes. Then either writes the largest or smallest int32 somewhere, or cuts or lengthens the end.
std::string spoilt(std::string fields, std::mt19937& random) {
    for (std::size_t changes = upTo(4, random); changes > 0 && !fields.empty(); --changes) {
        const std::size_t values[] = {0, 1, 127, 255, upTo(255, random)};
        fields[upTo(fields.size() - 1, random)] = static_cast<char>(values[upTo(4, random)]);
    }
    if (fields.size() >= 4 && upTo(1, random)) {
        const std::string limit = wire::i32(upTo(1, random) ? INT32_MAX : INT32_MIN);
        return fields.replace(upTo(fields.size() - 4, random), 4, limit);
    }
    const std::size_t longest = upTo(1, random) ? fields.size() : kLongestFields;
    fields.resize(upTo(longest, random), static_cast<char>(upTo(2, random)));
    return fields;
}

std::string noise(std::mt19937& random) {
    std::string bytes(upTo(2000, random), '\0');
    std::ranges::generate(bytes, [&] { return static_cast<char>(random()); });
    return bytes;
}

/// Ends the program after this many seconds of its own CPU time, which don't depend on how busy the machine is. 0
/// removes the limit.
void limitWork(unsigned seconds) {
    const itimerval limit{.it_interval = {}, .it_value = {.tv_sec = seconds, .tv_usec = 0}};
    setitimer(ITIMER_PROF, &limit, nullptr);
}

/// Reads a message and hands it to the player's state. If that takes too long, the program ends.
void hearFrame(int code, const std::string& className, const std::string& fields) {
    const std::string body = wire::i32(code) + fields;
    const std::size_t before = allocatedBytes();
    limitWork(kMostSeconds);
    const std::unique_ptr<UObject> message(UObject::CreateObject(className));
    auto& response = dynamic_cast<RZ::RZServerResponse&>(*message);
    response.readMessage(body.data(), body.size());
    EXPECT_LT(allocatedBytes(), before + kMostMemory) << className;
    RZ::RZUserData::sharedInstance()->process(&response);
    limitWork(0);
}

}  // namespace

TEST(MessageFuzz, DamagedMessagesDontCrashTheGame) {
    const auto table =
        engine::readPropertyList(std::filesystem::absolute("sample/socket/message.plist")).asDictionary();
    ASSERT_TRUE(table);
    const auto examples = goodFields();
    ASSERT_FALSE(examples.empty());
    engine::setLogSink([](std::string_view) {});
    engine::Files::shared().setSearchPaths({SAMPLE_WORLD});
    fuzz(20, [&](std::mt19937& random) {
        RZ::RZUserData::clearSharedInstance();
        hearFrame(0, "LoadGameRoleDataResponse", examples.at("LoadGameRoleDataResponse").front());
        for (const auto& [code, name] : *table) {
            // For a message that no other test reads, begins with empty fields.
            const auto good = examples.find(name.asText());
            for (const std::string& fields : good == examples.end() ? std::vector<std::string>(1) : good->second) {
                for (int i = 0; i < 10; ++i) hearFrame(std::stoi(code), name.asText(), spoilt(fields, random));
            }
            hearFrame(std::stoi(code), name.asText(), noise(random));
        }
    });
    RZ::RZUserData::clearSharedInstance();
    RZDataCache::purgeSharedRZDataCache();
    engine::Files::shared().setSearchPaths({});
    engine::setLogSink({});
}
