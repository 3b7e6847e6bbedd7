#pragma once

#include "Views/framework/LoadingData.h"

/// The forge for fragments: when the player has enough of a kind, they become what they were. `forge` is the plan of
/// the forge's other pages.
LoadingData* createCompoundPage(LoadingData::Plan forge);
