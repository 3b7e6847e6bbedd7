#pragma once

#include "UserData/News.h"
#include "Views/framework/LoadingData.h"

#include <functional>

/// How a screen opens that nobody has asked for: the server's news have brought it up.
enum class NewsWay {
    AtOnce,
    Page,        // over the page that shows, which comes back afterwards
    Popup,       // when no other popup of the queue is open
    LatePopup,   // the same, but behind what the forge is about to show
    OnMap,       // on the adventure map, when no other screen is open there
    AfterStage,  // on the adventure map, once the stage is cleared
};

/// Opens what the player is to see of the news. The game's listener for them.
void showNews(const RZ::News& news);

/// What opens the screens instead, for tests; an empty function restores the usual.
void setNewsOpener(std::function<void(LoadingData* opener, NewsWay way)> opener);
