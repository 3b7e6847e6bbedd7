#pragma once

/// Who is asked first for a touch: the lowest number, and among equals the newest. Whatever is drawn above something
/// else is asked before it all the same, as long as both ask whether they are covered.
enum TouchPriority {
    kTouchStory = -10001,
    kTouchMapOverview = -10000,
    kTouchDropDown = -1128,  ///< also the tool menu
    kTouchMask = -1028,      ///< keeps the player from touching anything else
    kTouchBanner = -628,
    kTouchAnnouncement = -130,
    kTouchDialog = -129,  ///< and controls that take their touches by themselves
    kTouchPopup = -128,
    kTouchPageButton = -108,  ///< that leaves a page
    kTouchPage = 0,
};
