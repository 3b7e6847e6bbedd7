#pragma once

#include "Socket/RZServerResponse.h"

#include <algorithm>
#include <functional>
#include <type_traits>
#include <utility>
#include <vector>

namespace RZ {

/// Calls a function for all server messages of one class: the class that the function takes. The function may return a
/// bool: false means that it ignores this message.
///
///     MessageHandler handler = [](const PurchaseItemResponse& purchase) { ... };
class MessageHandler {
public:
    MessageHandler() = default;
    template <class Function>
    requires(!std::is_same_v<Function, MessageHandler>) MessageHandler(Function function)
        : MessageHandler(std::function(std::move(function))) {}
    template <class Result, class Response>
    MessageHandler(std::function<Result(Response&)> function)
        : handle_([function = std::move(function)](RZServerResponse& message) {
              auto* response = dynamic_cast<Response*>(&message);
              if (!response) return false;
              if constexpr (std::is_same_v<Result, bool>) {
                  return function(*response);
              } else {
                  function(*response);
                  return true;
              }
          }),
          isFor_([](const RZServerResponse& message) { return dynamic_cast<const Response*>(&message) != nullptr; }) {}

    explicit operator bool() const { return bool(handle_); }
    /// Calls the function if the message is of its class. False if the message is of another class, or if the function
    /// ignores it.
    bool handle(RZServerResponse& message) const { return handle_ && handle_(message); }
    /// Whether the message is of the class that the function takes.
    bool isFor(const RZServerResponse& message) const { return isFor_ && isFor_(message); }

private:
    std::function<bool(RZServerResponse&)> handle_;
    std::function<bool(const RZServerResponse&)> isFor_;
};

/// Whether the message is of a class that one of the handlers takes.
inline bool isForAny(const std::vector<MessageHandler>& handlers, const RZServerResponse& message) {
    return std::ranges::any_of(handlers, [&](const MessageHandler& each) { return each.isFor(message); });
}

}  // namespace RZ
