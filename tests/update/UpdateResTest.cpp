/*
 * Runs the update against a small web service whose pages each test fills in, and checks which
 * pages were requested, which files were stored and how the run ended. An update asks for version,
 * whose url says where the rest is, then for updateconfig.json, then for the lists that are new
 * there, and at last for the files they name. The fixture is the delegate of the run, and update()
 * turns the main loop until a callback sets outcome. The writable path and the HTTP client are
 * shared by the process, so they are put back after use.
 */
#include "Data/Tips.h"
#include "Update/UpdateRes.h"
#include "Utils/RZDirector.h"
#include "engine/files/Files.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Director.h"
#include "tests/support/LogLines.h"
#include "tests/support/RunningServer.h"
#include "tests/support/SmallStorage.h"
#include "tests/support/TemporaryFiles.h"
#include "tests/support/Wait.h"

#include <gtest/gtest.h>

#include <map>

using engine::Settings;

namespace {

/// An update service that serves `pages`, and lists the requested ones in `asked`.
class Service {
public:
    Service() {
        server_.Get("/(.*)", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string name = request.matches[1];
            asked += name + " ";
            const auto page = pages.find(name);
            response.status = page == pages.end() ? 404 : 200;
            if (page != pages.end()) response.set_content(page->second, "text/plain");
        });
        // The address is ready here, since all members are initialised before the body of the
        // constructor runs, even those declared below it.
        pages["version"] = R"({"url": ")" + address + R"("})";
    }

    std::map<std::string, std::string> pages;
    std::string asked;

private:
    httplib::Server server_;
    // Refers to server_, so it is declared after it and destroyed before it. The address in turn
    // needs the running server.
    const RunningServer running_{server_};

public:
    const std::string address = running_.address("/");
};

class UpdateResTest : public testing::Test, public UpdateResDelegate {
protected:
    UpdateResTest() { engine::Files::shared().setWritablePath(folder); }
    ~UpdateResTest() override {
        engine::HttpClient::shared().cancelAll();
        engine::Files::shared().setWritablePath("");
    }

    /// Runs a whole update. Afterwards, `info` is the text that the player has read, `outcome` is how the update ended,
    /// and `service.asked` lists the requested pages.
    UpdateRes::ErrorCode update() { return update(service.address); }
    UpdateRes::ErrorCode update(const std::string& address) {
        outcome.clear();
        service.asked.clear();
        // The reference keeps the run alive after its last callback, as its error code is still
        // needed.
        const engine::Ref<UpdateRes> run = UpdateRes::create(address + "version?gameId=1", this);
        run->verifyUpdate();
        // The comma runs one turn of the main loop before each look at outcome, which updateResEnd
        // and updateError set. Unlike outcome, info isn't cleared above, so it may stem from an
        // earlier update.
        EXPECT_TRUE(waitUntil([&] { return engine::Director::shared().mainLoop(0), !outcome.empty(); }));
        return run->getErrorCode();
    }
    std::string stored(const std::string& file) {
        return engine::Files::shared().read(folder + file).value_or("nothing");
    }

    void curentResProcess(int, int, unsigned long received, unsigned long expected) override {
        EXPECT_LE(received, expected);
    }
    void updateResEnd() override { outcome = "end"; }
    void updateErrorInfo(const std::string& text) override { info = text; }
    void updateError() override { outcome = "error"; }

    TemporaryFiles data;
    const std::string folder = data.path("game/");
    Service service;
    std::string info, outcome;
};

