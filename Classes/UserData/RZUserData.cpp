/*
 * Holds the one object through which the game reaches the current player's state, and passes
 * server messages to the functions that store them. The object is made on first use, but messages
 * reach it only after startServer has registered it. process then looks up the message's class in
 * a table that mergeFilings builds once from all the areas. setRoleData stores the role first and
 * then refreshes the areas that depend on it. The functions at the end go through sharedInstance,
 * so a reference they return is good only until clearSharedInstance destroys the state.
 */
#include "UserData/RZUserData.h"

#include "Data/Ids.h"
#include "Login/RZGamePassportInfo.h"
#include "Socket/SocketHub.h"
#include "UserData/Filing.h"
#include "UserData/PlayerState.h"
#include "UserData/RZZoneUserData.h"
#include "Utils/Text.h"
#include "engine/base/Log.h"
#include "engine/host/HostBridge.h"

namespace RZ {

namespace {

std::unique_ptr<RZUserData> instance;

PlayerState& state() {
    return RZUserData::sharedInstance()->state();
}

// Without a passport nothing is sent, since the account and server fields come from it. Numbers
// are sent as text.
void tellHost(const RZRoleUserData& role) {
    const RZGamePassportInfo* passport = getGamePassportInfo();
    if (!passport) return;
    engine::log("服务器名称 ：%s", passport->serverName.c_str());
    engine::HostBridge::shared().send("sendMUData", engine::Dictionary{{"roleId", passport->fid},
                                                                       {"roleName", role.name},
                                                                       {"roleLevel", intToString(role.level)},
                                                                       {"zoneId", passport->serverSid},
                                                                       {"zoneName", passport->serverName},
                                                                       {"balance", intToString(role.coin)},
                                                                       {"vip", intToString(role.VIP)},
                                                                       {"partyName", "varu"}});
}

const Handlers& handlers() {
    // Built on the first call and kept for the rest of the run, so clearing the player doesn't
    // rebuild it.
    static const Handlers all = mergeFilings();
    return all;
}

}  // namespace

Handlers mergeFilings() {
    Handlers all;
    for (const auto part : {fileActivities, fileAnnouncements, fileArena, fileAwards, fileBag, fileForge, fileFunctions,
                            fileMail, fileMissions, fileNews, filePatrols, fileRecharge, fileRecruiting, fileRole,
                            fileShop, fileTeams, fileWarehouse, fileWorldBoss, fileZones}) {
        for (const auto& [message, handler] : part()) {
            // emplace leaves an existing entry alone, so if two parts file the same class, the
            // part that stands earlier in the list wins.
            const bool isFirst = all.emplace(message, handler).second;
            if (!isFirst) engine::log("A second handler for %s never runs.", message.name());
        }
    }
    return all;
}

RZUserData* RZUserData::sharedInstance() {
    if (!instance) instance = std::make_unique<RZUserData>();
    return instance.get();
}

void RZUserData::clearSharedInstance() {
    // The next call of sharedInstance makes a new, empty object, which needs its own startServer
    // before it gets messages.
    instance.reset();
    RZZoneUserData::clearSharedInstance();
}

RZUserData::RZUserData() : state_(std::make_unique<PlayerState>()) {}

RZUserData::~RZUserData() {
    unregistDelegate(this);
}

void RZUserData::startServer() {
    registPlayerState(this);
}

void RZUserData::process(RZServerResponse* response) {
    // Matches the exact class of the object, so a message derived from a filed class isn't found.
    // The response must not be null.
    const auto found = handlers().find(typeid(*response));
    if (found == handlers().end()) return;
    engine::logDetail("userdata receive messagecode = %d", response->msgCode());
    found->second(*response);
}

bool RZUserData::keeps(const RZServerResponse& response) {
    return handlers().contains(typeid(response));
}

RZRoleUserData* RZUserData::getRoleData() const {
    return state_->role.get();
}

void RZUserData::setRoleData(RZRoleUserData* role) {
    // To store another player's role, call clearSharedInstance first.
    if (state_->role) return;
    state_->role = role;
    spreadRoleData();
    tellHost(*role);
}

void RZUserData::spreadRoleData() {
    // The bag also shows the training pills, which the server doesn't always list there.
    state_->bag.getItemUserDataById(Item::TrainingPill);
    state_->teams.findCards();
    RZZoneUserData::sharedInstance()->findFightMap();
}

// --- The areas of the player's state.

RZRoleUserData& player() {
    // Before the login this is a placeholder, so callers can read fields without a null check.
    // Values written to it don't carry over to the role that setRoleData stores later.
    return state().role ? *state().role : *state().nobody;
}
Activities& activities() {
    return state().activities;
}
Announcements& announcements() {
    return state().announcements;
}
Arena& arena() {
    return state().arena;
}
Awards& awards() {
    return state().awards;
}
Bag& bag() {
    return state().bag;
}
Functions& functions() {
    return state().functions;
}
Mail& mail() {
    return state().mail;
}
Missions& missions() {
    return state().missions;
}
Patrols& patrols() {
    return state().patrols;
}
Preferences& preferences() {
    return state().preferences;
}
Recharge& recharge() {
    return state().recharge;
}
Recruiting& recruiting() {
    return state().recruiting;
}
Shop& shop() {
    return state().shop;
}
Teams& teams() {
    return state().teams;
}
Warehouse& warehouse() {
    return state().warehouse;
}
WorldBoss& worldBoss() {
    return state().worldBoss;
}

}  // namespace RZ
