#pragma once

#include "Protocol/ErrorOperationUnit.h"
#include "engine/scene/Node.h"

#include <string>

/// Ways to tell the player why something didn't work. If the server gives no reason, he reads a general text, so that
/// no button looks dead. A notice or a success without a text has nothing to tell: check `hasText` of the unit first.
class RZTipHelper {
public:
    /// The text that explains the server's refusal, for screens that show it in their own way. Also logs the text.
    static std::string getErrorMessageWithErrorUnit(const RZ::ErrorOperationUnit& unit);
    /// Shows the reason in a box that the player closes.
    static void confirm(const RZ::ErrorOperationUnit& unit);
    /// Shows the reason as a text that rises over `parent` and fades.
    static void rise(const RZ::ErrorOperationUnit& unit, engine::Node* parent);
    /// Shows the reason on a small panel over `parent`, which disappears by itself. If union dollars are missing, opens
    /// the recharge instead.
    static void ShowErrorMessageUnit(const RZ::ErrorOperationUnit& unit, engine::Node* parent);
    /// Shows a text on a small panel over `parent`, which disappears by itself.
    static void warning(const std::string& text, engine::Node* parent);
};

/// Shows a text on the panel of `RZTipHelper::warning`, and logs it. Does nothing for an empty text.
void showErrorText(const std::string& text, engine::Node* parent);
