#include "engine/files/PropertyList.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"

#include <pugixml.hpp>

#include <algorithm>
#include <sstream>
#include <tuple>

namespace engine {

namespace {

/// How deep lists may be nested, since each level takes a part of the stack.
constexpr int kDeepest = 200;

bool isElement(const pugi::xml_node& node) {
    return node.type() == pugi::node_element;
}

/// Reads a property list in one pass, since the game's tables are long.
class Reader {
public:
    bool isTooDeep() const { return isTooDeep_; }

    Value read(const pugi::xml_node& node) {
        // Texts are checked first, because most values are texts. Numbers and unknown elements also become texts.
        if (*node.name() == 's') return node.child_value();
        const std::string_view kind = node.name();
        if (kind == "dict") return nested(node, &Reader::readDictionary);
        if (kind == "array") return nested(node, &Reader::readArray);
        if (kind == "true") return true;
        if (kind == "false") return false;
        return node.child_value();
    }

private:
    struct Place {
        std::string_view key;
        std::size_t number;
        pugi::xml_node value;
        auto order() const { return std::tie(key, number); }
    };

    Value nested(const pugi::xml_node& node, Value (Reader::*read)(const pugi::xml_node& node)) {
        if (depth_ == kDeepest) isTooDeep_ = true;
        if (isTooDeep_) return {};
        ++depth_;
        Value value = (this->*read)(node);
        --depth_;
        return value;
    }

    Value readDictionary(const pugi::xml_node& node) {
        const std::size_t first = places_.size();
        for (auto key = node.child("key"); key; key = key.next_sibling("key")) {
            auto value = key.next_sibling();
            while (value && !isElement(value)) value = value.next_sibling();
            places_.push_back({key.child_value(), places_.size(), value});
        }
        // Sorts the entries before it reads their values, because sorting the values would take longer.
        const auto begin = places_.begin() + static_cast<std::ptrdiff_t>(first);
        if (!std::ranges::is_sorted(begin, places_.end(), {}, &Place::key)) {
            std::ranges::sort(begin, places_.end(), {}, &Place::order);
        }
        std::vector<Dictionary::Entry> entries;
        entries.reserve(places_.size() - first);
        for (std::size_t i = first, end = places_.size(); i < end; ++i) {
            const Place place = places_[i];  // a copy, since `read` may move the places
            entries.emplace_back(place.key, read(place.value));
        }
        places_.resize(first);
        return Dictionary(std::move(entries));
    }

    Value readArray(const pugi::xml_node& node) {
        Array items;
        for (const auto& item : node.children()) {
            if (isElement(item)) items.push_back(read(item));
        }
        return items;
    }

    /// The entries of all dictionaries that are being read, those of inner ones last.
    std::vector<Place> places_;
    int depth_ = 0;
    bool isTooDeep_ = false;
};

void writeNode(pugi::xml_node parent, const Value& value) {
    if (const auto entries = value.asDictionary()) {
        auto dict = parent.append_child("dict");
        for (const auto& [key, entry] : *entries) {
            dict.append_child("key").text().set(key.c_str());
            writeNode(dict, entry);
        }
        return;
    }
    if (const auto items = value.asArray()) {
        auto array = parent.append_child("array");
        for (const auto& item : *items) writeNode(array, item);
        return;
    }
    parent.append_child("string").text().set(value.asText().c_str());
}

/// Parses in place, which destroys the content of `text`.
Value parse(std::string& text, const std::string& name) {
    pugi::xml_document document;
    // Storing texts in their elements halves the memory, and the time to go through the document.
    constexpr unsigned kOptions = pugi::parse_default | pugi::parse_ws_pcdata_single | pugi::parse_embed_pcdata;
    const auto outcome = document.load_buffer_inplace(text.data(), text.size(), kOptions);
    if (!outcome) {
        log("Broken property list: %s: %s", name.c_str(), outcome.description());
        return {};
    }
    const auto content = document.child("plist").find_child(isElement);
    Reader reader;
    Value list = content ? reader.read(content) : Value();
    if (!content || reader.isTooDeep()) {
        log("Broken property list: %s: %s", name.c_str(), content ? "nested too deeply" : "no value");
        return {};
    }
    return list;
}

}  // namespace

Value readPropertyList(const std::string& file, bool (*isUsable)(const Value& list)) {
    const std::vector<std::string> paths = Files::shared().allPaths(file);
    if (paths.empty()) log("Property list not found: %s", file.c_str());
    Value best;
    for (const std::string& path : paths) {
        auto text = Files::shared().read(path);
        Value list = text ? parse(*text, path) : Value();
        if (list.isNull()) continue;
        if (!isUsable || isUsable(list)) return list;
        if (best.isNull()) best = std::move(list);
    }
    return best;
}

Value parsePropertyList(std::string_view text, const std::string& name) {
    std::string copy(text);
    return parse(copy, name);
}

bool writePropertyList(const std::string& path, const Value& value) {
    pugi::xml_document document;
    auto root = document.append_child("plist");
    root.append_attribute("version") = "1.0";
    writeNode(root, value);
    std::ostringstream text;
    document.save(text, "", pugi::format_raw);
    return Files::writeSafely(path, text.str());
}

}  // namespace engine