TEST_F(UpdateResTest, DownloadsOnlyNewFiles) {
    // The list ipadhd.json has no page and isn't asked for, although its version is new.
    service.pages["updateconfig.json"] =
        R"([{"n": "ipadhd.json", "v": 9}, {"n": "a.json", "v": 1}, {"n": "b.json", "v": 1}])";
    service.pages["a.json"] =
        R"([{"n": "one", "p": "", "s": 3, "v": 1, "t": 0}, {"n": "none", "p": "", "s": 0, "v": 1}])";
    service.pages["b.json"] = R"([{"n": "2 of 100%.ttf", "p": "deep/down/", "s": 4, "v": 1}])";
    service.pages["one"] = "ONE";
    service.pages["none"] = "";
    service.pages["deep/down/2 of 100%.ttf"] = "TWO!";
    EXPECT_EQ(update(), UpdateRes::kNoError);
    EXPECT_EQ(service.asked, "version updateconfig.json a.json b.json one none deep/down/2 of 100%.ttf ");
    EXPECT_EQ(stored("one") + stored("none") + stored("deep/down/2 of 100%.ttf"), "ONETWO!");

    update();
    EXPECT_EQ(service.asked, "version updateconfig.json ");
    EXPECT_EQ(info, "不需要更新资源文件!");

    service.pages["updateconfig.json"] = R"([{"n": "a.json", "v": 2}, {"n": "b.json", "v": 2}])";
    // Only this entry has a new version. The entries in a.json keep version 1, so that list is
    // read again but its files aren't.
    service.pages["b.json"] = R"([{"n": "2 of 100%.ttf", "p": "deep/down/", "s": 3, "v": 2}])";
    service.pages["deep/down/2 of 100%.ttf"] = "2.0";
    update();
    EXPECT_EQ(service.asked, "version updateconfig.json a.json b.json deep/down/2 of 100%.ttf ");
    EXPECT_EQ(stored("deep/down/2 of 100%.ttf"), "2.0");
}

TEST_F(UpdateResTest, AcceptsTheWaysInWhichAServiceMayWriteItsLists) {
    int version = 0;
    const auto updateTo = [&](const std::string& list) {
        service.pages["updateconfig.json"] = R"([{"n": "./a.json", "v": )" + std::to_string(++version) + "}]";
        service.pages["./a.json"] = service.pages["a.json"] = list;
        return update();
    };
    for (const std::string path : {"/ui/", "./ui/", "ui/./", "//ui/"}) {
        service.pages[path + "one"] = service.pages["ui/one"] = path;
        // The entries with an empty name and with a dot stand for folders and have no page. The
        // argument is built before updateTo raises version, so the file has the versions 0, 1, 2
        // and 3 in lists of version 1 to 4.
        EXPECT_EQ(updateTo(R"([{"n": "", "p": "ui/", "s": 0, "v": 1}, {"n": ".", "p": "", "s": 4096, "v": 1},
                               {"n": "one", "p": ")" +
                           path + R"(", "s": )" + std::to_string(path.size()) + R"(, "v": )" + std::to_string(version) +
                           "}]"),
                  UpdateRes::kNoError)
            << path;
        EXPECT_EQ(stored("ui/one"), path);
    }
    // A service may write an empty list as null or as an empty object. Both are tried as a list of
    // files and then as the list of lists. An object with members is refused, as a later test
    // shows.
    for (const char* emptyList : {"null", "{}"}) {
        EXPECT_EQ(updateTo(emptyList), UpdateRes::kNoError) << emptyList;
        service.pages["updateconfig.json"] = emptyList;
        EXPECT_EQ(update(), UpdateRes::kNoError) << emptyList;
    }
}

TEST_F(UpdateResTest, ListsOfVersion0AreFetchedOnceAndOnlyIfTheGameCameWithoutThem) {
    // This list lies outside the writable folder, like one that came with the game, so it isn't
    // requested.
    data.write("updateconfig/included.json", "[]");
    service.pages["updateconfig.json"] = R"([{"n": "included.json", "v": 0}, {"n": "left-out.json", "v": 0}])";
    service.pages["left-out.json"] = "[]";
    EXPECT_EQ(update(), UpdateRes::kNoError);
    EXPECT_EQ(service.asked, "version updateconfig.json left-out.json ");
    // A list was fetched here, but it names no files. When no list has to be fetched at all, the
    // text is a different one, as in DownloadsOnlyNewFiles.
    EXPECT_EQ(info, "不需要更新资源!");
    update();
    EXPECT_EQ(service.asked, "version updateconfig.json ");
}

