#pragma once

#include "Socket/MessageFields.h"
#include "Utils/UObject.h"

#include <cstdint>

namespace RZ {

/// Base of everything the server sends. The dispatch makes a response by its class name, reads it, offers it to
/// the delegates and deletes it; a delegate that needs it longer keeps a copy.
///
/// How to write one: a header named after the class in Protocol/, where the build finds it, and a line for its code in
/// sample/socket/message.plist, since a message whose code isn't there logs the player out. Its members stand as they
/// come over the wire, each with its meaning beside it; their types are their encodings (see MessageFields.h), and what
/// comes only sometimes is an `if`.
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
    /// Reads the body of a frame: the code, then the fields. What a message cut short doesn't bring stays 0 or empty.
    void readMessage(const char* data, std::uint32_t length);
    std::int32_t msgCode() const { return msgCode_; }
    /// Whether fields were missing. Most messages say enough all the same; one that must be whole asks.
    bool isDamaged() const { return damaged_; }

    /// Reads all that comes after the code.
    virtual void fields(FieldReader&) {}

private:
    std::int32_t msgCode_ = 0;
    bool damaged_ = false;
};

}  // namespace RZ
