#pragma once

#include "Data/CardTables.h"
#include "UserData/RZBaseUserData.h"

/// A union that a card can form with others. Owned by the card.
class RZCardUnitedUserData : public RowUserData<RZCardUnitedUserData, RZCardUnitedData> {};