TEST_F(UpdateResTest, OnlyLostFilesAreDownloadedAgain) {
    service.pages["updateconfig.json"] = R"([{"n": "left-out.json", "v": 0}, {"n": "a.json", "v": 1}])";
    service.pages["left-out.json"] = R"([{"n": "base", "p": "deep/", "s": 4, "v": 1}])";
    service.pages["a.json"] = R"([{"n": "one", "p": "", "s": 3, "v": 1}, {"n": "two", "p": "", "s": 3, "v": 1}])";
    service.pages["deep/base"] = "BASE";
    service.pages["one"] = "ONE";
    service.pages["two"] = "TWO";
    update();
    Settings::shared().setString("USERNAME", "Ada");
    std::filesystem::remove_all(folder + "deep");
    std::filesystem::remove(folder + "two");
    // The service can't be reached at the first attempt.
    const std::string lists = std::exchange(service.pages["updateconfig.json"], "");
    // The failure must not make the game forget that files are lost.
    EXPECT_EQ(update(), UpdateRes::kNoAnswer);
    service.pages["updateconfig.json"] = lists;
    EXPECT_EQ(update(), UpdateRes::kNoError);
    // Both lists are read again, though their versions haven't changed, to find what is lost. The
    // file "one" is still there and isn't requested.
    EXPECT_EQ(service.asked, "version updateconfig.json left-out.json a.json deep/base two ");
    EXPECT_EQ(Settings::shared().getString("USERNAME"), "Ada");
    update();
    EXPECT_EQ(service.asked, "version updateconfig.json ");
}

TEST_F(UpdateResTest, OnlyWholeFilesInTheWritableDirectoryAreRecordedWithoutADownload) {
    data.write("packaged", "x");
    data.write("game/ui/whole", "x");
    data.write("game/cut", "x");
    const engine::Ref<UpdateRes> run = UpdateRes::create("", this);
    // "whole" has the listed size of 1 byte. "packaged" lies outside the writable folder, and
    // "cut" has 1 byte instead of 2, so neither may be recorded.
    run->startThreadSaveLoacl({{.name = "whole", .version = 3, .path = "ui/", .size = 1},
                               {.name = "packaged", .version = 3, .size = 1},
                               {.name = "cut", .version = 3, .size = 2}});
    // Each turn of the main loop checks one entry and reports it. The turn after the last entry
    // ends the run.
    for (const char* name : {"whole", "packaged", "cut"}) {
        engine::Director::shared().mainLoop(0);
        EXPECT_EQ(info, std::string(name) + "文件验证");
    }
    engine::Director::shared().mainLoop(0);
    EXPECT_EQ(outcome, "end");
    const Settings& settings = Settings::shared();
    // 3 * 10 + 1 = 31 checks two values at once: the version 3 under _n, and 1 under _v.
    EXPECT_EQ(settings.getInt("ui/whole_n") * 10 + settings.getInt("ui/whole_v"), 31);
    EXPECT_FALSE(settings.has("packaged_n") || settings.has("cut_n"));
}

TEST_F(UpdateResTest, ANewGameVersionDeletesFilesButKeepsTheAccountAndTheVolumes) {
    service.pages["updateconfig.json"] = "[]";
    data.write("neighbour", "x");
    data.write("game/old", "x");
    data.write("game/account.key", "hers");
    data.write("game/payments.key", "paid");
    data.write("game/deep/old", "x");
    // Deleting the folder must remove the link and leave its target alone.
    std::filesystem::create_symlink(data.path("neighbour"), data.path("game/deep/link"));
    Settings::shared().set({{"KEY_VERSION", "v0.9"}, {"USERNAME", "Ada"}, {"old_n", 3}});
    Settings::shared().setFloat("BackgroundVolume", 0);
    Settings::shared().setFloat("EffectVolume", 0.25f);
    EXPECT_EQ(update(), UpdateRes::kNoError);
    EXPECT_EQ(stored("old") + stored("deep/old"), "nothingnothing");
    EXPECT_FALSE(std::filesystem::exists(folder + "deep"));
    EXPECT_TRUE(engine::Files::shared().exists(data.path("neighbour")));
    EXPECT_EQ(Settings::shared().getString("USERNAME") + " " + stored("account.key") + " " + stored("payments.key"),
              "Ada hers paid");
    EXPECT_EQ(Settings::shared().getFloat("BackgroundVolume", 1), 0);
    EXPECT_EQ(Settings::shared().getFloat("EffectVolume", 1), 0.25f);
    EXPECT_FALSE(Settings::shared().has("old_n"));

    // By now the new version is on record, so another update deletes nothing.
    data.write("game/kept", "x");
    update();
    EXPECT_EQ(stored("kept"), "x");
}

