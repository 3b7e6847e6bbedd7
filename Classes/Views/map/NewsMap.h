#pragma once

#include "Views/framework/LoadingData.h"

/// Through this interface, other code opens screens above the adventure map when the server sends news.
class NewsMap {
public:
    virtual ~NewsMap() = default;
    virtual void insertWaitingData(LoadingData* opener) = 0;
    virtual void insertPassWaitingData(LoadingData* opener) = 0;
};

/// The adventure map that the player is on; null anywhere else.
NewsMap* getNewsMap();
