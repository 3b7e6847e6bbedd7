#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace engine {

class Dictionary;
class Value;
using Array = std::vector<Value>;

/// One value of a property list. Texts, numbers and booleans can each be read as a text and as a number. Dictionaries
/// and arrays never change once they are read. Copies of a value share them, so copying is cheap.
class Value {
public:
    Value() = default;
    Value(bool flag) : content_(flag) {}
    Value(std::int64_t number) : content_(number) {}
    Value(int number) : content_(std::int64_t{number}) {}
    Value(double number) : content_(number) {}
    Value(std::string text) : content_(std::move(text)) {}
    Value(const char* text) : content_(std::string(text)) {}
    Value(Dictionary entries);
    Value(Array items) : content_(std::make_shared<const Array>(std::move(items))) {}

    bool isNull() const { return std::holds_alternative<std::monostate>(content_); }

    /// "1" for true, "0" for false; an empty text for dictionaries and arrays.
    std::string asText() const;
    /// Reads the decimal digits at the beginning of a text, as the C library does. 0 if there are none; the largest int
    /// if the number is larger.
    int asInt() const;
    double asDouble() const;
    bool asBool() const;

    /// The value as a dictionary or as an array. Null if the value is of another type.
    std::shared_ptr<const Dictionary> asDictionary() const;
    std::shared_ptr<const Array> asArray() const;

    /// The entry of a dictionary; a null value for a missing key and for anything but a dictionary.
    const Value& operator[](std::string_view key) const;

private:
    std::variant<std::monostate, bool, std::int64_t, double, std::string, std::shared_ptr<const Dictionary>,
                 std::shared_ptr<const Array>>
        content_;
};

/// Values with their keys, sorted by key. All entries lie in one block of memory, because a separate block for each of
/// the tables' many thousand entries would cost time and memory. Adding a key is only fast at the end.
class Dictionary {
public:
    using Entry = std::pair<std::string, Value>;
    using Iterator = std::vector<Entry>::const_iterator;

    Dictionary() = default;
    /// The entries may have any order. If two have the same key, the last one is kept.
    explicit Dictionary(std::vector<Entry> entries);
    Dictionary(std::initializer_list<Entry> entries) : Dictionary(std::vector(entries)) {}

    Iterator begin() const { return entries_.begin(); }
    Iterator end() const { return entries_.end(); }
    std::size_t size() const { return entries_.size(); }
    bool empty() const { return entries_.empty(); }

    Iterator find(std::string_view key) const;
    bool contains(std::string_view key) const { return find(key) != end(); }
    /// Adds a null value for a missing key.
    Value& operator[](std::string_view key);
    /// False if there was no such key.
    bool erase(std::string_view key);
    void clear() { entries_.clear(); }

private:
    std::vector<Entry> entries_;
};

inline Value::Value(Dictionary entries) : content_(std::make_shared<const Dictionary>(std::move(entries))) {}

}  // namespace engine
