#pragma once

/// The results with which most popups close.
namespace Closing {
constexpr int Cancelled = 1;
constexpr int Confirmed = 10;
}  // namespace Closing
