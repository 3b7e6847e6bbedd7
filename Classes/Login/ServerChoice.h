#pragma once

#include "Login/LoginRecords.h"

#include <optional>
#include <set>
#include <string>
#include <vector>

namespace RZ {

/// Decides which game server the player enters. The start screen tells this class what happens, and shows what it
/// decides. This class draws and sends nothing. It belongs to RZGameLoginManager, since the choice must outlive the
/// start screen.
class ServerChoice {
public:
    using Servers = std::vector<RZServiceListData>;

    // --- What happens, in this order.
    /// A login begins. No server is offered until `hearList` or `offerLastList`, since another player may log in.
    void beginLogin();
    /// `playedServers`: the ids of the servers that the account has played on, in the order of preference.
    void hearLogin(const std::string& player, std::vector<std::string> playedServers);
    /// To be called with each new list, open servers first.
    void hearList(const Servers& list);
    /// To be called with the last list when the new one has failed or is late.
    void offerLastList(const Servers& list);
    /// The player picks this server in the list.
    void pick(const std::string& server);
    /// The player enters the chosen server. Only if `canEnter` is true.
    void enter();

    // --- What follows.
    const Servers& getServers() const { return servers_; }
    /// The listed servers that the account has played on, in the order of preference.
    Servers getRecentServers() const;
    std::optional<RZServiceListData> getChosen() const;
    bool canEnter() const;
    /// Whether the chosen server has opened since the login: it was closed or missing in an earlier list. Its
    /// maintenance may have changed the game's files, so the game must look for updates before the player enters.
    bool hasOpenedSinceLogin() const;

private:
    std::string player_;  ///< the platform's id of the player who has logged in last
    std::vector<std::string> playedServers_;
    std::string own_;        ///< the id of the server that the player has picked or entered; empty at first
    std::string playedOwn_;  ///< the same, if an earlier login has named it among the played servers
    Servers servers_;
    /// The ids of the servers that were open in each list since the login began. Empty before the first list.
    std::optional<std::set<std::string>> steadyServers_;
};

}  // namespace RZ
