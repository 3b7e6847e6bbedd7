#pragma once

#include "Views/framework/LoadingData.h"

/// The adventure map, as the code sees it that opens screens for news. The map wraps the `closeFunc` of these openers,
/// so set it before the call.
class NewsMap {
public:
    virtual ~NewsMap() = default;
    virtual void insertWaitingData(LoadingData* opener) = 0;
    virtual void insertPassWaitingData(LoadingData* opener) = 0;
};

/// The adventure map that the player is on; null anywhere else.
NewsMap* getNewsMap();
