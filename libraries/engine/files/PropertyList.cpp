#include "engine/files/PropertyList.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"

#include <pugixml.hpp>

#include <sstream>

namespace engine {

namespace {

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
    for (const auto& node : document.child("plist").children()) {
        if (node.type() == pugi::node_element) return readNode(node);
    }
    log("Broken property list: %s: no value", name.c_str());
    return {};
}

}  // namespace

Value readPropertyList(const std::string& file) {
    auto text = Files::shared().read(file);
    if (!text) {
        log("Property list not found: %s", file.c_str());
        return {};
    }
    return parse(*text, file);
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
