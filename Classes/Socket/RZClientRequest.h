#pragma once

#include "Socket/MessageFields.h"

#include <concepts>
#include <cstdint>
#include <type_traits>

namespace RZ {

// How to write a request: a plain struct in a header of its own in Protocol/, with its code, and its fields in the
// order in which the server reads them, each with its meaning beside it. A request without fields needs just the code.
//
//     /// Sells cards for coins.
//     struct SellCardsRequest {
//         static constexpr std::int32_t code = 11157;
//         List8<std::string> cardGuids;  // a uint8 count, then the texts
//
//         void fields(FieldWriter& out) const { out(cardGuids); }
//     };
//
// Send it with RZ::sendMsg(SellCardsRequest{.cardGuids = cards}).

template <class Message>
concept RequestMessage = std::same_as<decltype(Message::code), const std::int32_t>;

/// A request that is ready to be sent. Made from any of the structs in Protocol/, whose fields it encodes at once.
class RZClientRequest {
public:
    template <RequestMessage Message>
    RZClientRequest(const Message& message) : code_(Message::code) {
        body_.writeInt(Message::code);
        FieldWriter out(body_);
        if constexpr (!std::is_empty_v<Message>) message.fields(out);
    }

    std::int32_t code() const { return code_; }
    /// The frame that goes to the server; empty, with a line in the log, when the request doesn't fit into one.
    RZSocketBuffer toMessage() const;

private:
    std::int32_t code_;
    RZSocketBuffer body_;  // the code, then the fields
};

}  // namespace RZ
