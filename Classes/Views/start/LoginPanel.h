#pragma once

#include "Component/PressAction.h"
#include "engine/controls/ControlButton.h"

#include <functional>
#include <string>

/// The panel of the start screen, with the player's name, the chosen server and the state of the login. StartLayer sets
/// the texts and handles the buttons.
class LoginPanel : public engine::Sprite {
public:
    struct Actions {
        std::function<void()> changePlayer;
        std::function<void()> chooseServer;
        std::function<void()> enter;
        std::function<void()> registerAccount;
    };
    static LoginPanel* create(const Actions& actions);
    bool init(const Actions& actions);

    void setPlayerName(const std::string& name);
    void setServerName(const std::string& name);
    void setStatus(const std::string& text) { status_->setString(text); }
    void setCanEnter(bool can) { enter_->setEnabled(can); }
    /// Shows whom the player can ask for help; hidden at first.
    void showContact();
    void setContact(const std::string& text) { contact_->setString(text); }

private:
    engine::ControlButton* addButton(int titleTip, float y, const PressAction& action);
    engine::ControlButton* addField(const std::string& text, float y, const PressAction& action);
    void addNotes();

    engine::Ref<engine::ControlButton> player_;
    engine::Ref<engine::ControlButton> server_;
    engine::Ref<engine::ControlButton> enter_;
    engine::Ref<engine::Label> contactCaption_;
    engine::Ref<engine::Label> contact_;
    engine::Ref<engine::Label> status_;
};
