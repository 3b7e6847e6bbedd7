#pragma once

#include "Socket/MessageFields.h"
#include "Utils/UObject.h"

#include <cstdint>

namespace RZ {

/// Base of all messages from the server. For each message that arrives, `dispatchServerResponses` creates an object of
/// the matching class, reads the fields, and passes it to the delegates. The object is deleted after that, so a
/// delegate that needs it longer has to copy it.
///
/// To add a message, write a struct in a new header in Protocol/, which has the struct's name. Add its code to
/// sample/socket/message.plist, since a message with an unknown code logs the player out. The members are the message's
/// fields, each with a comment. Their types decide how they are decoded (see MessageFields.h). A field that isn't
/// always sent is read in an `if`.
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
/// A record inside a message is a struct with `void fields(FieldReader& in)` in its own header. If the record's length
/// is sent before its fields, the struct derives from RZUnitResponse. An answer that can also be a refusal derives from
/// ResultResponse.
class RZServerResponse : public UObject {
public:
    /// Reads the body of a frame: the code, then the fields. If the message ends too early, the missing fields stay 0
    /// or empty.
    void readMessage(const char* data, std::uint32_t length);
    std::int32_t msgCode() const { return msgCode_; }
    /// Whether fields were missing. Most messages are still useful then. Code that needs every field must check this.
    bool isDamaged() const { return damaged_; }

    /// Reads the fields, which follow the code.
    virtual void fields(FieldReader&) {}

private:
    std::int32_t msgCode_ = 0;
    bool damaged_ = false;
};

}  // namespace RZ
