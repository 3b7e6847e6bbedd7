#include "sample/server/net/Choices.h"

#include "sample/server/answers/Lists.h"
#include "sample/server/answers/Session.h"
#include "sample/server/wire/Fields.h"
#include "sample/server/wire/Request.h"
#include "sample/server/world/Clock.h"

#include <algorithm>
#include <random>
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
        std::istringstream digits(value);
        long long number = 0;
        if (!(digits >> number) || !digits.eof()) throw Malformed(word + " needs a number");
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

/// The kind of a message is its code. Three codes with a card's values count as one kind, so that the sequence of these
/// messages never changes: the last one holds the current values.
std::int32_t kindOf(const std::string& message) {
    const std::int32_t code = codeOf(message);
    if (code == message::CardUpgrade || code == message::AddCardExp) return message::UpdateCardProp;
    return code;
}

std::vector<std::int32_t> kindsIn(const Messages& answer) {
    std::vector<std::int32_t> kinds;
    std::ranges::transform(answer, std::back_inserter(kinds), kindOf);
    return kinds;
}

/// Sorts the messages by this sequence of their kinds. Messages of one kind keep theirs.
void arrange(Messages& answer, const std::vector<std::int32_t>& kinds) {
    Messages arranged;
    for (const std::int32_t kind : kinds) {
        const auto next = std::ranges::find(answer, kind, kindOf);
        arranged.push_back(std::move(*next));
        answer.erase(next);
    }
    answer = std::move(arranged);
}

using Random = std::mt19937;

void shuffle(Session&, Messages& answer, Random& random) {
    std::vector<std::int32_t> kinds = kindsIn(answer);
    std::ranges::shuffle(kinds, random);
    arrange(answer, kinds);
}

void insert(Messages& answer, const std::string& message, Random& random) {
    answer.insert(answer.begin() + random() % (answer.size() + 1), message);
}

/// The forms in which any server may give an answer. None of them needs to know what the answer says.
constexpr void (*kForms[])(Session& to, Messages& answer, Random& random) = {
    [](Session&, Messages&, Random&) {},
    shuffle,
    // Some of the messages come later.
    [](Session& to, Messages& answer, Random& random) {
        shuffle(to, answer, random);
        insert(answer, kPause, random);
    },
    // The values of the role, of cards and of items come twice.
    [](Session&, Messages& answer, Random&) {
        Messages doubled;
        for (const std::string& each : answer) {
            const std::int32_t code = codeOf(each);
            const bool isValue = code == message::UpdateRoleProp || code == message::UpdateCardProp ||
                                 code == message::UpdateContainerItem;
            doubled.insert(doubled.end(), isValue ? 2 : 1, each);
        }
        answer = std::move(doubled);
    },
    // News for all players come in between.
    [](Session&, Messages& answer, Random& random) {
        insert(answer, Fields().int16(0).flag(false).text("灯火通明").int16(0).frame(message::Bulletin), random);
    },
    // The game's heartbeat comes back.
    [](Session&, Messages& answer, Random& random) { insert(answer, Fields().frame(-1), random); },
    // Whole lists come unasked.
    [](Session& to, Messages&, Random&) {
        if (!to.isPlaying()) return;
        sendTeams(to);
        sendShop(to);
    },
};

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
        std::vector<std::int32_t> kinds = kindsIn(answer);
        std::ranges::reverse(kinds);
        arrange(answer, kinds);
    };
}

Choice varied(unsigned seed) {
    return [random = Random(seed), isOdd = seed % 2 == 1](Session& to, Messages& answer) mutable {
        roundsSecondsDown = isOdd;
        to.world.sendsNewDay = !isOdd;
        kForms[random() % std::size(kForms)](to, answer, random);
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
