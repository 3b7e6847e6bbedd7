#include "engine/text/Fonts.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <span>

namespace engine {

namespace {
/// Maps a font file into memory, so that only the parts in use are read. The file stays mapped, since its fonts stay
/// open. Empty, with a log line, when it can't be read.
std::span<const char> mapFont(const std::string& file) {
    const int descriptor = ::open(file.c_str(), O_RDONLY | O_CLOEXEC);
    struct stat status {};
    void* begin = MAP_FAILED;
    if (descriptor >= 0 && ::fstat(descriptor, &status) == 0 && status.st_size > 0) {
        begin = ::mmap(nullptr, static_cast<std::size_t>(status.st_size), PROT_READ, MAP_PRIVATE, descriptor, 0);
    }
    if (descriptor >= 0) ::close(descriptor);
    if (begin != MAP_FAILED) return {static_cast<const char*>(begin), static_cast<std::size_t>(status.st_size)};
    log("Can't read the font %s", file.c_str());
    return {};
}

/// The mapped file of a font, which all its sizes share. Reading the file again for each glyph would hold up whole
/// frames.
std::span<const char> fontFile(const std::string& file) {
    static auto* mapped = new std::map<std::string, std::span<const char>>;
    const auto [entry, isNew] = mapped->try_emplace(file);
    if (isNew) entry->second = mapFont(file);
    return entry->second;
}
}  // namespace

Fonts& Fonts::shared() {
    static auto* instance = new Fonts;
    return *instance;
}

const FontFace& Fonts::faceWith(char32_t character) {
    const auto [entry, isNew] = facesWith_.try_emplace(character);
    if (!isNew || installed_.empty()) return entry->second;
    const auto found = std::ranges::find_if(installed_, [&](const FontFace& face) {
        constexpr float kAnySize = 0;
        TTF_Font* font = openFace(face, kAnySize);
        return font && TTF_GlyphIsProvided32(font, character);
    });
    return entry->second = found == installed_.end() ? installed_.front() : *found;
}

TTF_Font* Fonts::open(const std::string& name, float size) {
    TTF_Font* font = openFace(faceFor(name), size);
    return font ? font : openFace(chineseFace(), size);
}

Font Fonts::openWith(char32_t character, float size) {
    const FontFace& face = faceWith(character);
    TTF_Font* font = openFace(face, face.hasOneSize ? 0 : size);
    if (!font || !TTF_GlyphIsProvided32(font, character)) return {};
    // Emoji that are pictures are made a little larger than letters.
    const float scale = face.hasOneSize ? size * 1.2f / static_cast<float>(TTF_FontHeight(font)) : 1;
    return {font, scale, face.isColored};
}

TTF_Font* Fonts::openFace(const FontFace& face, float size) {
    const int pixels = std::max(1, static_cast<int>(std::lround(size)));
    const auto [entry, isNew] = fonts_.try_emplace({face, pixels});
    if (!isNew) return entry->second;
    if (!TTF_WasInit()) TTF_Init();
    const std::span content = fontFile(face.file);
    if (content.empty()) return nullptr;
    SDL_RWops* source = SDL_RWFromConstMem(content.data(), static_cast<int>(content.size()));
    entry->second = TTF_OpenFontIndexRW(source, 1, pixels, face.index);
    if (!entry->second) log("Can't read the font %s: %s", face.file.c_str(), TTF_GetError());
    return entry->second;
}

const FontFace& Fonts::faceFor(const std::string& name) {
    const auto [entry, isNew] = faces_.try_emplace(name, chineseFace());
    if (!isNew) return entry->second;
    for (const auto& file : {name, "fonts/" + name}) {
        if (!Files::shared().exists(file)) continue;
        entry->second = {Files::shared().fullPath(file)};
        break;
    }
    return entry->second;
}

}  // namespace engine
