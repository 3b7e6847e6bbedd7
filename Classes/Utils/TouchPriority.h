#pragma once

/// The sequence in which receivers are asked about a touch. The lowest number comes first; among equal numbers, the
/// latest registered receiver. A receiver that checks `TouchDispatcher::isCovered` leaves the touch to a later receiver
/// that is drawn in front of it.
enum TouchPriority {
    kTouchStory = -10001,
    kTouchMapOverview = -10000,
    kTouchDropDown = -1128,  ///< also the tool menu
    kTouchMask = -1028,      ///< keeps the player from touching anything else
    kTouchBanner = -628,
    kTouchAnnouncement = -130,
    kTouchDialog = -129,  ///< also buttons with a frame, sliders and scroll panels
    kTouchPopup = -128,
    kTouchCloseButton = -108,  ///< the button that closes a page
    kTouchPage = 0,
};
