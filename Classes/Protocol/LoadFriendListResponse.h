/*
 * Reads a single byte before the friends; in the reverse order the list would start at the wrong
 * byte.
 */
#pragma once

#include "Protocol/FriendUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A list of friends.
struct LoadFriendListResponse : Registered<LoadFriendListResponse, RZServerResponse> {
    std::uint8_t value = 0;
    List8<FriendUnit> friends;

    void fields(FieldReader& in) override { in(value, friends); }
};

}  // namespace RZ
