/*
 * Supplies the texts of a form for name and password and sends what was typed to the login
 * manager. The form itself comes from AccountForm, which gets the outcome through accept or
 * refuse.
 */
#include "Views/start/RZLoginLayer.h"

#include "Data/Tips.h"
#include "Login/RZGameLoginManager.h"

namespace {
constexpr int kNameCaption = 502068, kNamePrompt = 502069, kPasswordCaption = 502070, kPasswordPrompt = 502071;
constexpr int kLogIn = 502072;
}  // namespace

engine::Scene* RZLoginLayer::scene() {
    return engine::Scene::create(engine::createObject<RZLoginLayer>());
}

bool RZLoginLayer::init() {
    // The captions and prompts are passed as finished texts, but the button's title as the number
    // of its text.
    return AccountForm::init({.nameCaption = getLanguageText(kNameCaption),
                              .namePrompt = getLanguageText(kNamePrompt),
                              .passwordCaption = getLanguageText(kPasswordCaption),
                              .passwordPrompt = getLanguageText(kPasswordPrompt),
                              .send = kLogIn},
                             0.45f);
}

void RZLoginLayer::send(const std::string& name, const std::string& password) {
    // The answer may come after the page has closed. Both callbacks use `this`, so each is wrapped
    // in whileAlive.
    RZ::RZGameLoginManager::getInstance().userlogin(
        name, password,
        engine::whileAlive(this,
                           [this](const RZ::RZUserLoginData& answer) {
                               constexpr int kLoggedIn = 1;
                               // Any result but 1 is shown as a wrong name or password; a failed
                               // connection has its own callback and message.
                               if (answer.result == kLoggedIn) {
                                   accept();
                               } else {
                                   refuse("用户不存在或密码不正确，请重新输入");
                               }
                           }),
        engine::whileAlive(this, [this] { refuse(getLanguageText(Tip::NoNetwork)); }));
}
