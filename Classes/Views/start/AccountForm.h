#pragma once

#include "Component/Layout.h"
#include "Component/RZControlButton.h"
#include "Data/RZResourceManager.h"
#include "engine/controls/EditBox.h"
#include "engine/scene/Layer.h"

#include <optional>
#include <string>
#include <utility>

/// A form for an account of the game's own, over the title picture: a name, a password, and a button that sends them to
/// the account service. It leads back to the start screen, when the service agrees or the player closes it.
class AccountForm : public engine::Layer, engine::EditBoxDelegate {
public:
    /// What differs between the forms.
    struct Texts {
        std::string nameCaption, namePrompt, passwordCaption, passwordPrompt;
        int send = 0;  ///< the tip on the button
    };
    /// `passwordHeight` is its field's, as a fraction of the panel.
    bool init(const Texts& texts, float passwordHeight);

protected:
    /// The player wants it, and both fields are right.
    virtual void send(const std::string& name, const std::string& password) = 0;
    /// Whether there is anything but the fields that keeps the player from sending.
    virtual bool isReady() const { return true; }

    /// Looks at the fields, says what is wrong with them, and lets the player send what isn't.
    void check(bool mustBeFilled = false);
    /// The service has refused, or can't be reached.
    void refuse(const std::string& reason);
    /// The service knows the account.
    void accept();

    engine::Ref<engine::Sprite> panel_;

private:
    engine::EditBox* addField(const std::string& caption, const std::string& prompt, float height);
    void editBoxTextChanged(engine::EditBox*, const std::string&) override { check(); }
    void editBoxReturn(engine::EditBox*) override { check(true); }

    RZResourceManager::Hold sheet_;
    engine::Ref<engine::EditBox> name_;
    engine::Ref<engine::EditBox> password_;
    engine::Ref<RZControlButton> send_;
    engine::Ref<engine::Label> message_;
    /// The name and the password that the service is being asked about.
    std::optional<std::pair<std::string, std::string>> sent_;
};
