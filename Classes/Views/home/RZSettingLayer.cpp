/*
 * Shows a settings page as a list of rows: the player's invitation code with its awards, a field
 * for a friend's code, two volume sliders and a last row with just a title. The rows are kept as
 * fill functions in rows_, and the list calls them by index. The page keeps little state itself:
 * awards come from RZ::awards() and volumes from Sound, and followers set up in build() redraw
 * what has changed. The invitation requests share one key, so their buttons are blocked together.
 * Their answers are handled without the page object.
 */
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/RowList.h"
#include "Component/Stack.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Protocol/KeyCodeRequest.h"
#include "Protocol/KeyCodeResponse.h"
#include "Protocol/KeyCodeRewardReceiveRequest.h"
#include "Protocol/KeyCodeRewardReceiveResponse.h"
#include "Protocol/SetUpViewRequest.h"
#include "Protocol/SetUpViewResponse.h"
#include "UserData/Awards.h"
#include "Utils/SettingNames.h"
#include "Utils/Text.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/dialogs/RZWaringLayer.h"
#include "Views/dialogs/ThingInfo.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/home/Openers.h"
#include "engine/controls/ControlSlider.h"
#include "engine/controls/EditBox.h"
#include "engine/files/Settings.h"
#include "engine/sound/Sound.h"

#include <algorithm>

using engine::ControlEvent;
using engine::Ref;
using engine::Sound;
using engine::Sprite;

namespace {

constexpr int kSceneTag = 630;
constexpr int kTitle = 500053;
constexpr int kOwnCode = 500118, kFriendCode = 500119, kAbout = 500122;
constexpr int kCodePrompt = 500116, kWrongLength = 502062, kCodeAccepted = 501794;
constexpr int kProgress = 500117;
// Used both as the limit of the edit box and as the exact length that sendCode() demands.
constexpr std::size_t kCodeLength = 12;
// Compared with the plain status of an award, so the order matters: NotYet is 0, Ready 1 and Taken
// 2.
enum AwardStatus { NotYet, Ready, Taken };
// Key shared by receiving an award, sending a code and the reload after an award, so that each of
// them blocks the buttons of the others.
constexpr auto kInvitation = "invitation";

/// A volume that the player can set. A change applies at once and is stored for the next start.
struct Volume {
    int title;
    const char* key;  ///< key in the settings file
    const char* openFrame;
    const char* closedFrame;
    // Pointers to members of Sound let fillVolume() serve both volumes without asking which one it
    // has.
    float (Sound::*get)() const;
    void (Sound::*set)(float);

    // Asks Sound and not the settings file, so it also gives a value that was changed but not
    // stored yet.
    float value() const { return (Sound::shared().*get)(); }
};
constexpr Volume kMusic{500120,
                        Setting::MusicVolume,
                        "bgvolume_open.png",
                        "bgvolume_close.png",
                        &Sound::getMusicVolume,
                        &Sound::setMusicVolume};
constexpr Volume kEffects{500121,
                          Setting::EffectsVolume,
                          "effectvolume_open.png",
                          "effectvolume_close.png",
                          &Sound::getEffectsVolume,
                          &Sound::setEffectsVolume};

/// Invitation codes and volumes, in rows. A tap on the row with the player's own code unfolds the awards for inviting
/// others, within that row.
class RZSettingLayer : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init("bg1.png", getLanguageText(kTitle), "main_topbar.png", ""); }
    void build() override;

private:
    /// Shows the rows again after a change.
    void refushView();
    /// How many awards are unfolded below the player's own code.
    std::size_t awardsShown() const { return showsAwards_ ? RZ::awards().inviteAwardDatas.size() : 0; }
    void fillOwnCode(const Layout& row);
    void fillAward(const Layout& panel, const Ref<RZInviteAwardUserData>& award);
    void fillFriendCode(const Layout& row);
    static void fillVolume(const Layout& row, const Volume& volume);

    // Takes the award's id from its table row, not its position in the list.
    void receive(int award);
    void sendCode();
    static void showAccepted();
    static void showReceived(int inviteNum);

    // One fill function per visible row, in the order of the list. Index 0 must stay the player's
    // own code, because its height, its touch and its separate update are all tied to that index.
    std::vector<std::function<void(const Layout& row)>> rows_;
    Ref<RowList> list_;
    Ref<engine::EditBox> code_;  ///< kept here, so that its text survives when the row scrolls out of sight
    bool showsAwards_ = false;
};

