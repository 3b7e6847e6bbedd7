#include "LoginPanel.h"

#include "Clicks.h"
#include "Component/Buttons.h"
#include "Data/Tips.h"
#include "Utils/Fonts.h"

using engine::ControlButton;
using engine::ControlState;
using engine::Label;
using engine::NineSliceSprite;
using engine::Size;
using engine::Sprite;

namespace {

constexpr int kStart = 501098, kRegister = 501100;
constexpr int kNotLoggedIn = 501126, kChooseServer = 501127;
constexpr int kGettingReady = 501101;
constexpr int kContactCaption = 501132, kContact = 501133;

constexpr engine::Color kDisabledTitle{166, 166, 166};

}  // namespace

LoginPanel* LoginPanel::create(const Actions& actions) {
    return engine::createObject<LoginPanel>(actions);
}

bool LoginPanel::init(const Actions& actions) {
    if (!initWithSpriteFrameName("login_bg.png")) return false;
    player_ = addField(getLanguageText(kNotLoggedIn), 0.75f, {this, withClick(actions.changePlayer)});
    server_ = addField(getLanguageText(kChooseServer), 0.55f, {this, withClick(actions.chooseServer)});
    auto* arrow = Sprite::createWithSpriteFrameName("btn_serverlist_down.png");
    arrow->setPosition(getContentSize().width * 0.8f, getContentSize().height * 0.55f);
    addChild(arrow);

    enter_ = addButton(kStart, 0.36f, {this, withClick(actions.enter)});
    // Players register with the platform.
    addButton(kRegister, 0.18f, {this, withClick(actions.registerAccount)});
    addNotes();
    return true;
}

ControlButton* LoginPanel::addButton(int titleTip, float y, const PressAction& action) {
    ControlButton* button =
        createStrokeButton({.frame = "btn_start.png", .title = getLanguageText(titleTip), .fontSize = 30}, action);
    button->setTitleColorForState(kDisabledTitle, ControlState::Disabled);
    button->setPosition(getContentSize().width / 2, getContentSize().height * y);
    button->setEnabled(false);
    addChild(button);
    return button;
}

ControlButton* LoginPanel::addField(const std::string& text, float y, const PressAction& action) {
    const auto [width, height] = getContentSize();
    auto* label = Label::create(text, kTextFont, scaledFontSize(25));
    auto* background = NineSliceSprite::createWithSpriteFrameName("label_scale_bg.png");
    auto* field = ControlButton::create(label, background);
    field->setTitleColorForState(engine::kBlack, ControlState::Normal);
    field->setPreferredSize({width * 0.7f, background->getOriginalSize().height * 1.2f});
    field->setPosition(width / 2, height * y);
    action.addTo(field);
    addChild(field);
    return field;
}

void LoginPanel::addNotes() {
    const float width = getContentSize().width;
    auto* sign = Sprite::createWithSpriteFrameName("starttitle_bg.png");
    sign->setAnchorPoint(0.5f, 0.8f);
    sign->setPosition(width / 2, 0);
    addChild(sign);
    const float signHeight = sign->getContentSize().height;

    contactCaption_ = Label::create(getLanguageText(kContactCaption), kTextFont, scaledFontSize(25));
    contactCaption_->setPosition(width * 0.32f, -signHeight * 0.5f);
    contactCaption_->setVisible(false);
    addChild(contactCaption_.get());

    contact_ = Label::create(getLanguageText(kContact), kTextFont, scaledFontSize(25));
    contact_->setAnchorPoint(0, 0.5f);
    contact_->setPosition(contactCaption_->getBoundingBox().maxX(), contactCaption_->getPositionY());
    contact_->setColor({255, 255, 0});
    contact_->setVisible(false);
    addChild(contact_.get());

    status_ = Label::create(getLanguageText(kGettingReady), kBoldFont, scaledFontSize(25));
    status_->setPosition(width / 2, -signHeight * 0.95f);
    addChild(status_.get());
}

void LoginPanel::setPlayerName(const std::string& name) {
    if (!name.empty()) player_->setTitleForState(name, ControlState::Normal);
}

void LoginPanel::setServerName(const std::string& name) {
    server_->setTitleForState(name.empty() ? getLanguageText(kChooseServer) : name, ControlState::Normal);
}

void LoginPanel::showContact() {
    contactCaption_->setVisible(true);
    contact_->setVisible(true);
}
