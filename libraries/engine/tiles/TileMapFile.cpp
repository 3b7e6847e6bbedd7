#include "engine/tiles/TileMapFile.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"

#include <openssl/evp.h>
#include <zlib.h>
#include <pugixml.hpp>

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace engine {

namespace {
/// On all layers of a map together.
constexpr std::int64_t kMostTiles = 8'000'000;
constexpr int kLongestSide = 4096;

using Broken = std::runtime_error;

int readLength(const pugi::xml_node& node, const char* name, int least) {
    const int length = node.attribute(name).as_int();
    if (length < least || length > kLongestSide) throw Broken(std::string("no sound ") + name);
    return length;
}

/// A name beside the file that mentions it.
std::string besideFile(const std::string& file, const std::string& name) {
    return file.substr(0, file.rfind('/') + 1) + name;
}

pugi::xml_node load(pugi::xml_document& document, const std::string& file, const char* root) {
    const auto text = Files::shared().read(file);
    if (!text) throw Broken(file + " is not there");
    if (const auto outcome = document.load_buffer(text->data(), text->size()); !outcome) {
        throw Broken(outcome.description());
    }
    return document.child(root);
}

TileMapFile::Tileset readTileset(const pugi::xml_node& node, const std::string& file) {
    return {.tileWidth = readLength(node, "tilewidth", 1),
            .tileHeight = readLength(node, "tileheight", 1),
            .margin = readLength(node, "margin", 0),
            .spacing = readLength(node, "spacing", 0),
            .picture = besideFile(file, node.child("image").attribute("source").value())};
}

/// A map describes its sets itself, or names a file that does.
TileMapFile::Tileset findTileset(const pugi::xml_node& node, const std::string& file) {
    const std::string source = node.attribute("source").value();
    if (source.empty()) return readTileset(node, file);
    pugi::xml_document document;
    const std::string other = besideFile(file, source);
    return readTileset(load(document, other, "tileset"), other);
}

TileMapFile::Tiles readCommaSeparated(std::string_view text) {
    TileMapFile::Tiles tiles;
    while (true) {
        text.remove_prefix(std::min(text.find_first_of("0123456789"), text.size()));
        if (text.empty()) return tiles;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), tiles.emplace_back());
        if (error != std::errc()) throw Broken("a tile's number is too large");
        text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    }
}

std::vector<unsigned char> decodeBase64(std::string text) {
    std::erase_if(text, [](char c) { return c == ' ' || c == '\n' || c == '\r' || c == '\t'; });
    std::vector<unsigned char> bytes(text.size() / 4 * 3);
    const int length = EVP_DecodeBlock(bytes.data(), reinterpret_cast<const unsigned char*>(text.data()),
                                       static_cast<int>(text.size()));
    if (length < 0) throw Broken("a layer is no Base64");
    return bytes;
}

TileMapFile::Tiles unpack(const std::vector<unsigned char>& packed, std::size_t count) {
    std::vector<unsigned char> bytes(4 * count);
    uLongf size = bytes.size();
    if (uncompress(bytes.data(), &size, packed.data(), packed.size()) != Z_OK || size != bytes.size()) {
        throw Broken("a layer can't be unpacked");
    }
    TileMapFile::Tiles tiles;
    tiles.reserve(count);
    for (const unsigned char* byte = bytes.data(); tiles.size() < count; byte += 4) {
        tiles.push_back(byte[0] | byte[1] << 8 | byte[2] << 16 | std::uint32_t{byte[3]} << 24);
    }
    return tiles;
}

TileMapFile::Layer readLayer(const pugi::xml_node& node, std::size_t count) {
    const auto data = node.child("data");
    const std::string encoding = data.attribute("encoding").value();
    const std::string compression = data.attribute("compression").value();
    TileMapFile::Layer layer{.name = node.attribute("name").value(),
                             .isVisible = node.attribute("visible").as_bool(true)};
    if (encoding == "csv") {
        layer.tiles = readCommaSeparated(data.text().get());
    } else if (encoding == "base64" && compression == "zlib") {
        layer.tiles = unpack(decodeBase64(data.text().get()), count);
    } else {
        throw Broken("layers are CSV, or Base64 packed with zlib");
    }
    if (layer.tiles.size() != count) throw Broken("a layer has another size than the map");
    return layer;
}

Value readObject(const pugi::xml_node& node, int mapHeight) {
    Dictionary object{{"name", node.attribute("name").value()},
                      {"type", node.attribute("type").value()},
                      {"x", node.attribute("x").as_double()},
                      {"y", mapHeight - node.attribute("y").as_double() - node.attribute("height").as_double()}};
    for (const auto& property : node.child("properties").children("property")) {
        Value& value = object[property.attribute("name").value()];
        if (value.isNull()) value = property.attribute("value").value();
    }
    return object;
}

TileMapFile read(const std::string& file) {
    pugi::xml_document document;
    const auto root = load(document, file, "map");
    if (root.attribute("orientation").value() != std::string_view("isometric")) throw Broken("it is not isometric");

    TileMapFile map{.columns = readLength(root, "width", 1),
                    .rows = readLength(root, "height", 1),
                    .tileWidth = readLength(root, "tilewidth", 1),
                    .tileHeight = readLength(root, "tileheight", 1)};
    const auto layers = root.children("layer");
    const std::int64_t tilesOnLayer = std::int64_t{map.columns} * map.rows;
    if (tilesOnLayer * std::distance(layers.begin(), layers.end()) > kMostTiles) throw Broken("it is too large");

    for (const auto& node : root.children("tileset")) {
        map.tilesets.push_back(findTileset(node, file));
        map.tilesets.back().firstTile = node.attribute("firstgid").as_uint();
    }
    std::ranges::sort(map.tilesets, {}, &TileMapFile::Tileset::firstTile);
    for (const auto& node : layers) map.layers.push_back(readLayer(node, static_cast<std::size_t>(tilesOnLayer)));
    for (const auto& node : root.children("objectgroup")) {
        auto& group = map.objectGroups.emplace_back(node.attribute("name").value());
        for (const auto& object : node.children("object")) {
            group.objects.push_back(readObject(object, map.rows * map.tileHeight));
        }
    }
    return map;
}
}  // namespace

std::optional<TileMapFile> readTileMap(const std::string& file) {
    try {
        return read(file);
    } catch (const Broken& broken) {
        log("Can't read the map %s: %s", file.c_str(), broken.what());
        return std::nullopt;
    }
}

}  // namespace engine
