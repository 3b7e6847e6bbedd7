/*
 * Reads an isometric map from XML into plain structures, and refuses it as a whole if a part is
 * unusable. read() checks the kind and the size first, then collects the tilesets, layers and
 * objects; the helpers report trouble by throwing Broken, which readTileMap() turns into a log
 * line and an empty result. Layers may be written as elements, CSV or Base64, and end up as the
 * same list of tile numbers.
 */
#include "engine/tiles/TileMapFile.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/Packing.h"

#include <pugixml.hpp>

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace engine {

namespace {
/// The largest number of tiles that all layers of a map may have together.
constexpr std::int64_t kMostTiles = 8'000'000;
// Holds for lengths in tiles and in pixels, so that a product of two still fits in an int: 4096 *
// 4096 is 16,777,216.
constexpr int kLongestSide = 4096;

using Broken = std::runtime_error;

// A missing attribute reads as 0. So a `least` of 1 makes the attribute necessary, and a `least`
// of 0 makes it optional.
int readLength(const pugi::xml_node& node, const char* name, int least) {
    const int length = node.attribute(name).as_int();
    if (length < least || length > kLongestSide) throw Broken(std::string("no sound ") + name);
    return length;
}

/// The path of a file that `file` mentions: relative to the folder of `file`.
std::string besideFile(const std::string& file, const std::string& name) {
    // Without a slash, rfind() returns npos, and npos + 1 wraps to 0: the folder is empty and
    // `name` stands alone.
    return file.substr(0, file.rfind('/') + 1) + name;
}

// The returned node points into `document`, which must outlive it. If there is no such root, the
// node is empty, and the callers' checks of its attributes fail.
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

/// A map describes each tileset itself, or names a file that does.
TileMapFile::Tileset findTileset(const pugi::xml_node& node, const std::string& file) {
    const std::string source = node.attribute("source").value();
    if (source.empty()) return readTileset(node, file);
    pugi::xml_document document;
    const std::string other = besideFile(file, source);
    // The picture's path is relative to the file that describes the tileset, so `other` is passed
    // on instead of `file`. The result holds copies, and the local document may go.
    return readTileset(load(document, other, "tileset"), other);
}

TileMapFile::Tiles readCommaSeparated(std::string_view text) {
    TileMapFile::Tiles tiles;
    while (true) {
        // Skips separators and line breaks alike. When no digit is left, find_first_of() returns
        // npos, and the minimum cuts the text down to nothing, which ends the loop.
        text.remove_prefix(std::min(text.find_first_of("0123456789"), text.size()));
        if (text.empty()) return tiles;
        const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), tiles.emplace_back());
        if (error != std::errc()) throw Broken("a tile's number is too large");
        text.remove_prefix(static_cast<std::size_t>(end - text.data()));
    }
}

TileMapFile::Tiles readElements(const pugi::xml_node& data) {
    TileMapFile::Tiles tiles;
    for (const auto& tile : data.children("tile")) tiles.push_back(tile.attribute("gid").as_uint());
    return tiles;
}

TileMapFile::Tiles readBytes(const pugi::xml_node& data, std::size_t count) {
    auto bytes = decodeBase64(data.text().get());
    if (!bytes) throw Broken("a layer is no Base64");
    const std::string compression = data.attribute("compression").value();
    if (compression == "zlib" || compression == "gzip") {
        // The limit is one byte above the size of a sound layer, so output that fills it fails the
        // check below: for 100 tiles, 401 is passed and 400 is expected.
        bytes = unpack(*bytes, 4 * count + 1);
    } else if (!compression.empty()) {
        throw Broken("layers are packed with zlib or gzip");
    }
    // The loop below reads four bytes for each of `count` tiles without another check, so the size
    // must be exact.
    if (bytes->size() != 4 * count) throw Broken("a layer can't be unpacked, or has another size than the map");
    TileMapFile::Tiles tiles;
    tiles.reserve(count);
    for (const auto* byte = reinterpret_cast<const unsigned char*>(bytes->data()); tiles.size() < count; byte += 4) {
        // The lowest byte comes first. The last one is widened before the shift, because as an int
        // it could run into the sign bit. The bytes 1, 0, 0, 128 give 0x80000001, which is tile 1
        // with the highest flag.
        tiles.push_back(byte[0] | byte[1] << 8 | byte[2] << 16 | std::uint32_t{byte[3]} << 24);
    }
    return tiles;
}