// Each case replaces one page of a service that works otherwise. An answer, name or path that
// can't be accepted ends in kNoAnswer. A file that is missing on the service or has the wrong
// length ends in kWrongSize.
TEST_F(UpdateResTest, InvalidAnswersAndUnsafePathsFailTheUpdate) {
    using enum UpdateRes::ErrorCode;
    const std::string goodList = R"([{"n": "one", "p": "", "s": 3, "v": 1}])";
    // The path and the name go into the JSON text as they are, so four backslashes in a plain C++
    // string are two in the JSON and one in the path.
    const auto list = [](const std::string& path, const std::string& name) {
        return R"([{"n": ")" + name + R"(", "p": ")" + path + R"(", "s": 3, "v": 1}])";
    };
    const auto lists = [](const std::string& name) { return R"([{"n": ")" + name + R"(", "v": 1}])"; };
    const struct {
        std::string page, content;
        UpdateRes::ErrorCode error;
    } cases[] = {
        {"version", "<html>", kNoAnswer},
        {"version", "{}", kNoAnswer},
        {"version", "[1]", kNoAnswer},
        {"updateconfig.json", R"({"error": 500})", kNoAnswer},
        {"updateconfig.json", "[1]", kNoAnswer},
        {"updateconfig.json", R"([{"n": "a.json", "v": 1)", kNoAnswer},
        {"updateconfig.json", lists("missing.json"), kNoAnswer},
        {"updateconfig.json", lists("../a.json"), kNoAnswer},
        {"updateconfig.json", lists("KEY_VERSION"), kNoAnswer},
        {"updateconfig.json", lists("USERNAME"), kNoAnswer},
        {"a.json", R"({"error": 500})", kNoAnswer},
        {"a.json", R"([{"n": "one", "p": "", "s": -1, "v": 1}])", kNoAnswer},
        {"a.json", list("../", "neighbour"), kNoAnswer},
        {"a.json", list("/deep/../../", "neighbour"), kNoAnswer},
        {"a.json", list("", ".."), kNoAnswer},
        {"a.json", list("..\\\\", "neighbour"), kNoAnswer},
        {"a.json", list("c:", "one"), kNoAnswer},
        {"a.json", list("", "one\\u0000"), kNoAnswer},
        {"a.json", list("", "settings.plist"), kNoAnswer},
        {"a.json", list("./", "settings.plist"), kNoAnswer},
        {"a.json", list("", "payments.key"), kNoAnswer},
        {"a.json", list("account.key/", "one"), kNoAnswer},
        {"a.json", list("", "missing"), kWrongSize},
        {"one", "TW", kWrongSize},
        {"one", "THREE", kWrongSize},
    };
    data.write("neighbour", "x");
    for (const auto& [page, content, error] : cases) {
        service.pages["updateconfig.json"] = lists("a.json");
        service.pages["a.json"] = goodList;
        service.pages["one"] = "ONE";
        const std::string good = std::exchange(service.pages[page], content);
        EXPECT_EQ(update(), error) << content;
        EXPECT_EQ(outcome, "error") << content;
        EXPECT_EQ(stored("one"), "nothing") << content;
        // The version page isn't reset at the top of the loop, so it has to be put back here.
        service.pages[page] = good;
    }
    EXPECT_EQ(stored("../neighbour"), "x");
    EXPECT_EQ(update(), kNoError);
    EXPECT_EQ(stored("one"), "ONE");
}

TEST_F(UpdateResTest, ARepeatedUpdateContinuesWhereTheLastOneFailed) {
    service.pages["updateconfig.json"] = R"([{"n": "a.json", "v": 1}])";
    service.pages["a.json"] = R"([{"n": "one", "p": "", "s": 3, "v": 1}, {"n": "two", "p": "", "s": 3, "v": 1}])";
    service.pages["one"] = "ONE";
    const LogLines log;
    EXPECT_EQ(update(), UpdateRes::kWrongSize);
    EXPECT_TRUE(log.mention("下载文件 = " + service.address + "two"));
    EXPECT_TRUE(log.mention("response code: 404"));
    service.pages["two"] = "TWO";
    EXPECT_EQ(update(), UpdateRes::kNoError);
    // The failed update didn't record the list as done, so it is read again, but "one" is already
    // there.
    EXPECT_EQ(service.asked, "version updateconfig.json a.json two ");
}

