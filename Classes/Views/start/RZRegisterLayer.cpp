/*
 * Builds a registration form on AccountForm's panel and sends its contents to the login service.
 * init() passes the captions and prompts to the base class, then adds the toggle for the terms.
 * Each tap on the toggle calls check(), and isReady() reads the toggle's index. The service's
 * answer ends in accept() or refuse().
 */
#include "Views/start/RZRegisterLayer.h"

#include "Data/Tips.h"
#include "Login/RZGameLoginManager.h"
#include "engine/controls/Menu.h"

#include <cstdlib>

using engine::Sprite;

namespace {
constexpr int kStart = 501098;
}  // namespace

engine::Scene* RZRegisterLayer::scene() {
    return engine::Scene::create(engine::createObject<RZRegisterLayer>());
}

bool RZRegisterLayer::init() {
    const Texts texts{.nameCaption = "用户:",
                      .namePrompt = "请输入账号",
                      .passwordCaption = "密码:",
                      .passwordPrompt = "请输入密码",
                      .send = kStart};
    if (!AccountForm::init(texts, 0.55f)) return false;
    agreement_ = engine::MenuItemToggle::create(
        {Sprite::createWithSpriteFrameName("agree_menu.png"), Sprite::createWithSpriteFrameName("agree_menu_sel.png")},
        [this](engine::MenuItem*) { check(); });
    // Index 1 is the state that isReady() asks for, so the form starts with the terms agreed.
    agreement_->setSelectedIndex(1);
    const Layout panel(panel_.get());
    constexpr float kTop = 0.45f;
    const auto [width, height] = panel_->getContentSize();
    auto* menu = engine::Menu::create({agreement_.get()});
    // Lowered by half the toggle's height, so that its top edge meets that of the text, which
    // hangs from kTop by its upper left corner.
    menu->setPosition(width * 0.2f, height * kTop - agreement_->getContentSize().height / 2);
    panel_->addChild(menu);
    panel.text("我已同意贵公司的协议", {0.25f, kTop},
               {.size = 25,
                .color = engine::kWhite,
                .box = {0.5f, 0.2f},
                .horizontal = engine::HorizontalAlignment::Left,
                .anchor = {0, 1}});
    return true;
}

void RZRegisterLayer::send(const std::string& name, const std::string& password) {
    RZ::RZGameLoginManager::getInstance().registerAccountNumber(
        name, password,
        engine::whileAlive(this,
                           [this](const RZ::RZRegisterData& answer) {
                               constexpr int kRegistered = 1;
                               if (answer.code == kRegistered) return accept();
                               // A refusal carries the number of a config text as a string: "12"
                               // shows text 12, and a string without leading digits gives 0.
                               refuse(getCfgText(std::atoi(answer.desc.c_str())));
                           }),
        engine::whileAlive(this, [this] { refuse(getLanguageText(Tip::NoNetwork)); }));
}
