#pragma once

#include "tests/start/PlayerTest.h"

/// What a page is told, and what the player then finds there. A number that another one could stand in for proves
/// nothing: those of a page all differ. Each area of the game lists its own in a file here:
///
///     {.name = "RivalsOnPatrol",
///      .told = [](Player& player) { player.patrols = 4; },
///      .page = LoadingPatrolData::create,
///      .shows = {"今日还可巡逻4次"}},
///
/// A row whose names don't show prints all that the page has.
struct Fact {
    const char* name;
    /// The server knows it when he comes into the game.
    std::function<void(practice::Player& player)> told = {};
    std::function<LoadingData*()> page = {};   ///< without one, the hub
    std::function<LoadingData*()> popup = {};  ///< over an empty page
    /// What he does there.
    std::string script = {};
    /// Texts and pictures in full, by the names that scripts use. With a | between them they stand in a row from left
    /// to right, or on each other, with no other text between them: "ico_g.png|500".
    std::vector<std::string> shows = {};
    /// What has become of it on the server, and elsewhere.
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
