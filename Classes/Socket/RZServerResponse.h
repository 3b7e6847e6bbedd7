#pragma once

#include "Socket/MessageFields.h"
#include "Utils/UObject.h"

#include <cstdint>

namespace RZ {

/// Base of everything the server sends. The dispatch makes a response by its class name, reads it, offers it to
/// the delegates and deletes it; a delegate that needs it longer keeps a copy.
///
/// How to write a response: add a header named after the class to Protocol/, where the build finds it, and a line for
/// its code to sample/socket/message.plist, since a message with an unknown code logs the player out. The members are
/// the message's fields, each with its meaning beside it; their types decide how they are decoded (see
/// MessageFields.h). A field that is sent only sometimes is read in an `if`.
///
///     /// The role, once after login.
///     struct LoadRoleResponse : Registered<LoadRoleResponse, RZServerResponse> {
///         std::string name;
///         List16<CardUnit> cardUnits;  // an int16 count, then the cards
///         bool isAtWar = false;
///         std::int32_t mapInfoID = 0;  // only when at war
///
///         void fields(FieldReader& in) override {
///             in(name, cardUnits, isAtWar);
///             if (isAtWar) in(mapInfoID);
///         }
///     };
///
/// A record within messages is a struct with `void fields(FieldReader& in)` in a header of its own; it derives from
/// RZUnitResponse when it has a length before it. A reply that can also be a refusal derives from ResultResponse.
class RZServerResponse : public UObject {
public:
    /// Reads the body of a frame: the code, then the fields. Fields that are missing in a message cut short stay 0 or
    /// empty.
    void readMessage(const char* data, std::uint32_t length);
    std::int32_t msgCode() const { return msgCode_; }
    /// Whether fields were missing. Most messages are useful all the same; code that needs the whole message checks
    /// this.
    bool isDamaged() const { return damaged_; }

    /// Reads all that comes after the code.
    virtual void fields(FieldReader&) {}

private:
    std::int32_t msgCode_ = 0;
    bool damaged_ = false;
};

}  // namespace RZ
