#pragma once

#include "engine/scene/Node.h"

#include <functional>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>

/// Returns a new name for a timer. Each call of `follow` starts its own timer, and the timers of a node need different
/// names.
inline std::string nameOfNextFollower() {
    static int followers = 0;
    return "follow " + std::to_string(++followers);
}

/// Keeps a node up to date with the player's state, as long as the node exists:
///
///     follow(panel.text("", {0.5f, 0.6f}, {}), [] { return RZ::player().coin; });
///     follow(button, [] { return RZ::player().act > 0; }, &RZControlButton::setVisible);
///
/// `read` is called in each frame, so it must be fast. `show` runs at once, and again whenever the value has changed;
/// without `show`, the value is written into the label.
template <class Thing, class Read, class Show>
Thing* follow(Thing* node, Read read, Show show) {
    using Value = std::decay_t<std::invoke_result_t<Read&>>;
    auto refresh = [node, read = std::move(read), show = std::move(show),
                    shown = std::optional<Value>()](float) mutable {
        Value value = read();
        if (shown == value) return;
        shown = value;
        std::invoke(show, node, std::move(value));
    };
    refresh(0);
    node->schedule(nameOfNextFollower(), std::move(refresh));
    return node;
}

template <class Label, class Read>
Label* follow(Label* label, Read read) {
    return follow(label, std::move(read), [](Label* shown, const auto& value) {
        if constexpr (std::is_arithmetic_v<std::decay_t<decltype(value)>>) {
            shown->setString(std::to_string(value));
        } else {
            shown->setString(value);
        }
    });
}
