#include "Component/Layout.h"
#include "Login/RZGamePassportInfo.h"
#include "Utils/RZDirector.h"
#include "Utils/TouchPriority.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/start/NewRole.h"
#include "Views/start/Openers.h"
#include "engine/controls/EditBox.h"

/// Makes a role for a player whose hero is chosen already: asks only for his name.
class CreateLayer : public RZBaseLayer {
public:
    explicit CreateLayer(int mainCard) : mainCard_(mainCard) {}
    bool init() override;
    void build() override;

private:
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
    setTouchPriority(kTouchAnnouncement);
    return true;
}

void CreateLayer::build() {
    const Layout panel(Layout(background_.get()).picture("start_panel.png", {0.5f, 0.5f}));
    panel.text("输入您的昵称:", {0.5f, 0.78f}, {.color = engine::kWhite});
    const float width = background_->getContentSize().width;
    name_ = engine::EditBox::create({width * 0.5f, width * 0.07f},
                                    engine::NineSliceSprite::createWithSpriteFrameName("name-input.png"));
    name_->setFontColor(engine::kBlack);
    name_->setPlaceHolder(" Your Name");
    name_->setMaxLength(10);
    name_->setInputFlag(engine::EditBox::InputFlag::InitialCapsWord);
    if (const auto* passport = RZ::getGamePassportInfo()) name_->setText(passport->nickName);
    panel.add(name_.get(), {0.5f, 0.6f});
    message_ = panel.text("", {0.5f, 0.44f}, {.font = kBoldFont, .size = 22, .color = {255, 80, 80}});
    auto* create =
        createButton({.frame = "btn_start.png", .title = "创建角色", .fontSize = 30}, [this] { createRole(); });
    panel.add(create, {0.5f, 0.24f});
    closeWhileAsked(create, kNewRole);
}

void CreateLayer::createRole() {
    if (name_->getText().empty()) return message_->setString("昵称不能为空！");
    ::createRole(
        {.cardId = mainCard_, .name = name_->getText(), .pushToken = RZDirector::sharedDirector()->getPushToken()},
        this, [this](const std::string& reason) { message_->setString(reason); });
}
