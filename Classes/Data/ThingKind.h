#pragma once

/// What a reward, a ware or an attachment is.
namespace ThingKind {
constexpr int Card = 1;
constexpr int Item = 2;
}  // namespace ThingKind
