/*
 * Writes small isometric maps and a painted tile picture into a temporary folder, loads them, and
 * checks what a map reports, draws and refuses. The fixture paints the picture before a test body
 * runs, because the maps refer to it. Each test passes kMap, a changed copy of it or a generated
 * map to load(). Drawing is checked in two ways: by the colours on a canvas, and by the vertices
 * and batches in a draw list.
 */
#include "engine/tiles/TileMap.h"

#include "engine/drawing/TextureCache.h"
#include "engine/tiles/TileLayer.h"
#include "tests/support/Canvas.h"
#include "tests/support/Fuzz.h"
#include "tests/support/LogLines.h"
#include "tests/support/TemporaryFiles.h"

#include <algorithm>

using namespace engine;

namespace {

/// A map with two layers of 3 x 2 tiles. Tile 1 is half red and half blue, tile 2 is green, and tile 3 is yellow.
const std::string kMap = R"(<map orientation="isometric" width="3" height="2" tilewidth="20" tileheight="10">
    <tileset firstgid="1" name="ground" tilewidth="20" tileheight="10" spacing="2" margin="1">
        <image source="ground.png"/>
    </tileset>
    <layer name="Water" width="3" height="2"><data encoding="csv">
1,2,3,
3,2,1
    </data></layer>
    <layer name="NewBuilding" width="3" height="2"><data encoding="base64" compression="zlib">
        eJxjYGBgYAZiRgaGBiDFwMQAAQAG9ACH
    </data></layer>
    <objectgroup name="Objects">
        <object name="start" x="10" y="0" width="10" height="10">
            <properties><property name="dir" value="6,4"/><property name="tokenid" value="12"/></properties>
        </object>
        <object name="sprite" x="30" y="10"><properties><property name="file" value="tree.png"/></properties></object>
    </objectgroup>
</map>)";

class TileMapTest : public testing::Test {
protected:
    // The picture fits the tileset of kMap: three tiles of 20 pixels, each followed by 2 pixels of
    // spacing, and a margin of 1 around them. So it is 1 + 3 * 22 + 1 = 68 wide and 1 + 10 + 1 =
    // 12 high.
    TileMapTest() {
        SurfacePointer picture(paint(68, 12, [](int x, int y) {
            const int tile = (x - 1) / 22, across = (x - 1) % 22, down = y - 1;
            // Only the tile's diamond is opaque.
            if (std::abs(across - 9.5f) + 2 * std::abs(down - 4.5f) > 10) return Pixel(kBlack, 0);
            if (tile == 0) return Pixel(across < 10 ? kRed : kBlue);
            return Pixel(tile == 1 ? kGreen : kYellow);
        }));
        IMG_SavePNG(picture.get(), files.path("maps/ground.png").c_str());
    }
    // The cache is shared by the process, so without this, the textures of one test would still be
    // there in the next.
    ~TileMapTest() override { TextureCache::shared().removeAllTextures(); }

    TileMap* load(const std::string& content) {
        files.write("maps/test.tmx", content);
        return TileMap::create("maps/test.tmx");
    }
    // Changes only the first match, so width="3" is replaced in the map element and not in the
    // layers. A text that doesn't occur in kMap makes replace throw std::out_of_range.
    static std::string with(const std::string& old, const std::string& replacement) {
        std::string map = kMap;
        return map.replace(map.find(old), old.size(), replacement);
    }

    const TemporaryFiles files;
};

}  // namespace

TEST_F(TileMapTest, ShowsItsTilesBackToFront) {
    TileMap* map = load(kMap);
    ASSERT_TRUE(map);
    EXPECT_EQ(map->getMapSize(), (Size{3, 2}));
    EXPECT_EQ(map->getTileSize(), (Size{20, 10}));
    // Each column and each row adds half a tile in both directions: (3 + 2) * 20 / 2 = 50 and (3 +
    // 2) * 10 / 2 = 25.
    EXPECT_EQ(map->getContentSize(), (Size{50, 25}));
    EXPECT_EQ(map->getLayer("Water")->getZOrder(), 0);
    EXPECT_EQ(map->getLayer("Air"), nullptr);

    Canvas canvas({50, 25});
    /// The colours left and right of each tile's middle, row by row.
    const auto shown = [&] {
        canvas.show(map);
        std::vector<Color> colors;
        // The middle of column c in row r is at x = (2 + c - r) * 10, y = 25 - (c + r + 1) * 5.
        // The last tile, with c = 2 and r = 1, is at 30, 5.
        for (const auto& [x, y] : {std::pair(20, 20), {30, 15}, {40, 10}, {10, 15}, {20, 10}, {30, 5}}) {
            colors.push_back(canvas.at(x - 3, y));
            colors.push_back(canvas.at(x + 2, y));
        }
        return colors;
    };
    // Blue before red at the third tile is tile 1 mirrored. The Water layer has tile 3 there, so
    // these colours come from the layer above it.
    EXPECT_EQ(shown(),
              (std::vector{kRed, kBlue, kYellow, kYellow, kBlue, kRed, kYellow, kYellow, kGreen, kGreen, kRed, kBlue}));
    map->getLayer("NewBuilding")->setVisible(false);
    EXPECT_EQ(shown(), (std::vector{kRed, kBlue, kGreen, kGreen, kYellow, kYellow, kYellow, kYellow, kGreen, kGreen,
                                    kRed, kBlue}));
}

