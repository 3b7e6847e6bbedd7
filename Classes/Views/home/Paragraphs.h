#pragma once

#include "UserData/RZHelpUserData.h"
#include "engine/controls/ScrollView.h"

/// How far the paragraphs stand from the left, and what lies behind those whose style puts them in the middle; without
/// a ribbon these stand on the left, too.
struct ParagraphLook {
    float margin = 0;
    std::string ribbon = "";
};
/// Help pages and announcements: paragraphs right below each other, to be scrolled.
engine::ScrollView* createParagraphs(engine::Size viewSize, const std::vector<RZHelpItemData>& paragraphs,
                                     const ParagraphLook& look = {});