// Writes a title at the left edge of a row, by default at half its height. The label is returned
// so that other things can be placed beside it.
engine::Label* addTitle(const Layout& row, const std::string& title, float y = 0.5f) {
    return row.text(title, {0.05f, y}, {.anchor = {0, 0.5f}});
}

void RZSettingLayer::build() {
    // This sprite is made only to measure a row; the size of the list and of the edit box is
    // derived from it.
    const engine::Size row = Sprite::createWithSpriteFrameName("cellbg.png")->getContentSize();
    list_ = RowList::create({row.width, background_->getContentSize().height * 0.9f}, row.height,
                            [this](const Layout& area, int index) {
                                // Drawn before the row's own content so that it lies beneath it.
                                // The missing 5% of the height leaves a gap between rows.
                                area.plate("cellbg.png", {1, 0.95f}, {0.5f, 0.5f});
                                rows_[index](area);
                            });
    // Row 0 grows by one normal row height for each unfolded award: with 3 awards it is 4 rows
    // high. fillOwnCode() divides the row by the same count, so both must change together.
    list_->setHeightOf(
        [this, row](int index) { return row.height * (index == 0 ? 1 + static_cast<float>(awardsShown()) : 1); });
    // The tap only flips the flag. The redraw comes from the follower below, which notices that
    // awardsShown() has changed.
    list_->setRowTouched([this](int) { showsAwards_ = !showsAwards_; }, [](int index) { return index == 0; });
    Layout(background_.get()).add(list_.get(), {0.5f, contentTop()}, {0.5f, 1});

    const float line = measureText(kTextFont, static_cast<float>(scaledFontSize(30)), "0", row.width).height;
    // Created once here and not in fillFriendCode(), which runs again each time the row is filled
    // and would start with an empty field.
    code_ = engine::EditBox::create({row.width * 0.4f * 1.05f, line * 1.3f * 1.1f},
                                    engine::NineSliceSprite::createWithSpriteFrameName("prop_border.png"));
    code_->setFontSize(static_cast<float>(scaledFontSize(25)));
    code_->setFontColor(engine::kBlack);
    code_->setPlaceHolder(getLanguageText(kCodePrompt));
    code_->setPlaceholderFontColor({120, 100, 80});
    code_->setInputFlag(engine::EditBox::InputFlag::Code);
    code_->setMaxLength(kCodeLength);

    // These two values decide which rows exist and how high the first one is, so a change in
    // either needs the whole list rebuilt. Nothing else calls refushView(), so the first rows come
    // from here too.
    const auto read = [this] { return std::pair(RZ::awards().isShowInviteBox, awardsShown()); };
    follow(list_.get(), read, [this](auto*, const auto&) { refushView(); });
    // The other rows stay as they are, since the player may be typing a friend's code there.
    hear([this](const RZ::SetUpViewResponse&) { list_->updateCellAtIndex(0); });
}

void RZSettingLayer::refushView() {
    // Assigning the list drops the old rows, so repeated calls don't pile them up. The result is 5
    // rows with the friend's code and 4 without it.
    rows_ = {[this](const Layout& row) { fillOwnCode(row); }};
    if (RZ::awards().isShowInviteBox) rows_.emplace_back([this](const Layout& row) { fillFriendCode(row); });
    for (const Volume& volume : {kMusic, kEffects}) {
        // The volume is captured by value, because the loop runs over temporary copies that are
        // gone when the row is filled later.
        rows_.emplace_back([volume](const Layout& row) { fillVolume(row, volume); });
    }
    rows_.emplace_back([](const Layout& row) { addTitle(row, getLanguageText(kAbout)); });
    list_->show(rows_.size());
}

