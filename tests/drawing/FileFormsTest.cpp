// The game's files come from many tools. Each case is a small file in one of their formats, and the colours that it
// must show.

#include "Utils/ZBase64.h"
#include "engine/drawing/ParticleSystem.h"
#include "engine/drawing/PictureDecoding.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/SpriteFrameCache.h"
#include "engine/drawing/TextureCache.h"
#include "engine/files/Packing.h"
#include "engine/tiles/TileMap.h"
#include "tests/support/Bytes.h"
#include "tests/support/Canvas.h"
#include "tests/support/Fuzz.h"
#include "tests/support/LogLines.h"
#include "tests/support/TemporaryFiles.h"

#include <zlib.h>

using namespace engine;

namespace {

/// The pixel format of a packed picture. Old files contain the number `oldName`. New files contain the names of the
/// channels and the bits of each channel.
struct PixelForm {
    // Goes into the low bits of the flags in an old header. A new header doesn't contain it.
    int oldName;
    // Must hold four characters, because headerOf copies exactly four. A format without opacity
    // therefore fills up with a zero character.
    const char* channels;
    // One byte for each channel, with the first channel in the lowest byte: 0x00050605 gives red 5
    // bits, green 6 and blue 5.
    std::uint32_t bits;
    int bytes;
    // Takes channels from 0 to 255 and packs them into one number, of which packedQuarters writes
    // the lowest `bytes` bytes.
    std::uint32_t (*pixel)(unsigned r, unsigned g, unsigned b, unsigned a);
};
// Drops the lower four bits of each channel. Opaque red becomes 0xF00F.
constexpr PixelForm kRgba4444{0x10, "rgba", 0x04040404, 2, [](unsigned r, unsigned g, unsigned b, unsigned a) {
                                  return r >> 4 << 12 | g >> 4 << 8 | b >> 4 << 4 | a >> 4;
                              }};
// Opacity keeps a single bit, so 128 and more count as opaque and less as transparent. Opaque red
// becomes 0xF801.
constexpr PixelForm kRgba5551{0x11, "rgba", 0x01050505, 2, [](unsigned r, unsigned g, unsigned b, unsigned a) {
                                  return r >> 3 << 11 | g >> 3 << 6 | b >> 3 << 1 | a >> 7;
                              }};
// Red is in the lowest byte, so a little endian file holds the bytes in the order red, green,
// blue, opacity.
constexpr PixelForm kRgba8888{0x12, "rgba", 0x08080808, 4, [](unsigned r, unsigned g, unsigned b, unsigned a) {
                                  return r | g << 8 | b << 16 | a << 24;
                              }};
// Green keeps six bits and the others five, so yellow becomes 0xFFE0. The opacity is ignored.
constexpr PixelForm kRgb565{0x13, "rgb\0", 0x00050605, 2, [](unsigned r, unsigned g, unsigned b, unsigned) {
                                return r >> 3 << 11 | g >> 2 << 5 | b >> 3;
                            }};

// Makes the bytes in front of the pixels. Both forms store the height before the width. The old
// header is 52 bytes long and begins with that length. The new one has 52 bytes too, but its last
// number announces three more, "key", so a reader must skip 55 bytes to find the first pixel.
std::string headerOf(const PixelForm& form, bool isNew, int width, int height) {
    using wire::i32;
    const std::string size = i32(height) + i32(width);
    if (isNew) {
        return "PVR\3" + i32(2) + std::string(form.channels, 4) + i32(form.bits) + i32(0) + i32(0) + size + i32(1) +
               i32(1) + i32(1) + i32(1) + i32(3) + "key";
    }
    return i32(52) + size + i32(0) + i32(0x8000 | form.oldName) + std::string(24, '\0') + "PVR!" + i32(1);
}

// Compresses the content with zlib and puts 16 bytes in front: four letters and twelve zeros. The
// buffer has the largest size that compress may need. compress then sets `size` to the bytes it
// really used, and the rest is cut off.
std::string packed(const std::string& content) {
    std::string file(compressBound(content.size()), '\0');
    uLongf size = file.size();
    compress(reinterpret_cast<Bytef*>(file.data()), &size, reinterpret_cast<const Bytef*>(content.data()),
             content.size());
    return "CCZ!" + std::string(12, '\0') + file.substr(0, size);
}

/// Four quarters, red and green above blue and yellow. Their colours are premultiplied by the opacity.
std::string packedQuarters(const PixelForm& form, bool isNew, unsigned opacity = 255) {
    std::string content = headerOf(form, isNew, 20, 20);
    for (int y = 0; y < 20; ++y) {
        for (int x = 0; x < 20; ++x) {
            const bool left = x < 10, up = y < 10;
            // Red fills the upper left and lower right quarters, green the right half, and blue
            // the lower left quarter. Red and green together make the lower right one yellow. Each
            // channel is either 0 or the opacity itself, which is what a full colour becomes when
            // it is premultiplied.
            const unsigned red = left == up ? opacity : 0, green = left ? 0 : opacity, blue = left && !up ? opacity : 0;
            content += wire::little(form.pixel(up && !left ? 0 : red, green, blue, opacity), form.bytes);
        }
    }
    return packed(content);
}

class FileForms : public testing::Test {
protected:
    FileForms() {
        // On the left the four quarters. On the right the same picture turned clockwise by 90 degrees, because sprite
        // sheets contain some frames in this way.
        save("sheet.png", paint(40, 20, [](int x, int y) {
                 if (x >= 20) return y < 10 ? (x < 30 ? kBlue : kRed) : (x < 30 ? kYellow : kGreen);
                 return y < 10 ? (x < 10 ? kRed : kGreen) : (x < 10 ? kBlue : kYellow);
             }));
        save("quarters.png", paintQuarters(20, 20));
    }
    // The caches are shared by the whole process, so they are emptied here as well. Otherwise the
    // next test could get a picture of this one under the same name.
    ~FileForms() override { forget(); }

