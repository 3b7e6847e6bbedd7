#pragma once

#include "engine/scene/Node.h"

#include <functional>

class LoadingData;

enum ShowViewTypeEnum {
    kShowViewReplaceScene = 0,  ///< a full page in place of all others
    kShowViewLayer = 1,         ///< a popup over another screen
    kShowViewPushScene = 2,     ///< a full page over another, which comes back when this one closes
    kShowViewNone = 4,          ///< no screen: the opener's `next` decides what opens
};

/// What LoadingLayer calls on a new screen, in this order. `setCloseFunc` isn't called for a page that replaces all
/// others.
class RZBaseLayerInterface {
public:
    virtual ~RZBaseLayerInterface() = default;
    virtual void setShowViewType(ShowViewTypeEnum type) = 0;
    virtual void setCloseFunc(std::function<void(int result)> closeFunc) = 0;
    /// The screen must keep its opener, since that keeps everything that was loaded.
    virtual void setLoadingData(LoadingData* opener) = 0;
    virtual void build() {}
    /// Called when the popup has been added to its parent.
    virtual void doComeOn(engine::Node* /*parent*/) {}

    virtual void doLeave(int result) = 0;
    /// Whether the page is closing. New screens then wait until the page below is visible, and open there.
    virtual bool isMakingWay() const { return false; }
    /// Whether the page still has to show the result of what the player has done there.
    virtual bool isBusy() const { return false; }
};
