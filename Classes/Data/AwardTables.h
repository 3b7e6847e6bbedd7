#pragma once

#include "Data/RZBaseData.h"

// Activities, and what there is to win or to be given. Rewards are KIND,ID,COUNT with semicolons between them:
// kind 1 is a card, 2 an item.

/// A timed activity; the ids run from 1 without gaps.
class RZActivityInfoData : public TableRow<RZActivityInfoData> {
public:
    COLUMN(int, ActivityType)
    COLUMN(std::string, ActivityName)
    COLUMN(std::string, IconName)
    COLUMN(std::string, Description)
    COLUMN(int, StarTime)  // 930 is half past nine
    COLUMN(int, EndTime)
    COLUMN(int, WarOrder)    // 0 keeps it off the main screen
    COLUMN(int, EnterLimit)  // not 0: can't be entered from the list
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

/// The ids run from 1 without gaps.
class RZLevelAwardsData : public TableRow<RZLevelAwardsData> {
public:
    COLUMN(int, Level)
    COLUMN(std::string, AwardItem)
};

/// The ids run from 1 without gaps.
class RZInviteAwardData : public TableRow<RZInviteAwardData> {
public:
    COLUMN(int, EncorageType)
    COLUMN(int, InviteNum)
    COLUMN(std::string, EncorageItem)
};

/// The id is the number of wins in a row.
class RZWinningAwardsData : public TableRow<RZWinningAwardsData> {
public:
    COLUMN(std::string, AwardItem)
};

/// What arena score buys.
class RZArenaAwardsData : public TableRow<RZArenaAwardsData> {
public:
    COLUMN(int, ItmeID)
    COLUMN(int, ItemNum)
    COLUMN(int, ScorePrice)
    COLUMN(std::string, Describe)
    COLUMN(int, ItemType)  // 1 a card, otherwise an item
};

/// Given once, when the arena score reaches RankPoint.
class RZArenaAwardsOnceData : public TableRow<RZArenaAwardsOnceData> {
public:
    COLUMN(int, RankPoint)
    COLUMN(int, EncID1)
    COLUMN(int, EncNum1)
    COLUMN(std::string, Describe)
    COLUMN(int, ItemType)  // 1 a card, otherwise an item
};

// Kept by the server's side; nothing is read from them here.
class RZActivityAwardsData : public TableRow<RZActivityAwardsData> {};
class RZArenaScoreData : public TableRow<RZArenaScoreData> {};
class RZBossAwardsData : public TableRow<RZBossAwardsData> {};
class RZContinuousAwardsData : public TableRow<RZContinuousAwardsData> {};
class RZGollumAwardsData : public TableRow<RZGollumAwardsData> {};
class RZMilitaryRankData : public TableRow<RZMilitaryRankData> {};
