#pragma once

#include "Views/framework/LoadingData.h"

/// Opens a page. If the player has a home, the page replaces the others and leads home. Otherwise he couldn't leave it,
/// so it opens above the current page and leads back there.
void openWithWayBack(LoadingData* page);

/// Opens a page instead of all others, also from a page above an adventure map. The map is then left as by its own
/// buttons: pending fights come first, and unread popups open on the new page.
void openInPlaceOfAll(LoadingData* page);
