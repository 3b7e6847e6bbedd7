#pragma once

#include "Views/start/AccountForm.h"
#include "engine/controls/MenuItem.h"
#include "engine/scene/Scene.h"

/// Registers an account of the game's own. The start screen's button for it stays out of use as long as players
/// register with the platform.
class RZRegisterLayer : public AccountForm {
public:
    static engine::Scene* scene();
    bool init() override;

private:
    void send(const std::string& name, const std::string& password) override;
    /// A field that he hasn't come to yet isn't wrong.
    void editBoxReturn(engine::EditBox*) override { check(); }
    /// The player agrees to the terms.
    bool isReady() const override { return agreement_->getSelectedIndex() == 1; }

    engine::Ref<engine::MenuItemToggle> agreement_;
};