TileMapFile::Tiles readTiles(const pugi::xml_node& data, std::size_t count) {
    const std::string encoding = data.attribute("encoding").value();
    if (encoding.empty()) return readElements(data);
    if (encoding == "csv") return readCommaSeparated(data.text().get());
    if (encoding == "base64") return readBytes(data, count);
    throw Broken("layers are CSV, Base64 or elements");
}

TileMapFile::Layer readLayer(const pugi::xml_node& node, std::size_t count) {
    TileMapFile::Layer layer{.name = node.attribute("name").value(),
                             .isVisible = node.attribute("visible").as_bool(true),
                             .opacity = std::clamp(node.attribute("opacity").as_float(1), 0.0f, 1.0f),
                             .tiles = readTiles(node.child("data"), count)};
    // Elements and CSV can yield any number of tiles, and TileLayer::draw() computes its index
    // from row and column without a check.
    if (layer.tiles.size() != count) throw Broken("a layer has another size than the map");
    return layer;
}

// The file counts y downwards from the top. In a map 320 pixels high, an object at y 100 with a
// height of 20 gets 320 - 100 - 20 = 200.
Value readObject(const pugi::xml_node& node, int mapHeight) {
    Dictionary object{{"name", node.attribute("name").value()},
                      {"type", node.attribute("type").value()},
                      {"x", node.attribute("x").as_double()},
                      {"y", mapHeight - node.attribute("y").as_double() - node.attribute("height").as_double()}};
    for (const auto& property : node.child("properties").children("property")) {
        Value& value = object[property.attribute("name").value()];
        // Fills only what is still null, so a property called "x" doesn't replace the object's
        // place.
        if (value.isNull()) value = property.attribute("value").value();
    }
    return object;
}

TileMapFile read(const std::string& file) {
    pugi::xml_document document;
    const auto root = load(document, file, "map");
    // The string_view makes this a comparison of the text; two plain pointers would be compared by
    // address.
    if (root.attribute("orientation").value() != std::string_view("isometric")) throw Broken("it is not isometric");

    TileMapFile map{.columns = readLength(root, "width", 1),
                    .rows = readLength(root, "height", 1),
                    .tileWidth = readLength(root, "tilewidth", 1),
                    .tileHeight = readLength(root, "tileheight", 1)};
    const auto layers = root.children("layer");
    const std::int64_t tilesOnLayer = std::int64_t{map.columns} * map.rows;
    // Runs before a layer is decoded, and in 64 bits, since the product with the number of layers
    // can exceed an int. A map of 1000 by 1000 may have 8 layers, but not 9.
    if (tilesOnLayer * std::distance(layers.begin(), layers.end()) > kMostTiles) throw Broken("it is too large");

    for (const auto& node : root.children("tileset")) {
        map.tilesets.push_back(findTileset(node, file));
        // The first number stands in the map's own node, even when another file describes the
        // tileset.
        map.tilesets.back().firstTile = node.attribute("firstgid").as_uint();
    }
    // TileLayer::init() does a binary search over the sets and depends on this sequence.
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

// Catches std::runtime_error and what derives from it; other exceptions, such as a lack of memory,
// pass through to the caller.
std::optional<TileMapFile> readTileMap(const std::string& file) {
    try {
        return read(file);
    } catch (const Broken& broken) {
        log("Can't read the map %s: %s", file.c_str(), broken.what());
        return std::nullopt;
    }
}

}  // namespace engine
