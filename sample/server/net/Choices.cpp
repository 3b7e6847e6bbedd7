#include "sample/server/net/Choices.h"

#include "sample/server/wire/Fields.h"
#include "sample/server/wire/Request.h"

#include <algorithm>
#include <sstream>
#include <utility>

namespace practice {

namespace {

/// Reads fields up to the closing brace of a record, or to the end of the text.
Fields readRecord(std::istringstream& words, bool isInner) {
    Fields fields;
    for (std::string word; words >> word;) {
        if (word == "}" && isInner) return fields;
        if (word == "{") {
            fields.text(readRecord(words, true).bytes());
            continue;
        }
        const auto colon = word.find(':');
        if (colon == word.npos) throw Malformed(word + " is no field");
        const std::string type = word.substr(0, colon), value = word.substr(colon + 1);
        if (type == "text") {
            fields.text(value);
            continue;
        }
        std::size_t end = 0;
        const long long number = value.empty() ? 0 : std::stoll(value, &end);
        if (value.empty() || end != value.size()) throw Malformed(value + " is no number");
        if (type == "flag") {
            fields.flag(number != 0);
        } else if (type == "byte") {
            fields.byte(number);
        } else if (type == "int16") {
            fields.int16(number);
        } else if (type == "int32") {
            fields.int32(number);
        } else if (type == "int64") {
            fields.int64(number);
        } else {
            throw Malformed("there is no type " + type);
        }
    }
    if (isInner) throw Malformed("a record has no end");
    return fields;
}

/// The kind of a message is its code. Three codes with a card's values count as one kind, so that `reversed` doesn't
/// change the sequence of these messages: the last one holds the current values.
std::int32_t kindOf(const std::string& message) {
    constexpr std::int32_t kValues = 11062, kRisen = 11154, kTaught = 11166;
    const std::int32_t code = codeOf(message);
    return code == kRisen || code == kTaught ? kValues : code;
}

}  // namespace

std::int32_t codeOf(const std::string& message) {
    constexpr std::size_t kLength = 2;
    return Request(std::string_view(message).substr(kLength)).code();
}

Choice without(std::vector<std::int32_t> codes) {
    return [codes = std::move(codes)](Session&, Messages& answer) {
        std::erase_if(answer, [&](const std::string& each) { return std::ranges::count(codes, codeOf(each)) > 0; });
    };
}

Choice reversed() {
    return [](Session&, Messages& answer) {
        std::vector<std::int32_t> kinds;
        for (const std::string& each : answer) kinds.insert(kinds.begin(), kindOf(each));
        Messages turned;
        for (const std::int32_t kind : kinds) {
            const auto next = std::ranges::find(answer, kind, kindOf);
            turned.push_back(std::move(*next));
            answer.erase(next);
        }
        answer = std::move(turned);
    };
}

Choice instead(std::int32_t code, const Fields& fields) {
    return [message = fields.frame(code)](Session&, Messages& answer) { answer = {message}; };
}

Fields readFields(const std::string& words) {
    std::istringstream all(words);
    return readRecord(all, false);
}

}  // namespace practice
