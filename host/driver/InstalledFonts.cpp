#include "host/driver/InstalledFonts.h"

#include <fontconfig/fontconfig.h>

namespace host {

namespace {
engine::FontFace faceOf(FcPattern* font) {
    engine::FontFace face;
    FcChar8* path = nullptr;
    if (FcPatternGetString(font, FC_FILE, 0, &path) == FcResultMatch) face.file = reinterpret_cast<const char*>(path);
    FcPatternGetInteger(font, FC_INDEX, 0, &face.index);
    FcBool isColored = FcFalse, hasOutlines = FcTrue;
    FcPatternGetBool(font, FC_COLOR, 0, &isColored);
    FcPatternGetBool(font, FC_OUTLINE, 0, &hasOutlines);
    face.isColored = isColored == FcTrue;
    face.hasOneSize = hasOutlines == FcFalse;
    return face;
}

std::vector<engine::FontFace> findFonts() {
    FcConfig* computer = FcInitLoadConfigAndFonts();
    FcPattern* wanted =
        FcNameParse(reinterpret_cast<const FcChar8*>("WenQuanYi Micro Hei,Noto Sans CJK SC:lang=zh-cn"));
    FcConfigSubstitute(computer, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    std::vector<engine::FontFace> faces;
    // Leaves out each font whose characters are all in the fonts before it.
    constexpr FcBool kTrim = FcTrue;
    FcResult outcome;
    if (FcFontSet* found = FcFontSort(computer, wanted, kTrim, nullptr, &outcome)) {
        for (int i = 0; i < found->nfont; ++i) faces.push_back(faceOf(found->fonts[i]));
        FcFontSetDestroy(found);
    }
    FcPatternDestroy(wanted);
    FcConfigDestroy(computer);
    return faces;
}
}  // namespace

const std::vector<engine::FontFace>& installedFonts() {
    static const std::vector<engine::FontFace> faces = findFonts();
    return faces;
}

}  // namespace host
