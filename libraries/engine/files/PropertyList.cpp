#include "engine/files/PropertyList.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"

#include <pugixml.hpp>

#include <sstream>

namespace engine {

namespace {

/// Of lists in lists: each level takes a piece of the stack.
constexpr int kDeepest = 200;

bool isTooDeep(pugi::xml_document& document) {
    struct Walker : pugi::xml_tree_walker {
        bool for_each(pugi::xml_node&) override { return depth() <= kDeepest; }
    } walker;
    return !document.traverse(walker);
}

Value readNode(const pugi::xml_node& node) {
    const std::string_view kind = node.name();
    if (kind == "dict") {
        Dictionary entries;
        for (auto key = node.child("key"); key; key = key.next_sibling("key")) {
            auto value = key.next_sibling();
            while (value && value.type() != pugi::node_element) value = value.next_sibling();
            entries.insert_or_assign(key.text().get(), readNode(value));
        }
        return entries;
    }
    if (kind == "array") {
        Array items;
        for (const auto& item : node.children()) {
            if (item.type() == pugi::node_element) items.push_back(readNode(item));
        }
        return items;
    }
    if (kind == "true") return true;
    if (kind == "false") return false;
    if (kind == "integer") return std::int64_t{node.text().as_llong()};
    if (kind == "real") return node.text().as_double();
    return std::string(node.text().get());
}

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

/// Parses in place: `text` is spent afterwards.
Value parse(std::string& text, const std::string& name) {
    pugi::xml_document document;
    const auto outcome =
        document.load_buffer_inplace(text.data(), text.size(), pugi::parse_default | pugi::parse_ws_pcdata_single);
    if (!outcome) {
        log("Broken property list: %s: %s", name.c_str(), outcome.description());
        return {};
    }
    if (isTooDeep(document)) {
        log("Broken property list: %s: nested too deeply", name.c_str());
        return {};
    }
    for (const auto& node : document.child("plist").children()) {
        if (node.type() == pugi::node_element) return readNode(node);
    }
    log("Broken property list: %s: no value", name.c_str());
    return {};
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
