/*
 * Shows a small form over a half-transparent black layer: a caption, a field for the name, a line
 * for messages and a button. The button leads to the member createRole, which settles the name and
 * passes it with the chosen card to the free function of the same name. A refusal comes back as
 * text in the message line, so the player can try again on the same page.
 */
#include "Component/Layout.h"
#include "Login/RZGamePassportInfo.h"
#include "Utils/RZDirector.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/start/NewRole.h"
#include "Views/start/Openers.h"
#include "Views/start/RoleName.h"
#include "engine/controls/EditBox.h"

/// Creates a role for a player whose hero is already chosen: asks only for a name.
class CreateLayer : public RZBaseLayer {
public:
    explicit CreateLayer(int mainCard) : mainCard_(mainCard) {}
    bool init() override;
    void build() override;

private:
    // Hides the free function of the same name within the class, so the body has to call that one
    // with a leading `::`.
    void createRole();

    int mainCard_;
    engine::Ref<engine::EditBox> name_;
    engine::Ref<engine::Label> message_;
};

LoadingData* LoadingCreateData::create(int mainCard) {
    return LoadingData::create({.name = "LoadingCreateData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-start")},
                                .view = makeScreen<CreateLayer>(mainCard)});
}

bool CreateLayer::init() {
    if (!initnone()) return false;
    setColor(engine::kBlack);
    setOpacity(125);
    return true;
}

void CreateLayer::build() {
    const Layout window(this);
    auto* plate = window.picture("start_panel.png", {0.5f, 0.5f});
    // The height of two thirds of the plate, converted to the window's fractions. The field is
    // placed on the window and its caption on the plate, and this keeps both on one line.
    const float aboveMiddle = window.on(plate, {0, 2.0f / 3}).y;
    const float width = getContentSize().width, line = static_cast<float>(scaledFontSize(25)) * 1.5f;
    name_ = engine::EditBox::create({width / 5, line},
                                    engine::NineSliceSprite::createWithSpriteFrameName("name-input.png"));
    name_->setFontSize(static_cast<float>(scaledFontSize(20)));
    name_->setFontColor(engine::kBlack);
    name_->setPlaceHolder(" Your Name");
    name_->setPlaceholderFontColor({120, 100, 80});
    name_->setMaxLength(10);
    name_->setInputFlag(engine::EditBox::InputFlag::InitialCapsWord);
    window.add(name_.get(), {0.5f + 1.0f / 40, aboveMiddle});
    // Two characters' width at size 18, as a fraction of the plate. The caption is anchored at its
    // right end, so the indent moves that end towards the field.
    const float indent = 2 * static_cast<float>(scaledFontSize(18)) / plate->getContentSize().width;
    Layout(plate).text("输入您的昵称:", {0.25f + indent, 2.0f / 3},
                       {.font = kBoldFont, .size = 18, .color = engine::kWhite, .anchor = {1, 0.5f}});
    message_ = window.text("", {0.5f, 0.5f - line / 3 / getContentSize().height},
                           {.font = kBoldFont, .size = 18, .color = engine::kWhite});
    auto* create =
        createButton({.frame = "btn_start.png", .title = "创建角色", .fontSize = 30}, [this] { createRole(); });
    window.add(create, {0.5f, 0.5f}, {0.5f, 1.5f});
    // The key is the one under which the free createRole asks its question, so both must keep
    // using kNewRole.
    disableWhileAsked(create, kNewRole);
}

/// Asks the server for the role. If the player has typed no name, the role gets his nickname on the platform.
void CreateLayer::createRole() {
    const auto* passport = RZ::getGamePassportInfo();
    // Spaces count as typed text and aren't replaced by the nickname. With an empty field and no
    // passport the name stays empty, and the next check stops it before anything is sent.
    const std::string name = name_->getText().empty() && passport ? passport->nickName : name_->getText();
    if (name.empty() || isBlankName(name)) return message_->setString("昵称不能为空！");
    ::createRole({.cardId = mainCard_, .name = name, .pushToken = RZDirector::sharedDirector()->getPushToken()}, this,
                 [this](const std::string& reason) { message_->setString(reason); });
}
