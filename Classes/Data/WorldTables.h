#pragma once

#include "Data/RZBaseData.h"

// Where the player goes: zones with their areas, the maps of an area and what stands on them, missions and stories.

class RZZoneInfoData : public TableRow<RZZoneInfoData> {
public:
    COLUMN(int, FatherID)  // of an area: its zone
    COLUMN(std::string, PointTips)
    COLUMN(std::string, AreaName)
    COLUMN(std::string, AreaCoordinate)
    COLUMN(std::string, AreaIcon)
    COLUMN(int, UnlockAera)  // the one that opens after it; 0 for none
    COLUMN(std::string, AreaPicture)
};

/// A map, called stage where the player picks one.
class RZZoneMapInfoData : public TableRow<RZZoneMapInfoData> {
public:
    COLUMN(std::string, Name)
    COLUMN(int, BattleMapPointID)  // the area it belongs to
    COLUMN(int, Level)             // its place in the area
    COLUMN(std::string, BattlaMapRoad)
    COLUMN(std::string, BattleMonster)
    COLUMN(std::string, Wav1)     // music of its battles
    COLUMN(std::string, ResName)  // background of its battles
    COLUMN(int, PhysicalConsume)  // stamina
    COLUMN(int, EliteCheckpoint)
};

/// What stands on a point of a map.
class RZZoneMapMonstersInfoData : public TableRow<RZZoneMapMonstersInfoData> {
public:
    COLUMN(int, Sign)         // the card or the item that it shows
    COLUMN(int, MonsterType)  // 1 monster, 2 boss, 3 and 4 an item
    COLUMN(int, IsBOSS)
};

class RZMissionInfoData : public TableRow<RZMissionInfoData> {
public:
    COLUMN(int, QuestType)  // 1 the main line, 5 has awards that grow with the player's level
    COLUMN(std::string, ChapterNum)
    COLUMN(std::string, QuestChapter)
    COLUMN(std::string, ItemIcon)  // a reward: KIND,ID,COUNT
    COLUMN(std::string, QuestTitle)
    COLUMN(std::string, TagetDesc)
    COLUMN(std::string, FinishConditions)  // the kind of condition and its parameters, with commas
    COLUMN(int, AcceptScript)              // stories; 0 for none
    COLUMN(int, AwardScript)
    COLUMN(int, FailScrpit)
    COLUMN(int, AwardExp)
    COLUMN(int, AwardCoin)
    COLUMN(std::string, UIArrow)  // functions whose buttons get an arrow, with commas
    COLUMN(int, PlayType)         // 1: what it shows waits until the stage is cleared
};

/// A story: PlayText is a list of KIND,TEXT,SPEAKER,SIDE,... with semicolons.
class RZGutInfoData : public TableRow<RZGutInfoData> {
public:
    COLUMN(bool, IsHero)  // each hero has an own version, at the ids from here on
    COLUMN(std::string, PlayText)
};
