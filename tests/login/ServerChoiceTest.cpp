/*
 * Checks which game server is chosen for a player over one or several logins. Each case is a short
 * history that is played in order: enter the server chosen before, begin a login, hear on which
 * servers he has played, hear the lists, perhaps pick a server by hand. Afterwards the test
 * compares the choice, whether it can be entered, and whether it has opened since the login.
 */
#include "Login/ServerChoice.h"

#include <gtest/gtest.h>

namespace {

using Servers = RZ::ServerChoice::Servers;

// An entry ends with the sid and a status, where 0 means closed. Server 2 has the lower status
// here, so a new player gets it although server 1 comes first.
const Servers kBothOpen{{"", "1", 2}, {"", "2", 1}};
// "First" means the server with sid 1, which stands second in this list.
const Servers kFirstClosed{{"", "2", 1}, {"", "1", 0}};
const Servers kFirstMissing{{"", "2", 1}};
const Servers kBothClosed{{"", "1", 0}, {"", "2", 0}};
const Servers kNone;

TEST(ServerChoice, ThePlayerStaysOnHisServerAndANewOneGetsAnOpenServer) {
    struct Login {
        const char* player;
        std::vector<std::string> playedServers;
        std::vector<Servers> lists;
        const char* picked = "";
    };
    // The order matters, since canEnter() is expected to hold from Open upwards. Opened means that
    // an earlier list of the same login had the server closed or missing.
    enum State { Nothing, Closed, Open, Opened };
    // Between two logins, he enters the chosen server.
    const struct {
        const char* rule;
        std::vector<Login> logins;
        const char* chosen;
        State state;
    } cases[] = {
        {"a new player gets the open server with the lowest status", {{"Ada", {}, {kBothOpen}}}, "2", Open},
        {"a new player gets no closed server", {{"Ada", {}, {kBothClosed}}}, "", Nothing},
        {"of the played servers, the open ones come first", {{"Ada", {"1", "2"}, {kFirstClosed}}}, "2", Open},
        {"if all are closed, it's the first played one", {{"Ada", {"2", "1"}, {kBothClosed}}}, "2", Closed},
        {"the list may leave out the played server", {{"Ada", {"1"}, {kFirstMissing}}}, "", Nothing},

        {"his own server stays chosen while it is closed",
         {{"Ada", {"1", "2"}, {kBothOpen}}, {"Ada", {"1", "2"}, {kFirstClosed}}},
         "1",
         Closed},
        {"or missing", {{"Ada", {"1", "2"}, {kBothOpen}}, {"Ada", {"1", "2"}, {kFirstMissing}}}, "", Nothing},
        {"another player has his own", {{"Ada", {"1"}, {kBothOpen}}, {"Bob", {}, {kBothOpen}}}, "2", Open},

        {"he follows his hero", {{"Ada", {"1"}, {kBothOpen}}, {"Ada", {"2"}, {kBothOpen}}}, "2", Open},
        {"a login that names no server says nothing about his hero",
         {{"Ada", {"1"}, {kBothOpen}}, {"Ada", {}, {kBothOpen}}},
         "1",
         Open},
        {"the login may have left out his server because it was closed",
         {{"Ada", {"1", "2"}, {kBothOpen}}, {"Ada", {"2"}, {kFirstClosed, kBothOpen}}},
         "1",
         Opened},
        {"he can begin anew on his hero's old server",
         {{"Ada", {"1"}, {kBothOpen}}, {"Ada", {"2"}, {kBothOpen}, "1"}, {"Ada", {"2"}, {kBothOpen}}},
         "1",
         Open},

        {"the server was missing", {{"Ada", {"1"}, {kFirstMissing, kBothOpen}}}, "1", Opened},
        {"an empty first list means that all are closed", {{"Ada", {"1"}, {kNone, kBothOpen}}}, "1", Opened},
        {"a later empty list means nothing", {{"Ada", {"1"}, {kBothOpen, kNone}}}, "1", Open},
        {"a later empty list means nothing", {{"Ada", {"1"}, {kBothOpen, kNone, kBothOpen}}}, "1", Open},
        {"it was closed before the login", {{"Ada", {"1"}, {kFirstClosed}}, {"Ada", {"1"}, {kBothOpen}}}, "1", Open},
    };
    for (const auto& [rule, logins, expected, state] : cases) {
        SCOPED_TRACE(rule);
        RZ::ServerChoice choice;
        for (const auto& [player, playedServers, lists, picked] : logins) {
            // Enters the server of the login before, if it is open. In "the login may have left
            // out his server" he thus enters 1. The next login names only 2, its first list shows
            // 1 closed and its second shows 1 open, so the result is 1 with the state Opened.
            if (choice.canEnter()) choice.enter();
            choice.beginLogin();
            choice.hearLogin(player, playedServers);
            for (const Servers& list : lists) choice.hearList(list);
            choice.offerLastList(kNone);  // replaces nothing
            if (*picked) choice.pick(picked);
        }
        const auto chosen = choice.getChosen();
        EXPECT_EQ(chosen ? chosen->sid : "", expected);
        EXPECT_EQ(choice.canEnter(), state >= Open);
        EXPECT_EQ(choice.hasOpenedSinceLogin(), state == Opened);
    }
}

TEST(ServerChoice, NoServerIsOfferedUntilTheNewListHasComeOrTheLastOneMustDo) {
    RZ::ServerChoice choice;
    choice.beginLogin();
    choice.hearLogin("Ada", {"1"});
    choice.hearList(kBothOpen);
    choice.enter();

    choice.beginLogin();
    choice.hearLogin("Ada", {"1"});
    EXPECT_TRUE(choice.getServers().empty());
    EXPECT_FALSE(choice.getChosen() || choice.canEnter());
    // The last known list serves until the new one comes. Server 1 is closed in it, so it is
    // chosen but can't be entered.
    choice.offerLastList(kFirstClosed);
    EXPECT_EQ(choice.getServers().size(), 2u);
    EXPECT_TRUE(choice.getChosen() && !choice.canEnter());

    // The new list comes late. Only a change since this login counts.
    choice.hearList(kBothOpen);
    // The list offered above is older than this login, so the step from closed to open isn't
    // reported as an opening.
    EXPECT_TRUE(choice.canEnter() && !choice.hasOpenedSinceLogin());
    // All servers have closed since the last list.
    choice.beginLogin();
    choice.offerLastList(kBothOpen);
    // An empty first list closes all servers, even those that the offered list has just shown as
    // open.
    choice.hearList(kNone);
    EXPECT_FALSE(choice.canEnter());
}

}  // namespace
