#pragma once

#include "sample/server/net/Choices.h"
#include "tests/support/PlayerTest.h"

/// Something that another server may do differently from the practice server, and what the player must see then. Each
/// area of the game has a file in this folder with its own list:
///
///     const AnswerChoice kChoices[] = {
///         {.name = "APurchaseWithoutNewsOfTheBag",
///          .page = LoadingShopData::create,
///          .choose =
///              [](practice::Server& server) {
///                  server.choose("PurchaseItem", practice::without({message::UpdateContainerItem}));
///              },
///          .script = "tap \"购买\"\nwait 1",
///          .isRight = [] { return RZ::player().coin < 1000; }},
///     };
///     INSTANTIATE_TEST_SUITE_P(Shop, OtherServers, testing::ValuesIn(kChoices), nameOfChoice);
struct AnswerChoice {
    const char* name;
    /// The page that opens first. Without one, the player is at the hub.
    std::function<LoadingData*()> page;
    std::function<void(practice::Server& server)> choose;
    /// What the player does and, in the "until" lines, what he must see.
    std::string script;
    /// What must hold in the end. The test also checks that the game reports no missing answer.
    std::function<bool()> isRight = {};

    friend void PrintTo(const AnswerChoice& choice, std::ostream* out) { *out << choice.name; }
};

class OtherServers : public PlayerTest, public testing::WithParamInterface<AnswerChoice> {};

inline std::string nameOfChoice(const testing::TestParamInfo<AnswerChoice>& info) {
    return info.param.name;
}
