#include "Login/ServerChoice.h"

#include "Utils/Containers.h"

#include <algorithm>
#include <iterator>
#include <ranges>
#include <utility>

namespace RZ {

namespace {
bool isOpen(const RZServiceListData& server) {
    return server.isEnable != 0;
}
}  // namespace

// --- What happens.

void ServerChoice::beginLogin() {
    servers_.clear();
    steadyServers_.reset();
}

void ServerChoice::hearLogin(const std::string& player, std::vector<std::string> playedServers) {
    // Another player has servers of his own.
    if (std::exchange(player_, player) != player) own_.clear();
    // The new login may no longer name this server.
    if (isContainsInVector(playedServers_, own_)) playedOwn_ = own_;
    playedServers_ = std::move(playedServers);
}

void ServerChoice::hearList(const Servers& list) {
    // A service that leaves out closed servers sends an empty list while all are closed. But once this login has had a
    // list, an empty one says nothing.
    if (list.empty() && steadyServers_) return;
    servers_ = list;
    std::set<std::string> open;
    for (const auto& server : list) {
        if (isOpen(server) && (!steadyServers_ || steadyServers_->contains(server.sid))) open.insert(server.sid);
    }
    steadyServers_ = std::move(open);

    // If his hero has moved to another server, the player follows. But the login may also leave out a closed server
    // though his hero is still there.
    const bool isElsewhere = !playedServers_.empty() && !isContainsInVector(playedServers_, own_);
    if (isElsewhere && own_ == playedOwn_ && steadyServers_->contains(own_)) own_.clear();
}

void ServerChoice::offerLastList(const Servers& list) {
    if (!list.empty()) servers_ = list;
}

void ServerChoice::pick(const std::string& server) {
    own_ = server;
    playedOwn_.clear();
}

void ServerChoice::enter() {
    own_ = getChosen()->sid;
}

// --- What follows.

ServerChoice::Servers ServerChoice::getRecentServers() const {
    Servers recent;
    for (const std::string& id : playedServers_) {
        std::ranges::copy_if(servers_, std::back_inserter(recent),
                             [&](const auto& server) { return server.sid == id; });
    }
    return recent;
}

std::optional<RZServiceListData> ServerChoice::getChosen() const {
    const auto serverAt = [](auto place, auto end) { return place == end ? std::nullopt : std::optional(*place); };
    // His own server stays chosen even if it has closed: on another one, he would have to create a new role. The list
    // may also leave out closed servers.
    if (!own_.empty()) {
        return serverAt(std::ranges::find(servers_, own_, &RZServiceListData::sid), servers_.end());
    }
    if (!playedServers_.empty()) {
        const Servers recent = getRecentServers();
        const auto open = std::ranges::find_if(recent, isOpen);
        return serverAt(open == recent.end() ? recent.begin() : open, recent.end());
    }
    auto open = servers_ | std::views::filter(isOpen);
    return serverAt(std::ranges::min_element(open, {}, &RZServiceListData::isEnable), open.end());
}

bool ServerChoice::canEnter() const {
    const auto chosen = getChosen();
    return chosen && isOpen(*chosen);
}

bool ServerChoice::hasOpenedSinceLogin() const {
    return canEnter() && steadyServers_ && !steadyServers_->contains(getChosen()->sid);
}

}  // namespace RZ
