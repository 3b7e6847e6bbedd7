#pragma once

/// The z-orders that must fit together, since several folders use them. What is drawn in front also gets the touches.
enum DrawingOrder {
    kOverlayOrder = 100,  ///< the loading overlay on a part of the scene
    kPopupOrder = 300,    ///< a popup on a part of the scene
    // For nodes that are added to the scene itself:
    kTopPopupOrder = 1000,
    kTopOverlayOrder = 2100,
    kMessageOrder = 10000,  ///< short messages, in front of everything else
};
