#pragma once

#include "Views/framework/LoadingData.h"

/// Opens a page that leads home, in place of the others. Somebody who is still on his way through the world has no home
/// to go to, and couldn't leave it: for him it opens over the others, and leads back to them.
void openWithWayBack(LoadingData* page);

/// Opens a page in place of the others, from one that may lie over an adventure map. The player leaves that as he does
/// by its own ways: what he has to fight there comes first, and what he hasn't read goes with him.
void openInPlaceOfAll(LoadingData* page);
