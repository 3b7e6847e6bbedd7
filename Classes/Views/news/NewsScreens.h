#pragma once

#include "UserData/News.h"
#include "Views/framework/LoadingData.h"

#include <functional>

/// The ways to open a screen for news from the server, which may come at any time.
enum class NewsWay {
    AtOnce,
    Page,        // over the current page
    Popup,       // in the queue of popups, after what the forge still has to show
    OnMap,       // on the adventure map, when no other screen is open there
    AfterStage,  // on the adventure map, once the stage is cleared
};

/// Opens the screen for a piece of news. Called by the player's state, which gets the news from the server.
void showNews(const RZ::News& news);

/// Replaces the function that opens the screens, for tests. An empty function restores the default.
void setNewsOpener(std::function<void(LoadingData* opener, NewsWay way)> opener);
