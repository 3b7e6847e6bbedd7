#pragma once

#include "Data/ItemTables.h"
#include "UserData/RZBaseUserData.h"
#include "Utils/Fonts.h"
#include "engine/base/Geometry.h"

#include <string>
#include <vector>

/// A paragraph with the font, colour and size of its label.
struct RZHelpItemData {
    std::string content;
    int type = 1;  // 0 and 1: title; 2: heading; 3: text; 4: centred heading; also 1 for text without a digit
    std::string fontName = kTextFont;
    int fontSize = 0;
    engine::Color itemColor = engine::kBlack;
    float postionX = 0;  // indentation
    engine::Size dimensions;
};

/// A text in several styles, such as a page of the help, measured for a given width. "#" starts a paragraph, and a
/// digit after it selects the style.
class RZHelpUserData : public RowUserData<RZHelpUserData, RZTipsInfoData> {
public:
    explicit RZHelpUserData(float width) : width_(width) {}

    std::vector<RZHelpItemData> itemDatas;

    void putData() override { parserData(getCfgdata()->getWord()); }
    void parserData(const std::string& text);

private:
    float width_;
};
