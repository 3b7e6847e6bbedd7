#pragma once

#include "Socket/RZServerResponse.h"

#include <functional>
#include <typeindex>
#include <unordered_map>

namespace RZ {

/// What the hub does with the server's messages, by their classes. Each area of the state has its own part, beside the
/// rest of its functions. No two parts have the same class: what concerns several areas goes through one of them.
using Filing = std::unordered_map<std::type_index, std::function<void(const RZServerResponse&)>>;

template <class Response>
Filing::value_type on(void (*file)(const Response&)) {
    return {typeid(Response),
            [file](const RZServerResponse& response) { file(static_cast<const Response&>(response)); }};
}

Filing fileActivities();
Filing fileAnnouncements();
Filing fileArena();
Filing fileAwards();
Filing fileBag();
Filing fileForge();
Filing fileFunctions();
Filing fileMail();
Filing fileMissions();
Filing fileNews();
Filing filePatrols();
Filing fileRecharge();
Filing fileRecruiting();
Filing fileRole();
Filing fileShop();
Filing fileTeams();
Filing fileWarehouse();
Filing fileWorldBoss();
Filing fileZones();

}  // namespace RZ
