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
/// Stands between two messages of an answer: the second one goes out a moment later.
constexpr auto kPause = "";

/// Changes an answer into one that another server might give: leaves messages out, replaces them, or changes their
/// sequence. When it is called, the server has already carried out the request.
///
///     server.choose("ExchangeItem", without({message::UpdateContainerItem}));
///     server.choose("UseItem", instead(message::LoadAllianceRank, Fields().int32(...)));
///     server.choose("PurchaseItem", [](Session& to, Messages& answer) { ... });
using Choice = std::function<void(Session& to, Messages& answer)>;

/// Given instead of a request's name. The choice then changes the answers to all requests, except to those that have a
/// choice of their own, and to those where the game relies on the sequence of the messages.
constexpr auto kAllAnswers = "all";

std::int32_t codeOf(const std::string& message);
Choice without(std::vector<std::int32_t> codes);
/// Reverses the sequence of the messages. But messages of one kind keep theirs, since the last one may hold the current
/// values.
Choice reversed();
Choice instead(std::int32_t code, const Fields& fields);
/// Gives each answer one of the forms that any server may choose: for example in another sequence, with a part that
/// comes later, or with news in between. With an odd seed, the server also rounds down the seconds that it tells, and
/// sends no new lists at midnight. The seed decides everything, so that a game can be repeated.
Choice varied(unsigned seed);

/// Reads fields that were typed as text, such as "int16:21 flag:1 { text:lamp int32:3 }", with a record in braces.
/// Throws an exception for a field that it can't read.
Fields readFields(const std::string& words);

}  // namespace practice
