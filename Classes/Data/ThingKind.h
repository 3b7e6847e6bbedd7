#pragma once

/// The kind of a reward, a ware or an attachment.
namespace ThingKind {
constexpr int Card = 1;
constexpr int Item = 2;
}  // namespace ThingKind
