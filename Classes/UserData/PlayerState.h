#pragma once

#include "UserData/Activities.h"
#include "UserData/Announcements.h"
#include "UserData/Arena.h"
#include "UserData/Awards.h"
#include "UserData/Bag.h"
#include "UserData/Functions.h"
#include "UserData/Mail.h"
#include "UserData/Missions.h"
#include "UserData/Patrols.h"
#include "UserData/Preferences.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/Recharge.h"
#include "UserData/Recruiting.h"
#include "UserData/Shop.h"
#include "UserData/Teams.h"
#include "UserData/Warehouse.h"
#include "UserData/WorldBoss.h"

namespace RZ {

/// All areas of the player's state. Only RZUserData.cpp and the tests need this header.
struct PlayerState {
    engine::Ref<RZRoleUserData> role;
    engine::Ref<RZRoleUserData> nobody = RZRoleUserData::create();  // used until the role has been loaded

    Activities activities;
    Announcements announcements;
    Arena arena;
    Awards awards;
    Bag bag;
    Functions functions;
    Mail mail;
    Missions missions;
    Patrols patrols;
    Preferences preferences;
    Recharge recharge;
    Recruiting recruiting;
    Shop shop;
    Teams teams;
    Warehouse warehouse;
    WorldBoss worldBoss;
};

}  // namespace RZ
