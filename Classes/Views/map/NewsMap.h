#pragma once

#include "Views/framework/LoadingData.h"

/// The adventure map, as far as it opens such screens. It sets their closeFunc.
class NewsMap {
public:
    virtual ~NewsMap() = default;
    virtual void insertWaitingData(LoadingData* opener) = 0;
    virtual void insertPassWaitingData(LoadingData* opener) = 0;
};

/// The map on which the player is; null while he is anywhere else.
NewsMap* getNewsMap();
