/*
 * Reads a text, a number and then the cards, in the order in which the message carries them.
 */
#pragma once

#include "Protocol/CardUnit.h"
#include "Socket/RZServerResponse.h"

namespace RZ {

/// A friend's cards.
struct GetFriendDetailsResponse : Registered<GetFriendDetailsResponse, RZServerResponse> {
    std::string text;
    std::int32_t value = 0;
    List8<CardUnit> cards;

    void fields(FieldReader& in) override { in(text, value, cards); }
};

}  // namespace RZ