void RZSettingLayer::fillOwnCode(const Layout& row) {
    const auto awards = static_cast<float>(awardsShown());
    // With 3 awards, height is 0.25 and the title stands at 0.875, the middle of the top quarter.
    // Folded, height is 1 and the title stands at 0.5.
    const float height = 1 / (awards + 1);  // height of one award or of the title, as a fraction of the whole row
    const float titleHeight = 1 - height / 2;
    addTitle(row, getLanguageText(kOwnCode) + RZ::awards().inviteNumber, titleHeight);
    row.picture("set_invite_gift.png", {0.95f, titleHeight}, {1, 0.5f});
    if (!showsAwards_) return;
    // The extra 0.2 moves the panels up a little, towards the title. With 3 awards y starts at
    // 0.8, so the panels are centred at 0.675, 0.425 and 0.175.
    float y = (awards + 0.2f) * height;
    for (const auto& award : RZ::awards().inviteAwardDatas) {
        fillAward(Layout(row.plate("pay_bas9.png", {0.95f, 0.9f * height}, {0.5f, y - height / 2})), award);
        y -= height;
    }
}

void RZSettingLayer::fillAward(const Layout& panel, const Ref<RZInviteAwardUserData>& award) {
    const int goal = award->getInviteNum();
    // Progress stops at the goal: 7 invitations for a goal of 5 read "5/5", while 3 read "3/5".
    const std::string progress =
        fillFormat(getLanguageText(kProgress), formatString("%d/%d", std::min(RZ::awards().inviteTimes, goal), goal));
    panel.text(progress, {0.2f, 0.95f}, {.anchor = {0.5f, 1}});
    std::vector<engine::Node*> cells;
    for (const auto& reward : award->encorageItemData) {
        cells.push_back(createItemCell(*reward, {.border = CellBorder::None}, {this, infoAction(*reward, this)}));
    }
    const float room = list_->getViewSize().width * 0.7f;  // ends at the button
    panel.add(createLine(room, cells), {0.02f, 0.4f}, {0, 0.5f});
    if (award->status == Taken) {
        panel.picture("received_sp.png", {0.9f, 0.5f});
        return;
    }
    // A status outside the enum puts the progress on the button instead of the usual word. Such a
    // button can't be pressed, since only Ready enables it.
    const bool isKnown = award->status == NotYet || award->status == Ready;
    auto* button = createButton({.title = isKnown ? getLanguageText(Tip::Receive) : progress, .stretch = 2.5f},
                                [this, id = award->getCfgdata()->getFID()] { receive(id); });
    panel.add(button, {0.87f, 0.5f});
    // The condition holds its own reference to the award, so it can still read the status after
    // the loop in fillOwnCode() has ended.
    disableWhileAsked(button, kInvitation, [award] { return award->status == Ready; });
}

void RZSettingLayer::fillFriendCode(const Layout& row) {
    const auto* title = addTitle(row, getLanguageText(kFriendCode));
    // A node can have only one parent, and the shared edit box may still hang in the row that was
    // filled before.
    if (code_->getParent()) code_->removeFromParent();
    row.add(code_.get(), row.on(title, {1, 0.5f}), {0, 0.5f});
    auto* button = createButton({.title = "领取", .stretch = 2.5f}, [this] { sendCode(); });
    row.add(button, {0.87f, 0.5f});
    // No further condition here: the length of the code is checked only on the tap, in sendCode().
    disableWhileAsked(button, kInvitation);
}

