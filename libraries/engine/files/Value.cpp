/*
 * Converts values between types by way of their text, and keeps dictionaries as vectors sorted by
 * key. `asInt`, `asDouble` and `asBool` parse what `asText` returns, so a stored number and its
 * text follow the same rules. Lookups are binary searches, which need sorted keys without
 * duplicates: the constructor sets up that order, and inserting and erasing keep it.
 */
#include "engine/files/Value.h"

#include <algorithm>
#include <cstdlib>
#include <functional>
#include <iomanip>
#include <limits>
#include <sstream>

namespace engine {

std::string Value::asText() const {
    if (const auto* text = std::get_if<std::string>(&content_)) return *text;
    if (const auto* flag = std::get_if<bool>(&content_)) return *flag ? "1" : "0";
    if (const auto* number = std::get_if<std::int64_t>(&content_)) return std::to_string(*number);
    if (const auto* number = std::get_if<double>(&content_)) {
        std::ostringstream out;
        // With 15 digits, 0.1 + 0.2 gives "0.3", not "0.30000000000000004".
        out << std::setprecision(std::numeric_limits<double>::digits10) << *number;
        return out.str();
    }
    return {};
}

int Value::asInt() const {
    using Limits = std::numeric_limits<int>;
    // Limits the number before the cast, which would otherwise change it: "-3000000000" gives
    // -2147483648. "12.7" gives 12.
    return static_cast<int>(
        std::clamp<long long>(std::strtoll(asText().c_str(), nullptr, 10), Limits::min(), Limits::max()));
}

double Value::asDouble() const {
    return std::strtod(asText().c_str(), nullptr);
}

bool Value::asBool() const {
    const std::string text = asText();
    return !text.empty() && text != "0" && text != "false";
}

std::shared_ptr<const Dictionary> Value::asDictionary() const {
    const auto* entries = std::get_if<std::shared_ptr<const Dictionary>>(&content_);
    return entries ? *entries : nullptr;
}

std::shared_ptr<const Array> Value::asArray() const {
    const auto* items = std::get_if<std::shared_ptr<const Array>>(&content_);
    return items ? *items : nullptr;
}

const Value& Value::operator[](std::string_view key) const {
    // One lasting null value for failed lookups, so the returned reference stays valid and lookups
    // can be chained.
    static const Value missing;
    const auto* entries = std::get_if<std::shared_ptr<const Dictionary>>(&content_);
    if (!entries) return missing;
    const auto found = (*entries)->find(key);
    return found == (*entries)->end() ? missing : found->second;
}

Dictionary::Dictionary(std::vector<Entry> entries) : entries_(std::move(entries)) {
    // In most files, the entries are already sorted by key.
    if (std::ranges::adjacent_find(entries_, std::greater_equal(), &Entry::first) == entries_.end()) return;
    std::ranges::stable_sort(entries_, {}, &Entry::first);
    // Going backwards, `unique` keeps the last entry of each key and gathers the kept ones at the
    // back. From a=1, b=2, b=3 it keeps b=3 and a=1, and the one place left over at the front is
    // erased. This needs the stable sort, which leaves equal keys in their given order.
    const auto kept = std::unique(entries_.rbegin(), entries_.rend(),
                                  [](const Entry& one, const Entry& other) { return one.first == other.first; });
    entries_.erase(entries_.begin(), kept.base());
}

Dictionary::Iterator Dictionary::find(std::string_view key) const {
    const auto found = std::ranges::lower_bound(entries_, key, {}, &Entry::first);
    return found != end() && found->first == key ? found : end();
}

Value& Dictionary::operator[](std::string_view key) {
    auto place = std::ranges::lower_bound(entries_, key, {}, &Entry::first);
    // Inserting at the lower bound keeps the order, but moves later entries, so earlier references
    // and iterators become invalid.
    if (place == entries_.end() || place->first != key) place = entries_.emplace(place, key, Value());
    return place->second;
}

bool Dictionary::erase(std::string_view key) {
    const auto found = find(key);
    if (found == end()) return false;
    entries_.erase(found);
    return true;
}

}  // namespace engine
