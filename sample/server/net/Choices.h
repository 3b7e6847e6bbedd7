#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

namespace practice {

class Fields;
class Session;

/// The messages of an answer, in the order in which they go out.
using Messages = std::vector<std::string>;

/// What another server might answer instead: it takes the practice server's messages, and leaves some out, puts others
/// in their place, or sends them in another order. The world has done what was asked by then.
///
///     server.choose("ExchangeItem", without({11254}));
///     server.choose("UseItem", instead(11802, Fields().int32(...)));
///     server.choose("PurchaseItem", [](Session& to, Messages& answer) { ... });
using Choice = std::function<void(Session& to, Messages& answer)>;

/// Stands for the steps of all requests but those whose answers come in a promised order.
constexpr auto kAllAnswers = "all";

std::int32_t codeOf(const std::string& message);
Choice without(std::vector<std::int32_t> codes);
/// The last message first. Those of one kind keep their order, since they may tell the steps of one thing.
Choice reversed();
Choice instead(std::int32_t code, const Fields& fields);

/// Reads fields that somebody has typed: "int16:21 flag:1 { text:lamp int32:3 }" with a record in braces. Throws
/// Malformed where one makes no sense.
Fields readFields(const std::string& words);

}  // namespace practice
