#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "engine/scene/Node.h"

#include <string>

/// Tells the player why something didn't work.
class RZTipHelper {
public:
    /// Why the server has refused a request, for screens that show it in their own way. It stands in the log, too.
    static std::string getErrorMessageWithErrorUnit(const RZ::ErrorOperationUnit& unit);
    /// The same in a box that the player closes.
    static void confirm(const RZ::ErrorOperationUnit& unit);
    /// The same as a text that rises over `parent` and fades.
    static void rise(const RZ::ErrorOperationUnit& unit, engine::Node* parent);
    /// The same on a small panel over `parent`, which goes away by itself. When coins are missing, the shop
    /// that sells them opens instead.
    static void ShowErrorMessageUnit(const RZ::ErrorOperationUnit& unit, engine::Node* parent);
    /// Any text on that panel.
    static void warning(const std::string& text, engine::Node* parent);
};

/// A reason on that panel, and in the log; nothing for an empty one.
void showErrorText(const std::string& text, engine::Node* parent);
