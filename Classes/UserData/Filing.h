#pragma once

#include "Socket/RZServerResponse.h"

#include <functional>
#include <typeindex>
#include <unordered_map>

namespace RZ {

/// The handlers with which RZUserData stores the server's messages, by class. Each area of the state has its own
/// function, in the .cpp of the area. Only one area can handle a class of messages; if several need it, that area must
/// pass it on.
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
