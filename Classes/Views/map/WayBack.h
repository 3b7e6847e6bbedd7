#pragma once

#include "Views/framework/LoadingData.h"

/// Opens a page so that the player can leave it again. If the player has a main hub to go to, the page replaces all
/// others, and its button leads to the hub. Otherwise it opens above the current page and leads back there.
void openWithWayBack(LoadingData* page);

/// Gives up the stage on which the player is. He can enter others then.
void giveUpStage();

/// Closes all open pages and opens `page`. If there is an adventure map, the player leaves it as with the map's home
/// button: pending fights come first, and unread popups open on the new page.
void openInPlaceOfAll(LoadingData* page);
