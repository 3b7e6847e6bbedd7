#pragma once

#include "Views/start/AccountForm.h"
#include "engine/controls/MenuItem.h"
#include "engine/scene/Scene.h"

/// The registration of an account of the game's own. The start screen's button for it is disabled, since players
/// register with the platform.
class RZRegisterLayer : public AccountForm {
public:
    static engine::Scene* scene();
    bool init() override;

private:
    void send(const std::string& name, const std::string& password) override;
    /// Doesn't complain about an empty field, since the player may still want to fill it.
    void editBoxReturn(engine::EditBox*) override { check(); }
    /// Whether the player has agreed to the terms.
    bool isReady() const override { return agreement_->getSelectedIndex() == 1; }

    engine::Ref<engine::MenuItemToggle> agreement_;
};
