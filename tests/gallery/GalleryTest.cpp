/*
 * Walks through the gallery as a user would, in windows of several sizes, and saves pictures on
 * the way. The tests check little themselves: they put together a script of taps, waits and shots
 * as text, one command to a line, and host::play runs it on the stage. The fixture opens the
 * gallery's menu, so both scripts begin by waiting for its title.
 */
#include "host/driver/Script.h"
#include "tests/gallery/Gallery.h"
#include "tests/support/GameStage.h"
#include "tests/support/Windows.h"

#include <gtest/gtest.h>

namespace {

/// Tests the developers' gallery of Gallery.h. The game's own gallery shows the cards that the player has had.
class DevelopersGallery : public testing::TestWithParam<engine::Size> {
protected:
    // The stage is a member, so it exists before this body runs and loads the first scene into it.
    DevelopersGallery() : stage(GetParam()) { LoadingLayer::replaceScene(LoadingGalleryData::create()); }

    // The window's width is part of the file's name, which keeps the pictures of windows with
    // different widths apart.
    static std::string shot(const std::string& name) {
        return "shot \"" TEST_PICTURES "/gallery-" + std::to_string(static_cast<int>(GetParam().width)) + "-" + name +
               ".png\"\n";
    }

    GameStage stage;
};

std::string point(engine::Point at) {
    return std::to_string(static_cast<int>(at.x)) + " " + std::to_string(static_cast<int>(at.y));
}

TEST_P(DevelopersGallery, EveryPageOpens) {
    const std::string goBack = "tap \"btn_return.png\"\nwait 0.9\n";
    std::string script = "until \"Gallery\"\nwait 2\n" + shot("menu");
    for (const auto& shelf : galleryShelves()) {
        script += "tap \"" + shelf.title + "\"\nwait 0.9\n" + shot(shelf.title) + goBack;
    }
    host::play(stage, script);
}

TEST_P(DevelopersGallery, EachKindOfDialogOpensAndCloses) {
    const auto [width, height] = GetParam();
    // Offsets are given for a window 640 wide. At a width of 1280 the unit is 2, so -315 from the
    // middle becomes x = 640 - 630 = 10, close to the left edge.
    const float unit = width / 640;
    const auto fromMiddle = [&](float x, float y) {
        return "tap " + point({width / 2 + x * unit, height / 2 + y * unit}) + "\n";
    };
    const std::string refuse = "tap \"否\"\n", cross = "tap \"btn_close.png\"\n";
    // The first text is the button to tap, the second the command that closes what it opened.
    const std::pair<const char*, std::string> dialogs[] = {
        {"警告", refuse}, {"体力", refuse},           {"余额", refuse},
        {"花费", refuse}, {"阵形", refuse},           {"使用", cross},
        {"购买", cross},  {"奖励", refuse},           {"充值", refuse},
        {"邀请", cross},  {"消息", "tap \"确定\"\n"}, {"选择", fromMiddle(-315, 0)}};
    std::string script = "until \"Gallery\"\nwait 2\ntap \"Dialogs\"\nwait 0.9\n";
    int number = 0;
    // The pictures are numbered from dialog-0 to dialog-11, rather than named after the Chinese
    // titles.
    for (const auto& [title, close] : dialogs) {
        script += "tap \"" + std::string(title) + "\"\nwait 0.5\n" + shot("dialog-" + std::to_string(number++)) +
                  close + "wait 1\n";
    }
    host::play(stage, script + shot("closed"));
}

INSTANTIATE_TEST_SUITE_P(Windows, DevelopersGallery, testWindows());

}  // namespace
