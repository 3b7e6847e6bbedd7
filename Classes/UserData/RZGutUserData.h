#pragma once

#include "Data/WorldTables.h"
#include "UserData/RZBaseUserData.h"
#include "engine/base/Geometry.h"
#include "engine/text/Label.h"

#include <string>
#include <vector>

enum class GutViewType { Info, Warning, Dialog, Picture };

/// A line of a story.
struct RZGutData {
    GutViewType viewType = GutViewType::Info;
    std::string message;
    std::string roleIcon;   // of a dialog: the speaker's portrait, empty for a stranger; of a picture: its name
    int direction = 0;      // 1: that stands on the left, otherwise on the right
    engine::Rect textRect;  // of a picture: where the text stands, in parts of the bubble
    engine::HorizontalAlignment textAlign = engine::HorizontalAlignment::Left;
};

/// A story, ready to be told.
class RZGutUserData : public RowUserData<RZGutUserData, RZGutInfoData> {
public:
    /// Some stories are told in the hero's own way.
    static engine::Ref<RZGutUserData> create(int gutID, int mainCardIndex);

    int gutID = 0;  // as the server knows it, whoever the hero is
    std::vector<RZGutData> gutDatas;

    void putData() override;
};
