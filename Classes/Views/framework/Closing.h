#pragma once

/// What a popup closes with.
namespace Closing {
constexpr int Cancelled = 1;
constexpr int Confirmed = 10;
}  // namespace Closing