    // The temporary SurfacePointer lives until the end of the statement, so the surface is still
    // there while the PNG is written.
    void save(const std::string& name, SDL_Surface* picture) {
        IMG_SavePNG(SurfacePointer(picture).get(), files.path(name).c_str());
    }
    static void forget() {
        SpriteFrameCache::shared().removeSpriteFrames();
        TextureCache::shared().removeAllTextures();
    }
    /// The colours at the middle of the four quarters.
    static std::vector<Color> shown(Node* node) {
        Canvas canvas({20, 20});
        canvas.show(node);
        return {canvas.at(5, 15), canvas.at(15, 15), canvas.at(5, 5), canvas.at(15, 5)};
    }
    // With its anchor at its lower left corner and no position set, a sprite of 20 by 20 covers
    // the window of shown exactly.
    static Sprite* inTheCorner(Sprite* sprite) {
        sprite->setAnchorPoint(0, 0);
        return sprite;
    }

    /// Writes a sheet with the frame "it.png", and returns a sprite of that frame.
    Node* sheet(const std::string& frame) {
        files.write("sheet.plist", "<plist><dict><key>frames</key><dict><key>it.png</key><dict>" + frame +
                                       "</dict></dict></dict></plist>");
        SpriteFrameCache::shared().addSpriteFramesWithFile("sheet.plist");
        return inTheCorner(Sprite::createWithSpriteFrameName("it.png"));
    }
    Node* picture(const std::string& name, const std::string& content) {
        files.write(name, content);
        return inTheCorner(Sprite::create(name));
    }
    /// A map with a single tile, which is as large as the window.
    Node* map(const std::string& layer) {
        files.write("one.tmx", R"(<map orientation="isometric" width="1" height="1" tilewidth="20" tileheight="20">
            <tileset firstgid="1" tilewidth="20" tileheight="20"><image source="quarters.png"/></tileset>)" +
                                   layer + "</map>");
        return TileMap::create("one.tmx");
    }
    /// A particle system with a single particle, which is as large as the window.
    Node* particles(const std::string& texture) {
        std::string list = "<plist><dict><key>maxParticles</key><integer>1</integer>" + texture;
        // A lifespan of one second, and white, opaque colours from start to finish, so that the
        // picture of the particle shows its own colours.
        for (const char* key :
             {"particleLifespan", "startColorRed", "startColorGreen", "startColorBlue", "startColorAlpha",
              "finishColorRed", "finishColorGreen", "finishColorBlue", "finishColorAlpha"}) {
            list += "<key>" + std::string(key) + "</key><real>1</real>";
        }
        files.write("one.plist", list +
                                     "<key>duration</key><real>-1</real><key>startParticleSize</key><real>20</real>"
                                     "<key>finishParticleSize</key><real>-1</real></dict></plist>");
        auto* system = ParticleSystem::create("one.plist");
        // The middle of the window. A particle of size 20 then reaches from 0 to 20 in both
        // directions.
        system->setPosition(10, 10);
        // The two steps make 1.2 seconds together, but each is shorter than the lifespan of one
        // second.
        for (int i = 0; i < 2; ++i) system->update(0.6f);
        return system;
    }

