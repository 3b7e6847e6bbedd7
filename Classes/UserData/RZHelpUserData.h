#pragma once

#include "Data/ItemTables.h"
#include "UserData/RZBaseUserData.h"
#include "Utils/Fonts.h"
#include "engine/base/Geometry.h"

#include <string>
#include <vector>

/// A paragraph of a help page, ready to be put in a label.
struct RZHelpItemData {
    std::string content;
    int type = 1;  // its style: 0 and 1 a title, 2 a heading, 3 text, 4 a heading in the middle
    std::string fontName = kTextFont;
    int fontSize = 0;
    engine::Color itemColor = engine::kBlack;
    float postionX = 0;  // how far it is indented
    engine::Size dimensions;
};

/// A text in several styles, such as a page of the help, laid out in lines of a given width. "#" starts a paragraph,
/// and the digit behind it says in which style.
class RZHelpUserData : public RowUserData<RZHelpUserData, RZTipsInfoData> {
public:
    explicit RZHelpUserData(float width) : width_(width) {}

    std::vector<RZHelpItemData> itemDatas;

    void putData() override { parserData(getCfgdata()->getWord()); }
    void parserData(const std::string& text);

private:
    float width_;
};
