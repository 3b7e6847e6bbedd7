#pragma once

#include "Data/RZBaseData.h"

// Activities and rewards. A list of rewards is a text "KIND,ID,COUNT;KIND,ID,COUNT", where kind 1 is a card and 2 an
// item.

/// A timed activity; the ids run from 1 without gaps.
class RZActivityInfoData : public TableRow<RZActivityInfoData> {
public:
    COLUMN(int, ActivityType)
    COLUMN(std::string, ActivityName)
    COLUMN(std::string, IconName)
    COLUMN(std::string, Description)
    COLUMN(int, StarTime)  // time of day: 930 is half past nine
    COLUMN(int, EndTime)
    COLUMN(int, WarOrder)    // 0: not shown on the main hub
    COLUMN(int, EnterLimit)  // 0: can always be entered; otherwise only while it is running
};

class RZLoginAwardData : public TableRow<RZLoginAwardData> {
public:
    COLUMN(int, LoginDays)
    COLUMN(std::string, EncorageItem)
};

class RZOnlineAwardData : public TableRow<RZOnlineAwardData> {
public:
    COLUMN(std::string, AwardItem)
};

/// A reward for reaching a level. The ids run from 1 without gaps.
class RZLevelAwardsData : public TableRow<RZLevelAwardsData> {
public:
    COLUMN(int, Level)
    COLUMN(std::string, AwardItem)
};

/// A reward for inviting friends. The ids run from 1 without gaps.
class RZInviteAwardData : public TableRow<RZInviteAwardData> {
public:
    COLUMN(int, EncorageType)
    COLUMN(int, InviteNum)
    COLUMN(std::string, EncorageItem)
};

/// A reward for a number of wins in a row. This number is the id.
class RZWinningAwardsData : public TableRow<RZWinningAwardsData> {
public:
    COLUMN(std::string, AwardItem)
};

/// What the player can buy with arena points.
class RZArenaAwardsData : public TableRow<RZArenaAwardsData> {
public:
    COLUMN(int, ItmeID)
    COLUMN(int, ItemNum)
    COLUMN(int, ScorePrice)
    COLUMN(std::string, Describe)
    COLUMN(int, ItemType)  // 1 a card, otherwise an item
};

/// A reward that the player gets once, when his arena points reach RankPoint.
class RZArenaAwardsOnceData : public TableRow<RZArenaAwardsOnceData> {
public:
    COLUMN(int, RankPoint)
    COLUMN(int, EncID1)
    COLUMN(int, EncNum1)
    COLUMN(std::string, Describe)
    COLUMN(int, ItemType)  // 1 a card, otherwise an item
};

// The server uses these tables; the game reads no columns from them.
class RZActivityAwardsData : public TableRow<RZActivityAwardsData> {};
class RZArenaScoreData : public TableRow<RZArenaScoreData> {};
class RZBossAwardsData : public TableRow<RZBossAwardsData> {};
class RZContinuousAwardsData : public TableRow<RZContinuousAwardsData> {};
class RZGollumAwardsData : public TableRow<RZGollumAwardsData> {};
class RZMilitaryRankData : public TableRow<RZMilitaryRankData> {};
