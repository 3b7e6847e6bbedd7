#pragma once

#include "tests/start/PlayerTest.h"

/// Values that the server sends, and how a page must show them. All numbers of a page should differ, so that the test
/// notices a number in another one's place. Each area of the game lists its own facts in a file here:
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
    std::function<LoadingData*()> page = {};   ///< without one, the hub
    std::function<LoadingData*()> popup = {};  ///< over an empty page
    /// A script that is played on the page or popup. README.md lists its lines.
    std::string script = {};
    /// Texts and pictures that must be shown, by their whole names as in scripts. A | between two names means that they
    /// stand side by side from left to right, or on each other, with no other text between them: "ico_g.png|500".
    std::vector<std::string> shows = {};
    /// What must hold in the end, on the server or elsewhere.
    std::function<bool(const practice::Player& player)> isDone = {};

    friend void PrintTo(const Fact& fact, std::ostream* out) { *out << fact.name; }
};

class Facts : public PlayerTest, public testing::WithParamInterface<Fact> {
protected:
    Facts();
    ~Facts() override;
};

inline std::string nameOfFact(const testing::TestParamInfo<Fact>& info) {
    return info.param.name;
}