void RZSettingLayer::fillVolume(const Layout& row, const Volume& volume) {
    addTitle(row, getLanguageText(volume.title));
    auto* slider = engine::ControlSlider::create(Sprite::createWithSpriteFrameName("number_bg.png"),
                                                 Sprite::createWithSpriteFrameName("number_bar.png"),
                                                 Sprite::createWithSpriteFrameName("number_ip.png"));
    // Set before the targets are added, so that filling a row can't trigger them.
    slider->setValue(volume.value());
    // Applies the volume while the slider moves. The next target stores it only when the finger is
    // lifted or the touch is cancelled, which spares a write for each step of a drag.
    slider->addTarget([slider, volume](auto*, auto) { (Sound::shared().*volume.set)(slider->getValue()); },
                      ControlEvent::ValueChanged);
    slider->addTarget([volume](auto*, auto) { engine::Settings::shared().setFloat(volume.key, volume.value()); },
                      ControlEvent::TouchUpInside | ControlEvent::TouchUpOutside | ControlEvent::TouchCancel);
    row.add(slider, {0.55f, 0.5f});

    // Both icons share this place. Their conditions exclude each other, so a volume of exactly 0
    // shows the closed one and anything above it the open one.
    const engine::Point iconPlace{row.on(slider, {1, 0}).x + 0.2f, 0.5f};
    follow(
        row.picture(volume.openFrame, iconPlace, {1, 0.5f}), [volume] { return volume.value() > 0; },
        &Sprite::setVisible);
    follow(
        row.picture(volume.closedFrame, iconPlace, {1, 0.5f}), [volume] { return volume.value() <= 0; },
        &Sprite::setVisible);
}

// --- The results of these requests are shown even if the player has left the page.

void RZSettingLayer::receive(int award) {
    // Captures nothing, and showReceived() is static, so the answer can be handled when the page
    // no longer exists.
    const auto tell = [](const RZ::KeyCodeRewardReceiveResponse& answer) {
        if (!answer.isSuccess) return RZTipHelper::confirm(answer.errorUnit);
        showReceived(answer.inviteNum);
        // The answer doesn't contain the award's new status.
        loadAnew<RZ::SetUpViewResponse>(kInvitation, RZ::SetUpViewRequest{});
    };
    askServer(RZ::KeyCodeRewardReceiveRequest{award},
              {.key = kInvitation, .answers = {tell}, .lookAgain = {RZ::SetUpViewRequest{}}});
}

void RZSettingLayer::sendCode() {
    // A code of any other length ends here with a warning, and no request is sent.
    if (code_->getText().size() != kCodeLength) return RZTipHelper::warning(getLanguageText(kWrongLength), this);
    const auto tell = [](const RZ::KeyCodeResponse& answer) {
        if (!answer.isSuccess) return RZTipHelper::confirm(answer.errorUnit);
        // Clearing the flag is enough to remove the friend's code row: the follower in build()
        // sees it if the page is still open.
        RZ::awards().isShowInviteBox = false;
        showAccepted();
    };
    askServer(RZ::KeyCodeRequest{code_->getText()},
              {.key = kInvitation, .answers = {tell}, .lookAgain = {RZ::SetUpViewRequest{}}});
}

// The row count itself picks the award, for example number 8 in a table of 8 rows. That fits the
// last row only while the rows are numbered from 1 without gaps.
void RZSettingLayer::showAccepted() {
    // The table's last row holds the reward for having been invited.
    const auto award =
        RZInviteAwardUserData::createWithIDC(RZDataCache::sharedRZDataCache()->rows<RZInviteAwardData>().size());
    LoadingLayer::showLayer(
        LoadingRewardItemsShowData::create(getLanguageText(kCodeAccepted), award->encorageItemData));
}

// Finds the award by its number of invitations, since the answer names that and not the id that
// was sent. Without a match no window appears, but receive() still reloads the state.
void RZSettingLayer::showReceived(int inviteNum) {
    const auto& awards = RZ::awards().inviteAwardDatas;
    const auto received =
        std::ranges::find_if(awards, [&](const auto& award) { return award->getInviteNum() == inviteNum; });
    if (received == awards.end()) return;
    LoadingLayer::pushLayer(LoadingWaringData::create({.kind = kWarningInviteAward, .data = *received}), true);
}

}  // namespace

// The sprite sheets and the server's data are listed as units to load along with the page, whose
// build() measures a sprite frame straight away.
LoadingData* LoadingSettingData::create() {
    return LoadingData::create(
        {.name = "LoadingSettingData",
         .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform"), spriteSheet("ui-rankpay"),
                   serverRequest<RZ::SetUpViewResponse>(RZ::SetUpViewRequest{})},
         .view = makeScreen<RZSettingLayer>(),
         .sceneTag = kSceneTag});
}
