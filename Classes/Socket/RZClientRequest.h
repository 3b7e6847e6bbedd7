#pragma once

#include "Socket/MessageFields.h"

#include <concepts>
#include <cstdint>
#include <type_traits>

namespace RZ {

// To add a request, write a struct in a new header in Protocol/. It contains the message's code, and the fields in the
// sequence in which the server reads them, each with a comment. A request without fields has only the code.
//
//     /// Sells cards for gold.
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

/// An encoded request, ready to be sent. It is made from any request struct in Protocol/.
class RZClientRequest {
public:
    template <RequestMessage Message>
    RZClientRequest(const Message& message) : code_(Message::code) {
        body_.writeInt(Message::code);
        FieldWriter out(body_);
        if constexpr (!std::is_empty_v<Message>) message.fields(out);
    }

    std::int32_t code() const { return code_; }
    /// The frame to send. If the request is too long for a frame, this is logged, and the result is empty.
    RZSocketBuffer toMessage() const;

private:
    std::int32_t code_;
    RZSocketBuffer body_;  // the code, then the fields
};

}  // namespace RZ
