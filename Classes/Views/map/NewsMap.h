#pragma once

#include "Views/framework/LoadingData.h"

/// Through this interface, other code opens screens above the adventure map when the server sends news. The map wraps
/// the opener's `closeFunc`, so set `closeFunc` before you call these functions.
class NewsMap {
public:
    virtual ~NewsMap() = default;
    virtual void insertWaitingData(LoadingData* opener) = 0;
    virtual void insertPassWaitingData(LoadingData* opener) = 0;
};

/// The adventure map that the player is on; null anywhere else.
NewsMap* getNewsMap();
