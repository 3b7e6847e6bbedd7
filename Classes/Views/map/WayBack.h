#pragma once

#include "Views/framework/LoadingData.h"

/// Opens a page that leads home, in place of the others. Somebody who is still on his way through the world has no home
/// to go to, and couldn't leave it: for him it opens over the others, and leads back to them.
void openWithWayBack(LoadingData* page);
