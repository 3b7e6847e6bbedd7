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
    std::string roleIcon;   // Dialog: the speaker's portrait, or empty; Picture: name of the picture
    int direction = 0;      // 1: the portrait or picture is on the left, otherwise on the right
    engine::Rect textRect;  // Picture: area of the text, as fractions of the bubble
    engine::HorizontalAlignment textAlign = engine::HorizontalAlignment::Left;
};

/// A story that RZGutLayer can show.
class RZGutUserData : public RowUserData<RZGutUserData, RZGutInfoData> {
public:
    /// Creates a story by its id. If the story has a version for each hero, takes the one for the player's hero,
    /// `mainCardIndex`.
    static engine::Ref<RZGutUserData> create(int gutID, int mainCardIndex);

    int gutID = 0;  // the server's id, which is the same for all heroes
    std::vector<RZGutData> gutDatas;

    void putData() override;
};
