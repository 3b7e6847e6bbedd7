#pragma once

#include "tests/support/PlayerTest.h"

/// Values that the server sends, and how a page must show them. Use a different number for each value of a page: then
/// the test notices if the page mixes up two values. Each area of the game lists its own facts in a file here:
///
///     {.name = "RivalsOnPatrol",
///      .told = [](Player& player) { player.patrols = 4; },
///      .page = LoadingPatrolData::create,
///      .shows = {"今日还可巡逻4次"}},
///
/// If something isn't shown, the test prints everything that the page has.
struct Fact {
    const char* name;
    /// Sets the values on the server, before the player comes into the game.
    std::function<void(practice::Player& player)> told = {};
    std::function<LoadingData*()> page = {};   ///< the page to open; the hub if this is empty
    std::function<LoadingData*()> popup = {};  ///< a popup to open over an empty page, in place of `page`
    /// A script that is played on the page or popup. README.md lists its lines.
    std::string script = {};
    /// Texts and pictures that must be shown, by their whole names as in scripts. "ico_g.png|500" means that the second
    /// thing follows the first one in the same line, or lies on it, with no other text between them.
    std::vector<std::string> shows = {};
    /// What must be true in the end for the player's data on the server.
    std::function<bool(const practice::Player& player)> isDone = {};

    friend void PrintTo(const Fact& fact, std::ostream* out) { *out << fact.name; }
};

class Facts : public PlayerTest, public testing::WithParamInterface<Fact> {
protected:
    Facts() : PlayerTest({640, 960}, GetParam().told) {}
};

inline std::string nameOfFact(const testing::TestParamInfo<Fact>& info) {
    return info.param.name;
}
