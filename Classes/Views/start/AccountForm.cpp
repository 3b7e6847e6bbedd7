/*
 * Builds the account form and takes it through a request. Each edit runs check(), which decides
 * whether the button is enabled. A press stores both texts in sent_ and calls the subclass's
 * send(), and the request should end in accept() or refuse(). While sent_ is set, the button stays
 * disabled.
 */
#include "Views/start/AccountForm.h"

#include "Component/Buttons.h"
#include "Data/Tips.h"
#include "Login/Secrets.h"
#include "Utils/Resources.h"
#include "Utils/SettingNames.h"
#include "Views/start/StartLayer.h"
#include "Views/start/TitlePicture.h"
#include "engine/base/Log.h"
#include "engine/files/Settings.h"
#include "engine/scene/Director.h"

namespace {

constexpr int kWrongName = 502074, kWrongPassword = 502075;
constexpr int kLongestName = 20;

// Spaces and double quotes are wrong at any time, an empty text only on request.
bool isWrong(const std::string& text, bool mustBeFilled) {
    return text.find_first_of(" \"") != text.npos || (mustBeFilled && text.empty());
}

void openStartScreen() {
    engine::Director::shared().replaceScene(StartLayer::scene());
}

}  // namespace

bool AccountForm::init(const Texts& texts, float passwordY) {
    if (!Layer::init()) return false;
    // Comes before the pictures that are created below. The handle is kept in a member, so the
    // form holds on to the sheet.
    sheet_ = RZResourceManager::sharedInstance()->loadResourceData(getResourcePath("ui/ui-start.pvr.ccz"),
                                                                   kUnitSpriteSheet, "ui-start贴图");
    const Layout screen(this);
    screen.add(createTitlePicture(), {0.5f, 0.5f});
    panel_ = screen.picture("login_bg.png", {0.5f, 0.5f});
    name_ = addField(texts.nameCaption, texts.namePrompt, 0.7f);
    name_->setMaxLength(kLongestName);
    password_ = addField(texts.passwordCaption, texts.passwordPrompt, passwordY);
    password_->setInputFlag(engine::EditBox::InputFlag::Password);

    const Layout panel(panel_.get());
    send_ = createStrokeButton({.frame = "btn_start.png", .title = getLanguageText(texts.send), .fontSize = 30},
                               {this, [this] {
                                    send_->setEnabled(false);
                                    // Keeps what was sent, because the fields can still be edited
                                    // before the answer comes. It must be set before send(), since
                                    // accept() reads it.
                                    sent_.emplace(name_->getText(), password_->getText());
                                    send(sent_->first, sent_->second);
                                }});
    send_->setEnabled(false);
    panel.add(send_.get(), {0.5f, 0.2f});
    panel.add(createStrokeButton({.frame = "start_close.png"}, {this, openStartScreen}), {0.94f, 0.89f});
    message_ = panel.text("", {0.5f, -0.06f}, {.size = 25, .color = {255, 0, 0}, .box = {0.95f, 0}});
    return true;
}

engine::EditBox* AccountForm::addField(const std::string& caption, const std::string& prompt, float y) {
    const Layout panel(panel_.get());
    panel.plate("label_scale_bg.png", {0.75f, 0.12f}, {0.5f, y});
    panel.text(caption, {0.2f, y}, {.size = 25});
    const auto [width, panelHeight] = panel_->getContentSize();
    auto* box = engine::EditBox::create({width * 0.5f, panelHeight * 0.1f}, nullptr);
    box->setFontSize(static_cast<float>(scaledFontSize(25)));
    box->setFontColor(engine::kBlack);
    box->setPlaceHolder(prompt);
    box->setDelegate(this);
    return panel.add(box, {0.3f, y}, {0, 0.5f});
}

void AccountForm::check(bool mustBeFilled) {
    const bool isNameWrong = isWrong(name_->getText(), mustBeFilled);
    const bool isPasswordWrong = isWrong(password_->getText(), mustBeFilled);
    const int complaint = isNameWrong ? kWrongName : isPasswordWrong ? kWrongPassword : 0;
    message_->setString(complaint ? getLanguageText(complaint) : "");
    // An empty field disables the button even when it isn't complained about, as while the player
    // is still typing.
    send_->setEnabled(!sent_ && !complaint && !name_->getText().empty() && !password_->getText().empty() && isReady());
}

void AccountForm::refuse(const std::string& reason) {
    engine::log("RZ ERROR: %s", reason.c_str());
    // The order matters: check() enables the button only when sent_ is empty, and it overwrites
    // the message, so the reason is set last.
    sent_.reset();
    check();
    message_->setString(reason);
}

void AccountForm::accept() {
    // Needs an open request, since sent_ is read without a test. The stored pair is the one the
    // service accepted, not what the fields hold now.
    engine::Settings::shared().setString(Setting::Account, sent_->first);
    storeSecret("account", sent_->second);
    openStartScreen();
}
