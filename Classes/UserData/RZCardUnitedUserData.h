#pragma once

#include "Data/CardTables.h"
#include "UserData/RZBaseUserData.h"

/// A union of cards in which a card takes part. The card owns it.
class RZCardUnitedUserData : public RowUserData<RZCardUnitedUserData, RZCardUnitedData> {};
