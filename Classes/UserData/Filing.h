#pragma once

#include "Socket/RZServerResponse.h"

#include <functional>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace RZ {

/// What the hub does with the server's messages, by their classes.
using Handlers = std::unordered_map<std::type_index, std::function<void(const RZServerResponse&)>>;
/// The part of an area of the state, which stands beside the rest of the area's functions.
using Filing = std::vector<Handlers::value_type>;

/// All parts as one. A message has one handler, which also does what concerns other areas. A second handler would never
/// run, and the log says so.
Handlers mergeFilings();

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