    const TemporaryFiles files;
};

/// A TIFF with the half transparent quarters, packed as text. Particle editors put pictures into their files in this
/// way.
constexpr auto kHeldTiff =
    "H4sIAAAAAAACA+2NPQrAIAyFX1REuhX6c4eeoqtrT9SpY69sk5LBMbNE+cjjYT5rPVAATABFEKeFoS4Hzonnw0Tthaw5MDOlP7/Mqr3sbNqL"
    "Z9d8ZuDqduUUvQ24LfBDE+5z30g+oJlo8rcB97lvJN8HByjhF84GAAA=";

// Makes the entries of a plist dictionary. The texts are inserted as they are, so they must not
// contain characters that have a meaning in XML.
std::string texts(std::initializer_list<std::pair<const char*, const char*>> entries) {
    std::string list;
    for (const auto& [key, text] : entries) list += "<key>" + std::string(key) + "</key><string>" + text + "</string>";
    return list;
}

TEST_F(FileForms, PicturesInAllFormatsLookAlike) {
    const std::vector<Color> whole{kRed, kGreen, kBlue, kYellow}, leftHalf{kRed, kBlack, kBlue, kBlack},
        lastQuarter{kBlack, kBlack, kBlack, kYellow}, half{{128, 0, 0}, {0, 128, 0}, {0, 0, 128}, {128, 128, 0}};
    // The layer has one tile, so its data is a single number of four bytes: 1, the first tile of
    // the only tileset.
    const std::string tile = wire::i32(1), plainTile = RZ::ZBase64::Encode(tile), gzipTile = gzipBase64Encode(tile);
    const std::string quarters = *Files::shared().read("quarters.png");
    // `data` continues the opening tag, so it has to bring the remaining attributes and the
    // closing bracket before the content.
    const auto layer = [](const std::string& attributes, const std::string& data) {
        return "<layer name=\"a\" " + attributes + "><data " + data + "</data></layer>";
    };
    const struct {
        const char* what;
        std::function<Node*()> load;
        std::vector<Color> expected;
    } cases[] = {
        {"a frame in single numbers",
         [&] {
             // The frame is the yellow quarter of the sheet. The offset moves its middle from
             // 10,10 to 15,5, since heights grow upwards, and so it fills the lower right quarter
             // of the window.
             return sheet(texts({{"x", "10"},
                                 {"y", "10"},
                                 {"width", "10"},
                                 {"height", "10"},
                                 {"offsetX", "5"},
                                 {"offsetY", "-5"},
                                 {"originalWidth", "20"},
                                 {"originalHeight", "20"}}));
         },
         lastQuarter},
        {"a frame that can't be rotated",
         [&] {
             // The same frame as before, but no key says whether it is rotated. It must then count
             // as upright.
             return sheet(texts({{"frame", "{{10,10},{10,10}}"}, {"offset", "{5,-5}"}, {"sourceSize", "{20,20}"}}));
         },
         lastQuarter},
        {"a rotated frame",
         [&] {
             // The size is that of the upright frame. In the sheet it takes 20 by 10 pixels from x
             // = 20, blue beside red. Turned back, red is above blue, and the offset of -5 puts
             // both into the left half.
             return sheet(texts({{"frame", "{{20,0},{10,20}}"}, {"offset", "{-5,0}"}, {"sourceSize", "{20,20}"}}) +
                          "<key>rotated</key><true/>");
         },
         leftHalf},
        {"a rotated frame with another name",
         [&] {
             // Called only to load the sheet. The sprite that counts is made from the alias below.
             sheet(texts({{"textureRect", "{{20,0},{10,20}}"},
                          {"spriteSize", "{10,20}"},
                          {"spriteOffset", "{-5,0}"},
                          {"spriteSourceSize", "{20,20}"}}) +
                   "<key>textureRotated</key><true/><key>aliases</key><array><string>same.png</string></array>");
             return inTheCorner(Sprite::createWithSpriteFrameName("same.png"));
         },
         leftHalf},
        {"RGBA4444", [&] { return picture("a.pvr.ccz", packedQuarters(kRgba4444, false)); }, whole},
        {"RGBA5551", [&] { return picture("a.pvr.ccz", packedQuarters(kRgba5551, false)); }, whole},
        {"RGBA8888", [&] { return picture("a.pvr.ccz", packedQuarters(kRgba8888, false)); }, whole},
        {"RGB565", [&] { return picture("a.pvr.ccz", packedQuarters(kRgb565, false)); }, whole},
        {"new RGBA4444", [&] { return picture("a.pvr.ccz", packedQuarters(kRgba4444, true)); }, whole},
        {"new RGBA5551", [&] { return picture("a.pvr.ccz", packedQuarters(kRgba5551, true)); }, whole},
        {"new RGB565", [&] { return picture("a.pvr.ccz", packedQuarters(kRgb565, true)); }, whole},
        {"new RGBA8888, half transparent", [&] { return picture("a.pvr.ccz", packedQuarters(kRgba8888, true, 128)); },
         half},
        {"a packed picture that can't be read, with a PNG",
         [&] { return picture("quarters.pvr.ccz", packed(headerOf(kRgb565, true, 100'000, 2))); }, whole},
        {"a PNG from an update, with the packed picture that came with the game",
         [&] {
             // The PNG is opaque and the packed picture half transparent, so the colours tell
             // which of the two was used.
             save("updated/b.png", paintQuarters(20, 20));
             Files::shared().setWritablePath(files.path("updated"));
             Node* sprite = picture("b.pvr.ccz", packedQuarters(kRgba8888, true, 128));
             // Files is shared, so the folder of this case must not stay in use for the cases that
             // follow.
             Files::shared().setWritablePath("");
             return sprite;
         },
         whole},
        {"a tile as plain bytes", [&] { return map(layer("", "encoding=\"base64\">" + plainTile)); }, whole},
        {"a tile packed with gzip",
         [&] { return map(layer("", "encoding=\"base64\" compression=\"gzip\">" + gzipTile)); }, whole},
        {"a tile as an element", [&] { return map(layer("", "><tile gid=\"1\"/>")); }, whole},
        {"a half transparent layer", [&] { return map(layer("opacity=\"0.5\"", "encoding=\"csv\">1")); }, half},
        {"particles with their picture inside",
         [&] {
             // The file gone.png is never written, so the colours can come only from the data
             // inside. The encoded text is a temporary that lives until texts has copied it.
             return particles(
                 texts({{"textureFileName", "gone.png"}, {"textureImageData", gzipBase64Encode(quarters).c_str()}}));
         },
         whole},
        {"particles with a half transparent TIFF inside",
         [&] {
             return particles(texts({{"textureImageData", kHeldTiff}}));
         },
         half},
        {"particles with their picture beside them",
         [&] {
             // Four characters of base64 are three bytes, too few for a gzip header, so the
             // picture must come from the file.
             return particles(texts({{"textureFileName", "quarters.png"}, {"textureImageData", "H4sI"}}));
         },
         whole},
    };
    for (const auto& [what, load, expected] : cases) {
        // Several cases write the same file names, such as a.pvr.ccz. Without this a case could
        // show the picture of the one before it.
        forget();
        Node* node = load();
        // Ends the whole test when nothing was loaded, because the steps below need a node.
        ASSERT_TRUE(node) << what;
        const std::vector<Color> colors = shown(node);
        for (std::size_t i = 0; i < expected.size(); ++i) {
            // One step of difference is allowed for rounding: half of 255 is 127.5, which may
            // become 127 or 128.
            EXPECT_NEAR(colors[i].r, expected[i].r, 1) << what << " " << i;
            EXPECT_NEAR(colors[i].g, expected[i].g, 1) << what << " " << i;
            EXPECT_NEAR(colors[i].b, expected[i].b, 1) << what << " " << i;
        }
    }
}

/// The picture has four pixels: black, transparent, grey and white.
TEST_F(FileForms, AGreyPictureKeepsItsGreys) {
    const std::string png = *decodeBase64(
        "iVBORw0KGgoAAAANSUhEUgAAAAQAAAABCAAAAADcV1ARAAAAAnRSTlMAUB34nMwAAAANSURBVHicY2AIWPAfAAM0AfDtkDvEAAAAAElFTkSu"
        "QmCC");
    auto* grey = picture("grey.png", png);
    // On a red ground a transparent pixel shows red and a black one stays black. On the black
    // ground of the canvas both would look the same.
    auto* back = Sprite::createWithTexture(Texture::create(paint(4, 1, [](int, int) { return kRed; })));
    inTheCorner(back)->addChild(grey);
    Canvas canvas({4, 1});
    canvas.show(back);
    EXPECT_EQ(canvas.at(0, 0), kBlack);
    EXPECT_EQ(canvas.at(1, 0), kRed);
    EXPECT_EQ(canvas.at(2, 0), (Color{160, 160, 160}));
    EXPECT_EQ(canvas.at(3, 0), kWhite);
}

// PNG stores its numbers with the highest byte first, the reverse of wire::i32. 1'000'000 becomes
// the bytes 00 0F 42 40.
std::string bigEndian(std::uint32_t value) {
    std::string result = wire::i32(value);
    std::ranges::reverse(result);
    return result;
}

// The argument begins with the four letters of the chunk's name. The length in front doesn't count
// them, but the checksum behind covers them, as PNG demands.
std::string chunk(const std::string& nameAndContent) {
    const auto sum = crc32(0, reinterpret_cast<const Bytef*>(nameAndContent.data()), nameAndContent.size());
    return bigEndian(nameAndContent.size() - 4) + nameAndContent + bigEndian(sum);
}

TEST_F(FileForms, DamagedAndTooLargePicturesAreRefused) {
    const auto wide = [&](const std::string& name, int width) {
        const SurfacePointer pixels(paintQuarters(width, 2));
        const std::string path = files.path(name);
        if (name.ends_with("png")) {
            IMG_SavePNG(pixels.get(), path.c_str());
        } else {
            IMG_SaveJPG(pixels.get(), path.c_str(), 90);
        }
        return *Files::shared().read(name);
    };
    const auto wideTiff = [](int width) {
        using wire::i16, wire::i32;
        // The TIFF's tags: its width and height, one grey byte for each pixel, where the pixels begin, and how many
        // bytes they take.
        const std::pair<int, int> tags[] = {{256, width}, {257, 1}, {258, 8}, {262, 1}, {273, 86}, {279, width}};
        // The pixels begin at byte 86: 10 bytes up to the first tag, six tags of 12 bytes each,
        // and the four zero bytes that end the list. A further tag would move them by 12, and the
        // value of tag 273 with them.
        std::string file = "II" + i16(42) + i32(8) + i16(std::size(tags));
        for (const auto& [tag, value] : tags) file += i16(tag) + i16(3) + i32(1) + i32(value);
        return file + i32(0) + std::string(width, 'x');
    };
    // 4096 is the largest width that is accepted. The cases below use 4097, so the two together
    // fix the limit to the pixel.
    for (const std::string& largest : {wide("a.png", 4096), wide("a.jpg", 4096), wideTiff(4096)}) {
        EXPECT_TRUE(decodePicture(largest, "largest"));
    }

    // A PNG has 8 bytes of signature. Its first chunk takes 25 more: length, name, 13 bytes of
    // content and checksum. That makes 33.
    constexpr std::size_t kSignature = 8, kHeader = 33;
    const std::string png = *Files::shared().read("quarters.png"), head = png.substr(0, kHeader);
    // The length is given because the text contains a zero character, at which the string would
    // otherwise end.
    const std::string text = chunk(std::string("tEXtTitle\0a lamp", 16));
    // The first four stop inside or right behind a chunk, before any pixels. The fifth announces a
    // million bytes that the file doesn't have. The last four are complete but too wide, and one
    // of them has a chunk in front of its header, so its width isn't at the usual place.
    const std::pair<std::string, std::string> cases[] = {
        {"cut in a text", head + text.substr(0, 12)},
        {"cut behind a text", head + text},
        {"cut in its resolution", head + chunk("pHYs" + std::string(9, '\1')).substr(0, 10)},
        {"cut in its transparency", head + chunk("tRNS" + std::string(6, '\0')).substr(0, 10)},
        {"a chunk longer than the file", head + bigEndian(1'000'000) + text.substr(4) + png.substr(kHeader)},
        {"a wide PNG", wide("b.png", 4097)},
        {"a wide PNG that begins with another chunk", wide("b.png", 4097).insert(kSignature, chunk("laMp"))},
        {"a wide JPEG", wide("b.jpg", 4097)},
        {"a wide TIFF", wideTiff(4097)},
    };
    for (const auto& [name, content] : cases) {
        SCOPED_TRACE(name);
        const LogLines log;
        // The file is named like the case, so the log can be searched for that name. A refused
        // picture must still give a sprite, because inTheCorner uses it at once, but one that
        // leaves the window black.
        EXPECT_EQ(shown(picture(name, content)), std::vector(4, kBlack));
        EXPECT_TRUE(log.mention(name));
        // The same bytes inside a particle file take another way to the decoder. The log must then
        // name the particle file.
        EXPECT_EQ(shown(particles(texts({{"textureImageData", gzipBase64Encode(content).c_str()}}))),
                  std::vector(4, kBlack));
        EXPECT_TRUE(log.mention("one.plist"));
    }
    EXPECT_FALSE(TextureCache::shared().addImage("a wide PNG")) << "a picture was loaded that is too wide";
}

TEST_F(FileForms, FuzzDamagedPackedPicturesDoNoHarm) {
    const LogLines log;
    const std::string whole = packedQuarters(kRgba8888, true);
    // Skips the 16 bytes that packed puts in front, and gets back the header and pixels.
    const std::string content = unpack(whole.substr(16), 1'000'000);
    EXPECT_EQ(shown(picture("cut.pvr.ccz", whole.substr(0, whole.size() / 2))), std::vector(4, kBlack));
    EXPECT_TRUE(log.mention("cut.pvr.ccz"));
    fuzz(300, [&](std::mt19937& random) {
        std::string damaged = content;
        // The new header is 55 bytes long, so the damage hits only the header. The pixels stay as
        // they were.
        for (int i = 0; i < 2; ++i) damaged[random() % 55] = static_cast<char>(random());
        // The content is packed again after the damage, so that it unpacks well and the damaged
        // header is really read. The result isn't checked, since some changes still leave a
        // readable picture.
        decodePicture(packed(damaged), "damaged");
    });
}

}  // namespace
