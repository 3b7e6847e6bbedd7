#pragma once

#include "Component/PressAction.h"
#include "engine/controls/ControlButton.h"

#include <functional>
#include <string>

/// The panel of the start screen: who the player is, which server he goes to, and how far the login has come. It shows
/// what it is told, and passes on what the player presses.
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
    /// Whom to ask for help; hidden until it is wanted.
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
