#pragma once

#include "Component/Layout.h"
#include "Component/RZControlButton.h"
#include "Data/RZResourceManager.h"
#include "engine/controls/EditBox.h"
#include "engine/scene/Layer.h"

#include <optional>
#include <string>
#include <utility>

/// A form for the game's own accounts, over the title picture: a name, a password, and a button that sends them to the
/// account service. Returns to the start screen when the service accepts them, or when the player closes the form.
class AccountForm : public engine::Layer, engine::EditBoxDelegate {
public:
    /// What differs between the form for a login and that for a registration.
    struct Texts {
        std::string nameCaption, namePrompt, passwordCaption, passwordPrompt;
        int send = 0;  ///< the tip on the button
    };
    /// `passwordY`: y of the password's field, as a fraction of the panel's height.
    bool init(const Texts& texts, float passwordY);

protected:
    /// Sends a name and a password that have passed the form's checks.
    virtual void send(const std::string& name, const std::string& password) = 0;
    /// Whether the other conditions for sending the form are met, such as an accepted agreement.
    virtual bool isReady() const { return true; }

    /// Checks both fields, shows what is wrong with them, and enables or disables the button. `mustBeFilled`: whether
    /// an empty field is wrong.
    void check(bool mustBeFilled = false);
    /// Shows why the request failed. The player can change the fields and try again.
    void refuse(const std::string& reason);
    /// Saves the account and returns to the start screen.
    void accept();

    engine::Ref<engine::Sprite> panel_;

private:
    engine::EditBox* addField(const std::string& caption, const std::string& prompt, float y);
    void editBoxTextChanged(engine::EditBox*, const std::string&) override { check(); }
    void editBoxReturn(engine::EditBox*) override { check(true); }

    RZResourceManager::Handle sheet_;
    engine::Ref<engine::EditBox> name_;
    engine::Ref<engine::EditBox> password_;
    engine::Ref<RZControlButton> send_;
    engine::Ref<engine::Label> message_;
    /// name and password of the open request
    std::optional<std::pair<std::string, std::string>> sent_;
};
