#include "UserData/RZHelpUserData.h"

#include "Utils/Text.h"

namespace {

constexpr engine::Color kRed{255, 0, 0};
constexpr engine::Color kViolet{38, 2, 74};

bool isDigit(char letter) {
    return letter >= '0' && letter <= '9';
}

int scaled(int size, double factor) {
    return static_cast<int>(size * factor);
}

/// Sets the font, size and colour for the paragraph's type. Some types change `indent`, which also applies to the
/// paragraphs after them.
void applyStyle(RZHelpItemData& item, float& indent) {
    const float textIndent = static_cast<float>(scaledFontSize(30) * 0.5);
    switch (item.type) {
        case 0:
        case 1:
            item.fontName = kTitleFont;
            item.fontSize = scaledFontSize(40);
            item.itemColor = kRed;
            break;
        case 2:
            item.fontName = kBoldFont;
            item.fontSize = scaled(scaledFontSize(30), 1.1);
            indent = textIndent;
            break;
        case 3:
            indent = textIndent;
            break;
        case 4:
            item.fontName = kTitleFont;
            item.fontSize = scaled(scaledFontSize(40), 0.8);
            item.itemColor = kViolet;
            break;
    }
}

}  // namespace

void RZHelpUserData::parserData(const std::string& text) {
    float indent = 0;
    for (const std::string& piece : splitToVector(text, '#')) {
        RZHelpItemData item{.content = piece, .fontSize = scaledFontSize(25)};
        if (!piece.empty() && isDigit(piece[0])) {
            item.type = piece[0] - '0';
            // Only the digits 0 to 4 select a style. A higher digit belongs to the text.
            if (item.type <= 4) item.content.erase(0, 1);
            applyStyle(item, indent);
        }
        // Removes the line break before the next "#", which would add an empty line to this paragraph.
        for (const char end : {'\n', '\r'}) {
            if (item.content.ends_with(end)) item.content.pop_back();
        }
        item.postionX = indent;
        item.dimensions = measureText(item.fontName, static_cast<float>(item.fontSize), item.content, width_ - indent);
        itemDatas.push_back(std::move(item));
    }
}
