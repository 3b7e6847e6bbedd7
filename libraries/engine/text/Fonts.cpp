#include "engine/text/Fonts.h"

#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/text/Utf8.h"

#include <fontconfig/fontconfig.h>

#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <span>

namespace engine {

namespace {
std::string findChineseFont() {
    std::string file;
    FcPattern* wanted =
        FcNameParse(reinterpret_cast<const FcChar8*>("WenQuanYi Micro Hei,Noto Sans CJK SC:lang=zh-cn"));
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult outcome;
    if (FcPattern* found = FcFontMatch(nullptr, wanted, &outcome)) {
        FcChar8* path = nullptr;
        if (FcPatternGetString(found, FC_FILE, 0, &path) == FcResultMatch) file = reinterpret_cast<const char*>(path);
        FcPatternDestroy(found);
    }
    FcPatternDestroy(wanted);
    FcFini();
    return file;
}

const std::string& chineseFont() {
    static const std::string file = findChineseFont();
    return file;
}

/// A whole font file, of which only what is looked at gets read. Fonts stay open, and so does this. Empty, with a log
/// line, when the file can't be read.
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

/// Every size of a font reads the same file. Reading it anew for each glyph would hold up whole frames.
std::span<const char> fontFile(const std::string& file) {
    static auto* mapped = new std::map<std::string, std::span<const char>>;
    const auto [entry, isNew] = mapped->try_emplace(file);
    if (isNew) entry->second = mapFont(file);
    return entry->second;
}

bool hasAll(TTF_Font* font, std::string_view text) {
    for (std::size_t position = 0; position < text.size();) {
        const char32_t character = nextCharacter(text, position);
        if (character >= ' ' && !TTF_GlyphIsProvided32(font, character)) return false;
    }
    return true;
}
}  // namespace

Fonts& Fonts::shared() {
    static auto* instance = new Fonts;
    return *instance;
}

TTF_Font* Fonts::open(const std::string& name, float size, std::string_view text) {
    const std::string& file = fileFor(name);
    TTF_Font* font = openFile(file, size);
    if (font && (file == chineseFont() || hasAll(font, text))) return font;
    TTF_Font* complete = openFile(chineseFont(), size);
    return complete ? complete : font;
}

TTF_Font* Fonts::openFile(const std::string& file, float size) {
    const int pixels = std::max(1, static_cast<int>(std::lround(size)));
    const auto [entry, isNew] = fonts_.try_emplace({file, pixels});
    if (!isNew) return entry->second;
    if (!TTF_WasInit()) TTF_Init();
    const std::span content = fontFile(file);
    if (content.empty()) return nullptr;
    entry->second = TTF_OpenFontRW(SDL_RWFromConstMem(content.data(), static_cast<int>(content.size())), 1, pixels);
    if (!entry->second) log("Can't read the font %s: %s", file.c_str(), TTF_GetError());
    return entry->second;
}

const std::string& Fonts::fileFor(const std::string& name) {
    const auto [entry, isNew] = files_.try_emplace(name, chineseFont());
    if (!isNew) return entry->second;
    for (const auto& file : {name, "fonts/" + name}) {
        if (!Files::shared().exists(file)) continue;
        entry->second = Files::shared().fullPath(file);
        break;
    }
    return entry->second;
}

}  // namespace engine
