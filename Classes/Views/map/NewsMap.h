#pragma once

#include "Views/framework/LoadingData.h"

/// The adventure map, for the news that open screens there. The map sets the openers' `closeFunc`.
class NewsMap {
public:
    virtual ~NewsMap() = default;
    virtual void insertWaitingData(LoadingData* opener) = 0;
    virtual void insertPassWaitingData(LoadingData* opener) = 0;
};

/// The adventure map that the player is on; null anywhere else.
NewsMap* getNewsMap();
