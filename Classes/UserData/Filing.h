#pragma once

#include "Socket/RZServerResponse.h"

#include <functional>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace RZ {

/// The handlers for the server's messages, by the class of the message.
using Handlers = std::unordered_map<std::type_index, std::function<void(const RZServerResponse&)>>;
/// The handlers for one topic, such as an area of the player's state. They are defined in the file with the topic's
/// other functions, or in a file of their own, such as RoleFiling.cpp.
using Filing = std::vector<Handlers::value_type>;

/// The handlers of all areas together. Each message can have only one handler, which also updates other areas if
/// necessary. A second handler would never run, and a log line reports it.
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
