/*
 * Builds the panel from two wide fields, two buttons and some notes, placed by fractions of the
 * panel's size. It keeps no state of the login: presses go to the functions in Actions, and the
 * owner sends texts and the state of the enter button back through the setters. Those use members
 * that init creates, so they may run only after init has succeeded.
 */
#include "Views/start/LoginPanel.h"

#include "Component/Buttons.h"
#include "Component/Layout.h"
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
    player_ = addField(getLanguageText(kNotLoggedIn), 0.75f, {this, actions.changePlayer});
    server_ = addField(getLanguageText(kChooseServer), 0.55f, {this, actions.chooseServer});
    // The arrow lies on the server field, at the same height. That field is 0.7 of the panel wide
    // and centred, so it ends at 0.85, just right of the arrow's middle at 0.8.
    Layout(this).picture("btn_serverlist_down.png", {0.8f, 0.55f});

    enter_ = addButton(kStart, 0.36f, {this, actions.enter});
    // The button stays disabled, since players register with the platform.
    addButton(kRegister, 0.18f, {this, actions.registerAccount});
    addNotes();
    return true;
}

ControlButton* LoginPanel::addButton(int titleTip, float y, const PressAction& action) {
    ControlButton* button = createStrokeButton(
        {.frame = "btn_start.png", .title = getLanguageText(titleTip), .fontSize = 30, .costs = true}, action);
    button->setTitleColorForState(kDisabledTitle, ControlState::Disabled);
    // Both buttons start disabled. The one for entering waits for setCanEnter(true).
    button->setEnabled(false);
    return Layout(this).add(button, {0.5f, y});
}

ControlButton* LoginPanel::addField(const std::string& text, float y, const PressAction& action) {
    auto* label = Label::create(text, kTextFont, scaledFontSize(25));
    auto* background = NineSliceSprite::createWithSpriteFrameName("label_scale_bg.png");
    auto* field = ControlButton::create(label, background);
    field->setTitleColorForState(engine::kBlack, ControlState::Normal);
    const float width = getContentSize().width;
    field->setContentSize({width * 0.7f, background->getOriginalSize().height * 1.2f});
    // A centred title of at most 0.46 of the panel's width ends at 0.73, left of the arrow at 0.8.
    shrinkToFit(label, {width * 0.46f, 0});  // leaves room for the arrow at the right end
    action.addTo(field);
    return Layout(this).add(field, {0.5f, y});
}

void LoginPanel::addNotes() {
    const Layout panel(this);
    const Sprite* sign = panel.picture("starttitle_bg.png", {0.5f, 0}, {0.5f, 0.8f});
    // Turns a share of the sign's height into a position below the panel's lower edge, hence the
    // minus. With a sign 100 high on a panel 500 high, below(0.5) is -0.1.
    const auto below = [&](float share) { return -share * sign->getContentSize().height / getContentSize().height; };

    contactCaption_ =
        panel.text(getLanguageText(kContactCaption), {0.32f, below(0.5f)}, {.size = 25, .color = engine::kWhite});
    // Starts at the right end of the caption, at half its height, so it follows the caption's
    // width in any language.
    contact_ = panel.text(getLanguageText(kContact), panel.on(contactCaption_.get(), {1, 0.5f}),
                          {.size = 25, .color = {255, 255, 0}, .anchor = {0, 0.5f}});
    // Both parts are hidden here and shown together by showContact. setContact changes the text
    // without showing it.
    contactCaption_->setVisible(false);
    contact_->setVisible(false);
    status_ = panel.text(getLanguageText(kGettingReady), {0.5f, below(0.95f)},
                         {.font = kBoldFont, .size = 25, .color = engine::kWhite});
}

void LoginPanel::setPlayerName(const std::string& name) {
    // An empty name leaves the present title, at first the note that nobody is logged in.
    if (!name.empty()) player_->setTitle(name);
}

void LoginPanel::setServerName(const std::string& name) {
    // Unlike the player's name, an empty server name brings back the request to choose one.
    server_->setTitle(name.empty() ? getLanguageText(kChooseServer) : name);
}

void LoginPanel::showContact() {
    contactCaption_->setVisible(true);
    contact_->setVisible(true);
}
