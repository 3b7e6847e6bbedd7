/*
 * Checks that settings reach the disk at once and survive threads and a killed process. The tests
 * write through the shared Settings object and then read its file directly with stored(), as a
 * newly started program would. The fixture directs that file into a temporary directory.
 */
#include "engine/files/Files.h"
#include "engine/files/PropertyList.h"
#include "engine/files/Settings.h"
#include "tests/support/TemporaryFiles.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <thread>

using engine::Files;
using engine::Settings;

namespace {

class SettingsTest : public testing::Test {
protected:
    // The members are ready before this body runs, so the directory already exists. The destructor
    // resets the path before the directory goes away.
    SettingsTest() { Files::shared().setWritablePath(files_.path("")); }
    ~SettingsTest() override { Files::shared().setWritablePath(""); }

    /// The values that the next start of the program will find.
    static engine::Value stored() { return engine::readPropertyList(Settings::path()); }

    const TemporaryFiles files_;
};

TEST_F(SettingsTest, ValuesAreStoredAndReadAsTextAndNumber) {
    auto& settings = Settings::shared();
    EXPECT_EQ(settings.getInt("n", 7), 7);
    settings.setInt("n", -12);
    settings.setFloat("f", 0.3f);
    // Contains markup characters, quotes, Chinese text and spaces at both ends, which must all
    // come back unchanged from the file.
    settings.setString("t", " <宝剑> & \"x\"\n ");
    settings.setString("empty", "");
    settings.setString("gone", "x");
    settings.remove("gone");

    EXPECT_EQ(settings.getString("n"), "-12");
    EXPECT_EQ(settings.getFloat("f"), 0.3f);
    // The text is the short form of the number, without the digits that a float adds when it is
    // widened.
    EXPECT_EQ(settings.getString("f"), "0.3");
    // An empty text is a stored value, so the fallback must not replace it.
    EXPECT_EQ(settings.getString("empty", "fallback"), "");
    EXPECT_EQ(stored()["n"].asInt(), -12);
    EXPECT_EQ(stored()["t"].asText(), " <宝剑> & \"x\"\n ");
    EXPECT_FALSE(settings.has("gone"));
    EXPECT_TRUE(stored()["gone"].isNull());

    settings.clear();
    EXPECT_FALSE(settings.has("n"));
    EXPECT_TRUE(stored()["n"].isNull());
}

TEST_F(SettingsTest, ThreadsLoseNoneOfEachOthersValues) {
    std::vector<std::thread> writers;
    for (int writer = 0; writer < 4; ++writer) {
        writers.emplace_back([writer] {
            // The keys 0 to 19, 100 to 119 and so on never overlap, so four writers leave 80
            // entries. Fewer would mean that one thread had overwritten the file with an outdated
            // state.
            for (int i = 0; i < 20; ++i) Settings::shared().setInt(std::to_string(writer * 100 + i), i);
        });
    }
    for (auto& writer : writers) writer.join();
    EXPECT_EQ(stored().asDictionary()->size(), 80u);
}

TEST_F(SettingsTest, AKilledGameLeavesTheOldValueOrTheNewOne) {
    // Stored before the first fork, so that even a writer killed before finishing anything leaves
    // a complete value behind.
    Settings::shared().setString("text", std::string(200'000, 'a'));
    for (int round = 0; round < 20; ++round) {
        const pid_t writer = ::fork();
        if (writer == 0) {
            // The child writes until it is killed. Each value repeats a single letter, so a
            // mixture of two values can be recognised.
            for (char letter = 'b';; letter = letter == 'z' ? 'a' : static_cast<char>(letter + 1)) {
                Settings::shared().setString("text", std::string(200'000, letter));
            }
        }
        // The delay grows from 1 to 33.3 milliseconds over the 20 rounds, so that the kill hits
        // different moments of the writing.
        std::this_thread::sleep_for(std::chrono::microseconds(1000 + 1700 * round));
        ::kill(writer, SIGKILL);
        ::waitpid(writer, nullptr, 0);
        // Must come from the file, because the parent's own Settings object knows nothing of what
        // the child has stored.
        const std::string text = stored()["text"].asText();
        ASSERT_EQ(text.size(), 200'000u);
        ASSERT_EQ(text.find_first_not_of(text.front()), text.npos);
    }
}

}  // namespace