TEST_F(UpdateResTest, AnUpdateCanRestoreAnOlderVersionOfAFile) {
    int lists = 0;
    const auto bring = [&](int version, const char* content) {
        // The list gets a higher version in each call, whatever the version of the file, because
        // an unchanged list wouldn't be read.
        service.pages["updateconfig.json"] = R"([{"n": "a.json", "v": )" + std::to_string(++lists) + "}]";
        service.pages["a.json"] = R"([{"n": "one", "p": "", "s": 3, "v": )" + std::to_string(version) + "}]";
        service.pages["one"] = content;
        EXPECT_EQ(update(), UpdateRes::kNoError);
    };
    bring(1, "ONE");
    bring(2, "TWO");
    Settings::shared().set({{"one_n", 1}});
    // Version 2 isn't downloaded again although one_n has been set back to 1, so that entry alone
    // doesn't decide.
    bring(2, "TWO");
    EXPECT_EQ(service.asked, "version updateconfig.json a.json ");
    // Version 1 is lower than the stored 2 and is fetched all the same: a different version
    // counts, not only a higher one.
    bring(1, "ONE");
    EXPECT_EQ(stored("one"), "ONE");
}

TEST_F(UpdateResTest, AFolderMayBecomeAFileAndAFileAFolder) {
    const std::string first =
        R"([{"n": "one", "p": "", "s": 3, "v": 1}, {"n": "x", "p": "two/deep/", "s": 3, "v": 1}])";
    // "one" turns from a file into a folder, and "two" from a folder into a file.
    const std::string second = R"([{"n": "x", "p": "one/", "s": 3, "v": 1}, {"n": "two", "p": "", "s": 3, "v": 1}])";
    for (const char* page : {"one", "two/deep/x", "one/x", "two"}) service.pages[page] = "new";
    int version = 0;
    // The third update has the same list as the first one, so it undoes the second update.
    for (const std::string& list : {first, second, first}) {
        service.pages["updateconfig.json"] = R"([{"n": "a.json", "v": )" + std::to_string(++version) + "}]";
        service.pages["a.json"] = list;
        EXPECT_EQ(update(), UpdateRes::kNoError) << version;
        const bool isSecond = version == 2;
        EXPECT_EQ(stored(isSecond ? "one/x" : "one") + stored(isSecond ? "two" : "two/deep/x"), "newnew") << version;
        // Files that a later list has replaced must not be looked for again, or the lists would be
        // read once more here.
        update();
        EXPECT_EQ(service.asked, "version updateconfig.json ") << "the replaced files count as lost";
    }
}

TEST_F(UpdateResTest, DeletesOnlyUnfinishedDownloads) {
    service.pages["updateconfig.json"] = "[]";
    // The first update records the game's version. Without it, the next one would clear the folder
    // as for a new version, and all three files would be gone.
    update();
    for (const char* name : {"film.part1", "film.part1-", "film.part12-3"})
        data.write(std::string("game/") + name, "x");
    update();
    // Only the name with numbers on both sides of the dash counts as an unfinished download, so
    // the first two files stay.
    EXPECT_EQ(stored("film.part1") + stored("film.part1-") + stored("film.part12-3"), "xxnothing");
}

TEST_F(UpdateResTest, AnAnswerThatNeverEndsFails) {
    httplib::Server server;
    server.Get("/version", [](const auto&, auto& out) {
        // Sends a space about every 50 ms without end, so the connection is never silent for as
        // long as 500 ms, and waiting for silence wouldn't end the request.
        out.set_chunked_content_provider("text/plain", [](auto, httplib::DataSink& sink) {
            std::this_thread::sleep_for(std::chrono::milliseconds(50));
            return sink.write(" ", 1);
        });
    });
    const RunningServer running(server);
    const std::chrono::seconds usual(20);
    engine::HttpClient::shared().setTimeouts(usual, std::chrono::milliseconds(500));
    EXPECT_EQ(update(running.address("/")), UpdateRes::kNoAnswer);
    engine::HttpClient::shared().setTimeouts(usual, usual);
}

