#include "Views/start/RZRegisterLayer.h"

#include "Data/Tips.h"
#include "Login/RZGameLoginManager.h"
#include "engine/controls/Menu.h"

#include <cstdlib>

using engine::MenuItemSprite;
using engine::Sprite;

namespace {
constexpr int kRegister = 501100;
}  // namespace

engine::Scene* RZRegisterLayer::scene() {
    auto* scene = engine::Scene::create();
    scene->addChild(engine::createObject<RZRegisterLayer>());
    return scene;
}

bool RZRegisterLayer::init() {
    if (!AccountForm::init(kRegister, 0.56f)) return false;
    const auto state = [](const char* frame) {
        return MenuItemSprite::create(Sprite::createWithSpriteFrameName(frame), nullptr, nullptr);
    };
    agreement_ = engine::MenuItemToggle::create({state("agree_menu.png"), state("agree_menu_sel.png")},
                                                [this](engine::MenuItem*) { check(); });
    agreement_->setSelectedIndex(1);
    const Layout panel(panel_.get());
    auto* menu = engine::Menu::create({agreement_.get()});
    menu->setPosition(panel_->getContentSize().width * 0.2f, panel_->getContentSize().height * 0.4f);
    panel_->addChild(menu);
    panel.text("我已同意贵公司的协议", {0.27f, 0.4f}, {.size = 25, .color = engine::kWhite, .anchor = {0, 0.5f}});
    return true;
}

void RZRegisterLayer::send(const std::string& name, const std::string& password) {
    RZ::RZGameLoginManager::getInstance().registerAccountNumber(
        name, password,
        engine::whileAlive(this,
                           [this](const RZ::RZRegisterData& answer) {
                               constexpr int kRegistered = 1;
                               if (answer.code == kRegistered) return accept();
                               refuse(getCfgText(std::atoi(answer.desc.c_str())));
                           }),
        engine::whileAlive(this, [this] { refuse(getLanguageText(Tip::NoNetwork)); }));
}
