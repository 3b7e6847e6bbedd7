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

/// What the loader tells a new screen, in this order, the call-backs only for popups and pushed pages. The screen's
/// `setUserData` follows on `setLoadingData`.
class RZBaseLayerInterface {
public:
    virtual ~RZBaseLayerInterface() = default;
    virtual void setShowViewType(ShowViewTypeEnum type) = 0;
    virtual void setActionFunc(std::function<void(engine::Object*)> actionFunc) = 0;
    virtual void setCloseFunc(std::function<void(int result)> closeFunc) = 0;
    /// Whoever keeps the opener keeps what it has loaded.
    virtual void setLoadingData(LoadingData* opener) = 0;
    /// A popup stands on its parent now.
    virtual void doComeOn(engine::Node* parent) = 0;

    /// Closes the screen.
    virtual void doLeave(int result) = 0;
};

/// For a full page that wants to hear once more when it is all set up.
class AfterLoadingLayerInterface {
public:
    virtual ~AfterLoadingLayerInterface() = default;
    virtual void processLoadingData(LoadingData* opener) = 0;
};
