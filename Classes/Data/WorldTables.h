#pragma once

#include "Data/RZBaseData.h"

// The world: zones and their areas, the maps of an area and their monsters, missions and stories.

class RZZoneInfoData : public TableRow<RZZoneInfoData> {
public:
    COLUMN(int, FatherID)  // for an area: the id of the world that contains it; for a world: 0 or -1
    COLUMN(std::string, PointTips)
    COLUMN(std::string, AreaName)
    COLUMN(std::string, AreaCoordinate)
    COLUMN(std::string, AreaIcon)
    COLUMN(int, UnlockAera)  // the area that is unlocked after this one; 0 for none
    COLUMN(std::string, AreaPicture)
};

/// A map; the player knows it as a stage.
class RZZoneMapInfoData : public TableRow<RZZoneMapInfoData> {
public:
    COLUMN(std::string, Name)
    COLUMN(int, BattleMapPointID)  // the area it belongs to
    COLUMN(int, Level)             // its position in the area's list
    COLUMN(std::string, BattlaMapRoad)
    COLUMN(std::string, BattleMonster)
    COLUMN(std::string, Wav1)     // music of its battles
    COLUMN(std::string, ResName)  // background of its battles
    COLUMN(int, PhysicalConsume)  // stamina that the stage costs
    COLUMN(int, EliteCheckpoint)
};

/// Monsters or an item on a point of a map.
class RZZoneMapMonstersInfoData : public TableRow<RZZoneMapMonstersInfoData> {
public:
    COLUMN(int, Sign)         // id of the card or item that is shown
    COLUMN(int, MonsterType)  // 1: monster; 2: boss; 3 and 4: item
    COLUMN(int, IsBOSS)
};

class RZMissionInfoData : public TableRow<RZMissionInfoData> {
public:
    // 1: main missions; 2: side missions; 5: daily missions, whose awards grow with the player's level; 6: lessons
    COLUMN(int, QuestType)
    COLUMN(std::string, ChapterNum)
    COLUMN(std::string, QuestChapter)
    COLUMN(std::string, ItemIcon)  // the displayed reward: KIND,ID,COUNT
    COLUMN(std::string, QuestTitle)
    COLUMN(std::string, TagetDesc)
    COLUMN(std::string, FinishConditions)  // the kind of the condition and its parameters, separated by commas
    // this and the next two columns: ids of the stories when the mission is accepted, finished or failed; 0 for none
    COLUMN(int, AcceptScript)
    COLUMN(int, AwardScript)
    COLUMN(int, FailScrpit)
    COLUMN(int, AwardExp)
    COLUMN(int, AwardCoin)
    COLUMN(std::string, UIArrow)  // ids of the functions whose buttons get an arrow, separated by commas
    COLUMN(int, PlayType)         // 1: on a map, its stories and rewards wait until the stage is cleared
};

/// A story. PlayText is a list of "KIND,TEXT,SPEAKER,SIDE,...", separated by semicolons.
class RZGutInfoData : public TableRow<RZGutInfoData> {
public:
    COLUMN(bool, IsHero)  // each hero has a version of his own, at this id and the following ones
    COLUMN(std::string, PlayText)
};
