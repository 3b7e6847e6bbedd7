#pragma once

#include "sample/server/net/Choices.h"
#include "tests/start/PlayerTest.h"

/// One thing that a server may do otherwise than the practice server does, and what the player meets then. Each area of
/// the game lists its own in a file here:
///
///     const ServerChoice kChoices[] = {
///         {.name = "APurchaseWithoutNewsOfTheBag",
///          .page = LoadingShopData::create,
///          .choose = [](practice::Server& server) { server.choose("PurchaseItem", practice::without({11254})); },
///          .script = "tap \"购买\"\nwait 1",
///          .isRight = [] { return RZ::player().coin < 1000; }},
///     };
///     INSTANTIATE_TEST_SUITE_P(Shop, Choices, testing::ValuesIn(kChoices), nameOfChoice);
struct ServerChoice {
    const char* name;
    /// Opens first; without one, the player is at the hub.
    std::function<LoadingData*()> page;
    std::function<void(practice::Server& server)> choose;
    /// What the player does, and with "until" what he sees.
    std::string script;
    /// What is so in the end. Nobody is ever told that there was no answer.
    std::function<bool()> isRight = {};
};

class Choices : public PlayerTest, public testing::WithParamInterface<ServerChoice> {
protected:
    Choices();
    ~Choices() override;
};

inline std::string nameOfChoice(const testing::TestParamInfo<ServerChoice>& info) {
    return info.param.name;
}
