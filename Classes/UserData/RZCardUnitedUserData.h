#pragma once

#include "Data/CardTables.h"
#include "UserData/RZBaseUserData.h"

/// A union: a bonus that a card gets together with certain other cards. Owned by the card.
class RZCardUnitedUserData : public RowUserData<RZCardUnitedUserData, RZCardUnitedData> {};
