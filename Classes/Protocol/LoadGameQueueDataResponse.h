#pragma once

#include "Protocol/QueueUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// All teams of the player. The last part of each answer to a LoadGameRoleDataRequest.
struct LoadGameQueueDataResponse : Registered<LoadGameQueueDataResponse, RZServerResponse> {
    std::string defaultQueueUID;
    List8<QueueUnit> queueUnits;

    void fields(FieldReader& in) override { in(defaultQueueUID, queueUnits); }
};

}  // namespace RZ
