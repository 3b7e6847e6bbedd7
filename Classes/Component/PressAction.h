#pragma once

#include "engine/controls/Control.h"

#include <type_traits>
#include <utility>

/// What happens when the player presses a button: a method of the screen, or a function. It may take the button as its
/// argument, or the button and the event:
///
///     {this, &RZConfirmSprite::doleave}
///     {this, [this] { buy(item); }}
///
/// The action no longer runs once the screen is gone.
class PressAction {
public:
    /// An action that does nothing.
    PressAction() = default;
    template <class Screen, class Action>
    PressAction(Screen* screen, Action action) {
        if constexpr (std::is_member_function_pointer_v<Action>) {
            handler_ = handlerFor([ screen, action ]<class... Details>(Details... details) requires(
                std::is_invocable_v<Action, Screen*, Details...>) { (screen->*action)(details...); });
        } else {
            handler_ = handlerFor(std::move(action));
        }
        handler_ = whileAlive(screen, std::move(handler_));
    }

    void addTo(engine::Control* control) const {
        if (handler_) control->addTarget(handler_, engine::ControlEvent::TouchUpInside);
    }

private:
    template <class Action>
    static engine::Control::Handler handlerFor(Action action) {
        return [action = std::move(action)](engine::Control* sender, engine::ControlEvent event) mutable {
            if constexpr (std::is_invocable_v<Action&, engine::Control*, engine::ControlEvent>) {
                action(sender, event);
            } else if constexpr (std::is_invocable_v<Action&, engine::Control*>) {
                action(sender);
            } else {
                action();
            }
        };
    }

    engine::Control::Handler handler_;
};
