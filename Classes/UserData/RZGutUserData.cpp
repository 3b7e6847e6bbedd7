/*
 * Picks the table row of a story and splits its text into lines ready for display. `create`
 * selects the row first, since `putData` reads whatever row is current.
 */
#include "UserData/RZGutUserData.h"

#include "Data/CardTables.h"
#include "Utils/Resources.h"
#include "Utils/Text.h"
#include "engine/base/Log.h"

#include <algorithm>
#include <cstdlib>

using engine::HorizontalAlignment;

namespace {

std::string portrait(int cardId) {
    const auto* card = RZDataCache::sharedRZDataCache()->row<RZCardPropInfoData>(cardId);
    return card ? getResourcePath("ico/" + card->getResName()) : std::string();
}

}  // namespace

engine::Ref<RZGutUserData> RZGutUserData::create(int gutID, int mainCardIndex) {
    auto story = RowUserData::create();
    story->gutID = gutID;
    // No story: the record has no lines, but it isn't null.
    if (gutID <= 0) return story;
    story->changeCfgData(gutID);
    // The row under the plain id only says that versions exist. With id 100 and hero 2 the text
    // comes from row 102, while `gutID` stays 100.
    if (story->getCfgdata()->getIsHero()) story->changeCfgData(gutID + mainCardIndex);
    story->putData();
    return story;
}

void RZGutUserData::putData() {
    gutDatas.clear();
    std::string picture;  // the last picture; lines that name no picture use it again
    for (const std::string& entry : splitToVector(getCfgdata()->getPlayText(), ';')) {
        // KIND,TEXT,SPEAKER,SIDE,PICTURE,X,Y,WIDTH,HEIGHT,ALIGNMENT; only the first two are required.
        const auto fields = splitToVector(entry, ',');
        if (fields.size() < 2) {
            engine::log("Gut is Error: [%s]", entry.c_str());
            continue;
        }
        // A missing field reads as 0, so short entries need no checks below.
        const auto number = [&](std::size_t index) {
            return index < fields.size() ? std::atoi(fields[index].c_str()) : 0;
        };
        // The table gives the area in hundredths: 80 becomes 0.8.
        const auto part = [&](std::size_t index) { return static_cast<float>(number(index)) / 100; };

        RZGutData line{.viewType = static_cast<GutViewType>(number(0)), .message = fields[1], .direction = number(3)};
        // Done for every kind of line, so a dialog with nine fields also sets the picture for
        // later lines.
        if (fields.size() >= 9) picture = fields[4];
        if (line.viewType == GutViewType::Picture) {
            line.roleIcon = picture;
            // A picture without a side goes to the left.
            line.direction = std::max(line.direction, 1);
            line.textRect = fields.size() >= 9 ? engine::Rect(part(5), part(6), part(7), part(8))
                                               : engine::Rect(0.5f, 0.5f, 0.8f, 0.7f);
            if (number(9) == 1) line.textAlign = HorizontalAlignment::Center;
            if (number(9) == 2) line.textAlign = HorizontalAlignment::Right;
        }
        if (line.viewType == GutViewType::Dialog) {
            line.roleIcon = portrait(number(2));
        }
        gutDatas.push_back(std::move(line));
    }
}