TEST_F(TileMapTest, ReadsTheObjectsOnIt) {
    const TileMap* map = load(kMap);
    ASSERT_TRUE(map);
    const Array& objects = map->getObjects("Objects");
    ASSERT_EQ(objects.size(), 2u);
    EXPECT_EQ(objects[0]["name"].asText(), "start");
    EXPECT_EQ(objects[0]["x"].asDouble(), 10);
    // In the file, y counts from the top: 2 rows * 10 - y 0 - height 10 = 10 from the bottom.
    EXPECT_EQ(objects[0]["y"].asDouble(), 10);
    EXPECT_EQ(objects[0]["dir"].asText(), "6,4");
    EXPECT_EQ(objects[0]["tokenid"].asInt(), 12);
    EXPECT_EQ(objects[0]["eventid"].asInt(), 0);
    EXPECT_EQ(objects[1]["file"].asText(), "tree.png");
    EXPECT_TRUE(map->getObjects("Things").empty());
}

TEST_F(TileMapTest, DrawsOnlyWhatIsInTheWindow) {
    std::string tiles;
    for (int i = 0; i < 200 * 200; ++i) tiles += "2,";
    TileMap* map = load(R"(<map orientation="isometric" width="200" height="200" tilewidth="20" tileheight="10">
        <tileset firstgid="1" tilewidth="20" tileheight="10" margin="1" spacing="2"><image source="ground.png"/></tileset>
        <layer name="Water"><data encoding="csv">)" +
                        tiles + "</data></layer></map>");
    ASSERT_TRUE(map);
    const Size window{100, 50};
    Director::shared().setWinSize(window);
    // The map is 4000 x 2000 points. The first position puts its middle at the window's corner,
    // the second lies between whole pixels, and the third shows a part near the edge of the map.
    for (const Point at : {Point{-2000, -1000}, {-1990.4f, -1003.5f}, {-1000, -1400}}) {
        map->setPosition(at);
        Canvas canvas(window);
        canvas.show(map);
        int ground = 0;
        for (int x = 0; x < 100; ++x) {
            for (int y = 0; y < 50; ++y) ground += canvas.at(x, y) == kGreen;
        }
        EXPECT_GT(ground, 4500) << "tiles are missing in the window";
        DrawList list;
        map->visit(list, {});
        // A tile covers 20 * 10 / 2 = 100 points, so the area of 50 tiles fills the window. The
        // limit of 150 leaves room for tiles cut by its border, but not for the 40000 of the whole
        // map.
        EXPECT_LT(list.vertices().size() / 4, 150u);
        EXPECT_EQ(list.batches().size(), 1u);
    }
    Director::shared().setWinSize({640, 960});
}

TEST_F(TileMapTest, FuzzBrokenMapsAreRefused) {
    const std::string cases[] = {
        "",
        "<map>",
        with("isometric", "orthogonal"),
        with("width=\"3\"", "width=\"0\""),
        with("width=\"3\"", "width=\"4\""),
        with("width=\"3\"", "width=\"4000000000\""),
        with("tileheight=\"10\"", "tileheight=\"-10\""),
        with("1,2,3,", "1,2,"),
        with("1,2,3,", "1,99999999999,3,"),
        with("encoding=\"csv\"", "encoding=\"morse\""),
        with("eJxj", "eJxx"),
        with("eJxj", "?!"),
        with("<tileset ", "<tileset source=\"none.tsx\" "),
    };
    for (const std::string& content : cases) {
        const LogLines log;
        EXPECT_EQ(load(content), nullptr) << content;
        EXPECT_TRUE(log.mention("maps/test.tmx")) << content;
    }

    const LogLines log;
    EXPECT_TRUE(load(with("ground.png", "none.png"))) << "a missing picture kept the map from loading";
    EXPECT_TRUE(load(with("1,2,3,", "1,2,77,"))) << "an unknown tile kept the map from loading";
    fuzz(300, [this](std::mt19937& random) {
        std::string content = kMap;
        for (int i = 0; i < 3; ++i) content[random() % content.size()] = "0123456789\"<=a"[random() % 14];
        // A damaged map may load or be refused. If it loads, drawing it must not crash either.
        if (TileMap* map = load(content)) {
            DrawList list;
            map->visit(list, {});
        }
    });
}
