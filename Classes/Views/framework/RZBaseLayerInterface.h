#pragma once

#include "engine/scene/Node.h"

#include <functional>

class LoadingData;

/// How a screen is shown.
enum ShowViewTypeEnum {
    kShowViewReplaceScene = 0,  ///< a full page in place of all others
    kShowViewLayer = 1,         ///< a popup over another screen
    kShowViewPushScene = 2,     ///< a full page over another, which comes back when this one closes
    kShowViewNone = 4,          ///< nothing shows; the opener goes on by itself
};

/// What the loader tells a new screen, in this order; `setCloseFunc` only popups and pushed pages.
class RZBaseLayerInterface {
public:
    virtual ~RZBaseLayerInterface() = default;
    virtual void setShowViewType(ShowViewTypeEnum type) = 0;
    virtual void setCloseFunc(std::function<void(int result)> closeFunc) = 0;
    /// Whoever keeps the opener keeps what it has loaded.
    virtual void setLoadingData(LoadingData* opener) = 0;
    /// The screen puts together what it shows.
    virtual void build() {}
    /// A popup stands on its parent now.
    virtual void doComeOn(engine::Node* /*parent*/) {}

    /// Closes the screen.
    virtual void doLeave(int result) = 0;
    /// It closes, and what opens now is meant for the page below it.
    virtual bool isMakingWay() const { return false; }
};
