#pragma once

/// The results with which most popups close.
namespace Closing {
constexpr int Used = 0;  ///< the player has used the item, or has gone to the shop for it
constexpr int Cancelled = 1;
constexpr int Confirmed = 10;
}  // namespace Closing
