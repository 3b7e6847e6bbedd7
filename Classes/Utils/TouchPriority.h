#pragma once

/// The order in which receivers are asked about a touch: the lowest number first, of equal ones the newest first. Even
/// so, a receiver that is drawn above another one gets the touch, if both check `TouchDispatcher::isCovered`.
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