TEST_F(UpdateResTest, ALongFileListMayArriveSlowly) {
    httplib::Server server;
    const std::string list = "[           ]";
    server.Get("/a.json", [&list](const auto&, auto& out) {
        out.set_content_provider(list.size(), "text/plain", [&list](std::size_t sent, auto, auto& sink) {
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            return sink.write(&list[sent], 1);
        });
    });
    const RunningServer running(server);
    service.pages["version"] = R"({"url": ")" + running.address("/") + R"("})";
    server.Get("/updateconfig.json",
               [](const auto&, auto& out) { out.set_content(R"([{"n": "a.json", "v": 1}])", "text/plain"); });
    const std::chrono::seconds usual(20);
    // At 100 ms for each character, the list takes longer than this limit of 1000 ms. That must
    // not end the download as long as data keeps coming.
    engine::HttpClient::shared().setTimeouts(usual, std::chrono::milliseconds(1000));
    EXPECT_EQ(update(), UpdateRes::kNoError);
    engine::HttpClient::shared().setTimeouts(usual, usual);
}

TEST_F(UpdateResTest, AFileThatCannotBeWrittenFails) {
    service.pages["updateconfig.json"] = R"([{"n": "a.json", "v": 1}])";
    // The first entry makes "one" a file, so the second can't have a folder of that name within
    // the same update.
    service.pages["a.json"] = R"([{"n": "one", "p": "", "s": 3, "v": 1}, {"n": "two", "p": "one/", "s": 3, "v": 1}])";
    service.pages["one"] = service.pages["one/two"] = "ONE";
    EXPECT_EQ(update(), UpdateRes::kFileNotWritten);
    EXPECT_EQ(info, "资源更新失败:路径打开错误!");
    EXPECT_FALSE(Settings::shared().has("KEYONE_S"));
}

TEST_F(UpdateResTest, AFullPhoneIsReportedAndNoFileIsDownloadedTwice) {
    service.pages["updateconfig.json"] = "[]";
    EXPECT_EQ(update(), UpdateRes::kNoError);
    service.pages["updateconfig.json"] = R"([{"n": "a.json", "v": 1}])";
    service.pages["a.json"] = R"([{"n": "one", "p": "deep/", "s": 3000, "v": 1}])";
    service.pages["deep/one"] = std::string(3000, '1');
    {
        // One byte less than the file needs. The limit ends with this block, before the next one
        // is set.
        const SmallStorage storage(folder, 2999);
        EXPECT_EQ(update(), UpdateRes::kStorageFull);
        EXPECT_EQ(info, kNoRoomText);
    }
    // Now there is room for the file, but not for the settings, where the update notes that it has the file.
    const SmallStorage storage(folder, 3000);
    // In the second round, the lists are read again because no completed update is on record, but
    // the whole file is found and not requested.
    for (const char* asked : {"version updateconfig.json a.json deep/one ", "version updateconfig.json a.json "}) {
        EXPECT_EQ(update(), UpdateRes::kNoError);
        EXPECT_EQ(service.asked, asked);
        // Changing the folder and changing it back makes the settings read their file again, as after a restart. The
        // completed update isn't recorded there, because there was no room to write the settings.
        engine::Files::shared().setWritablePath("");
        EXPECT_FALSE(Settings::shared().has("KEYONE_S"));
        engine::Files::shared().setWritablePath(folder);
        EXPECT_FALSE(Settings::shared().has("KEYONE_S"));
    }
    // Another version is downloaded even when its size is the same.
    service.pages["updateconfig.json"] = R"([{"n": "a.json", "v": 2}])";
    service.pages["a.json"] = R"([{"n": "one", "p": "deep/", "s": 3000, "v": 2}])";
    // The error shows that a download was tried: keeping the old file would have given kNoError,
    // as in the second round above.
    EXPECT_EQ(update(), UpdateRes::kStorageFull);
}

}  // namespace
