#pragma once

#include "UserData/RZHelpUserData.h"
#include "engine/controls/ScrollView.h"

/// How the paragraphs look: the left margin, and the picture behind centred headings. Without a picture, headings begin
/// at the left margin, as the other paragraphs do.
struct ParagraphLook {
    float margin = 0;
    std::string ribbon = "";
};
/// The text of the help and of announcements: a scrolling column of paragraphs.
engine::ScrollView* createParagraphs(engine::Size viewSize, const std::vector<RZHelpItemData>& paragraphs,
                                     const ParagraphLook& look = {});
