/*
 * Reads a font description line by line into glyphs, kernings and the texture they lie on, and
 * answers questions about them. `load` goes through a shared map, so labels with the same file
 * share one font, and `read` has to succeed before a font enters that map. Measures are stored in
 * pixels and turned into points at each query, so a changed scale factor takes effect without
 * reading again.
 */
#include "engine/text/BitmapFont.h"

#include "engine/base/Log.h"
#include "engine/drawing/TextureCache.h"
#include "engine/files/Files.h"
#include "engine/scene/Director.h"

#include <cstdlib>
#include <sstream>

namespace engine {

namespace {
/// One line of the file: a kind, then `name=value` pairs.
class Entry {
public:
    // For `char id=65 xadvance=20` the kind is `char`, and `id` and `xadvance` become keys. Values
    // stay text until they are asked for; a missing one then gives 0 as a number.
    explicit Entry(const std::string& line) {
        std::istringstream words(line);
        words >> kind_;
        std::string name, value;
        while (words >> std::ws && std::getline(words, name, '=')) {
            // A quoted value may contain spaces, as a file name can, so it runs to the closing
            // quote.
            if (words.peek() == '"') {
                words.get();
                std::getline(words, value, '"');
            } else {
                words >> value;
            }
            values_[name] = value;
        }
    }

    const std::string& kind() const { return kind_; }
    std::string text(const std::string& name) const {
        const auto found = values_.find(name);
        return found == values_.end() ? std::string() : found->second;
    }
    float number(const std::string& name) const { return std::strtof(text(name).c_str(), nullptr); }
    char32_t character(const std::string& name) const {
        return static_cast<char32_t>(std::strtoul(text(name).c_str(), nullptr, 10));
    }

private:
    std::string kind_;
    std::map<std::string, std::string> values_;
};

float pointsPerPixel() {
    return 1 / Director::shared().getContentScaleFactor();
}

/// The fonts that have been read, by their files. Never destroyed, like the other caches.
std::map<std::string, Ref<BitmapFont>>& knownFonts() {
    static auto* fonts = new std::map<std::string, Ref<BitmapFont>>;
    return *fonts;
}
}  // namespace

BitmapFont* BitmapFont::load(const std::string& file) {
    auto& fonts = knownFonts();
    if (const auto known = fonts.find(file); known != fonts.end()) return known->second.get();
    auto font = Ref<BitmapFont>::adopt(new BitmapFont);
    // A font that failed isn't stored, so the next call for it tries the file again.
    if (!font->read(file)) return nullptr;
    return fonts.emplace(file, font).first->second.get();
}

void BitmapFont::forgetAll() {
    knownFonts().clear();
}

bool BitmapFont::read(const std::string& file) {
    const auto content = Files::shared().read(file);
    if (!content) {
        log("Font not found: %s", file.c_str());
        return false;
    }
    std::istringstream lines(*content);
    for (std::string line; std::getline(lines, line);) {
        const Entry entry(line);
        if (entry.kind() == "common") {
            lineHeight_ = entry.number("lineHeight");
        } else if (entry.kind() == "page" && !texture_) {
            // The picture's path begins with the font's own folder: `fonts/a.fnt` gives `fonts/`.
            // Without a slash, `npos + 1` wraps to 0 and the folder is empty.
            texture_ = TextureCache::shared().addImage(file.substr(0, file.rfind('/') + 1) + entry.text("file"));
        } else if (entry.kind() == "char") {
            glyphs_[entry.character("id")] = {
                {entry.number("x"), entry.number("y"), entry.number("width"), entry.number("height")},
                {entry.number("xoffset"), entry.number("yoffset")},
                entry.number("xadvance")};
        } else if (entry.kind() == "kerning") {
            kernings_[{entry.character("first"), entry.character("second")}] = entry.number("amount");
        }
    }
    if (texture_ && !glyphs_.empty()) return true;
    log("Broken font: %s", file.c_str());
    return false;
}

float BitmapFont::lineHeight() const {
    return lineHeight_ * pointsPerPixel();
}

std::optional<BitmapFont::Glyph> BitmapFont::glyph(char32_t character) const {
    const auto found = glyphs_.find(character);
    if (found == glyphs_.end()) return std::nullopt;
    const auto& [rect, offset, advance] = found->second;
    // At a scale factor of 2, a letter 40 pixels wide becomes 20 points wide.
    const float points = pointsPerPixel();
    return Glyph{{rect.origin * points, rect.size * points}, offset * points, advance * points};
}

float BitmapFont::kerning(char32_t first, char32_t second) const {
    // A pair that the file doesn't list isn't moved.
    const auto found = kernings_.find({first, second});
    return found == kernings_.end() ? 0 : found->second * pointsPerPixel();
}

}  // namespace engine
