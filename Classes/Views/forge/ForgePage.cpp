#include "Views/forge/ForgePage.h"

#include "Component/Follow.h"
#include "Component/RZConfirmSprite.h"
#include "Component/effects/RZElementCache.h"
#include "Data/Tips.h"
#include "UserData/Preferences.h"
#include "Views/framework/LoadingLayer.h"

namespace {

constexpr int kBarOrder = 53, kVeilOrder = 200;

int titleOf(CardMakeTypeEnum mode) {
    return mode == kCardMakeCompound ? 500047 : 500010 + mode;
}

}  // namespace

ForgePage::~ForgePage() {
    RZElementCache::sharedInstance()->clear();
}

bool ForgePage::init() {
    return RZBaseScene::init("bg1.png", getLanguageText(titleOf(mode_)), "main_topbar.png", "main_bottombar.png");
}

void ForgePage::build() {
    const Layout page(background_.get());
    const float bottom = mode_ == kCardMakeCompound ? 0 : 0.0925f;
    page.plate("cardmake_log.png", {1.01f, 0.4375f - bottom}, {0.5f, bottom}, {0.5f, 0});

    bar_ = RZCardMenuPanelBar::create(getContentSize().width, mode_, [this](CardMakeTypeEnum mode) {
        return whenPressed([this, mode] { openMode(mode); });
    });
    const float height = getContentSize().height, content = background_->getContentSize().height;
    bar_->setPosition(bar_->getPosition().x, height - content * 0.2f);
    addChild(bar_.get(), kBarOrder);
    bar_->showMenu();
}

void ForgePage::addHint(std::function<int()> read) {
    engine::Node* plate = Layout(background_.get()).picture("cardform_message.png", {0.5f, 0.4375f});
    follow(Layout(plate).text("", {0.5f, 0.5f}, {.size = 24}), std::move(read),
           [](engine::Label* hint, int tip) { hint->setString(tip > 0 ? getLanguageText(tip) : ""); });
}

void ForgePage::order(const RZ::RZClientRequest& request, std::vector<RZ::MessageHandler> answers,
                      std::vector<RZ::RZClientRequest> lookAgain) {
    ask(request, {.key = kWork, .answers = std::move(answers), .lookAgain = std::move(lookAgain), .silent = [this] {
                      RZConfirmSprite::show(kNoAnswerText);
                      beginAnew();
                  }});
}

void ForgePage::openMode(CardMakeTypeEnum mode) {
    if (mode <= kCardMakeSell) RZ::preferences().cardMakeIndex = mode;
    LoadingData* opener = LoadingCardMakeData::create(mode);
    if (!getIsPopup()) return LoadingLayer::replaceScene(opener);
    // The page below stays where it is.
    doLeave();
    LoadingLayer::pushScene(opener);
}

bool ForgePage::onTouchBegan(engine::Touch& touch) {
    if (bar_ && bar_->isOpened()) bar_->showMenu();
    return RZBaseScene::onTouchBegan(touch);
}

void ForgePage::playShow(const std::function<void(engine::ColorLayer* veil, std::function<void()> next)>& show,
                         std::function<void()> atEnd) {
    cleanupEvent();
    veil_ = RZGMessageMarkLayer::create();
    veil_->setOpacity(0);
    addChild(veil_.get(), kVeilOrder);
    show(veil_.get(), whileAlive(this, [this, atEnd = std::move(atEnd)] {
             if (const auto veil = std::exchange(veil_, nullptr)) veil->removeFromParent();
             atEnd();
         }));
}
