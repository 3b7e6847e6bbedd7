#pragma once

#include "Views/framework/PendingScreen.h"

// The card forge: the openers of this folder's screens.

using LoadingCardMakeData = PendingOpener<"LoadingCardMakeData">;
