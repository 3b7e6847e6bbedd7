#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Pictures.h"
#include "Component/RZLabelTTF.h"
#include "Component/RowList.h"
#include "Data/Tips.h"
#include "Protocol/LoadGameNoticeDataRequest.h"
#include "Protocol/LoadGameNoticeDataResponse.h"
#include "Protocol/PVPAvengeRequest.h"
#include "Protocol/PVPReplayRequest.h"
#include "Protocol/ReadGameNoticeDataRequest.h"
#include "Protocol/TakeOutNoticeItemRequest.h"
#include "Protocol/TakeOutWarhouseResultResponse.h"
#include "Protocol/UpdateNoticeItemResponse.h"
#include "Protocol/ZLoadFightScriptResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Mail.h"
#include "UserData/RZCardUserData.h"
#include "Utils/Colors.h"
#include "Utils/Fonts.h"
#include "Utils/Text.h"
#include "Views/arena/FightHosts.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/RZBaseScene.h"
#include "Views/home/Openers.h"

#include <algorithm>
#include <array>

using engine::Ref;

namespace {

constexpr int kSceneTag = 613;
constexpr int kTitle = 500024, kNothing = 501705;
constexpr int kTabTitles[] = {500049, 500017, 500018};
constexpr int kReplay = 500112, kCombatPower = 501011, kRevenge = 501759;

constexpr int kReport = 3;  // letters of this type and above have no gift
constexpr float kTextTop = 0.85f;
constexpr float kGiftEnd = 0.26f;  ///< x where the gift's amount ends and the countdown begins
/// anchors of the buttons, which hang at a corner of the row
constexpr engine::Point kUpperButton{1, 1}, kLowerButton{1, 0};

/// A letter's text may contain one "%d", for the amount of its gift. Other placeholders stay as they are.
std::string textOf(const RZNoticeUserData& letter) {
    std::string text = letter.content;
    if (const auto place = text.find("%d"); place != text.npos) text.replace(place, 2, intToString(letter.count));
    return text;
}

/// The player's mail, with a tab for each kind of letter.
class RZNoticeLayer : public RZBaseScene {
public:
    bool init() override { return initNoneBottom(getLanguageText(kTitle)); }
    void build() override;

private:
    void addTabs();
    void openTab(int index);
    /// Tells the server that the player has seen the letters of this tab.
    void tellRead() const;
    /// Called when letters have been added or removed.
    void takeNews();
    void refushView();
    void dropExpired();

    void fillRow(const Layout& row, const Ref<RZNoticeUserData>& letter);
    void addGift(const Layout& row, const Ref<RZNoticeUserData>& letter);
    void addReport(const Layout& row, const Ref<RZNoticeUserData>& letter);
    /// The button is disabled while a request with this key is open. Without `isUsable`, it is always disabled.
    void addButton(const Layout& row, int titleTip, engine::Point corner, const std::string& key,
                   std::function<void()> onPressed, bool isUsable = true);
    void takeOut(const std::string& guid);
    void fight(const std::string& avengeId);
    void replay(const std::string& avengeId);

    std::array<Ref<RZControlButton>, 3> tabs_;
    int tab_ = 0;
    Ref<RowList> list_;
    Ref<engine::Label> nothing_;
    float rowHeight_ = 0;
    RZ::Records<RZNoticeUserData> shown_;
};

void RZNoticeLayer::build() {
    const Layout page(background_.get());
    const auto [width, height] = background_->getContentSize();
    constexpr float kListHeight = 0.8f, kRowsInView = 4.5f;
    rowHeight_ = height * kListHeight / kRowsInView;
    list_ = RowList::create({width * 0.94f, height * kListHeight}, rowHeight_,
                            [this](const Layout& row, int index) { fillRow(row, shown_[index]); });
    nothing_ = page.text(nothingText(kNothing), {0.5f, 0.5f}, {.size = 40, .box = {0.9f, 0}});
    page.add(list_.get(), {0.5f, 0}, {0.5f, 0});
    addTabs();
    // The first tab is visible from the start, so its letters don't count as new.
    for (const auto& letter : RZ::mail().noticeItems) letter->isRead |= letter->place == 1;
    openTab(0);

    schedule("lifetimes", [this](float) { dropExpired(); });
    hear([this](const RZ::UpdateNoticeItemResponse&) { takeNews(); });
    hear([this](const RZ::LoadGameNoticeDataResponse&) {
        // If the server didn't answer while the page was loading, the label still says so.
        nothing_->setString(getLanguageText(kNothing));
        takeNews();
    });
    hostFights(this, FightKindsEnum::Both);
}

void RZNoticeLayer::addTabs() {
    const Layout page(background_.get());
    const float top = 1 - 0.65f * topBar_->getContentSize().height / background_->getContentSize().height;
    auto* picture = page.picture("tab_panel.png", {0.5f, top}, {0.5f, 1});
    const Layout panel(picture);
    const float pageWidth = 1 / page.widthOf(picture);
    for (int i = 0; i < std::ssize(tabs_); ++i) {
        tabs_[i] = createButton({.frame = "btn_blue_bg.png",
                                 .pressedFrame = "btn_orange1_bg.png",
                                 .disabledFrame = "btn_orange1_bg.png",
                                 .title = getLanguageText(kTabTitles[i]),
                                 .stretch = 3},
                                [this, i] {
                                    openTab(i);
                                    tellRead();
                                });
        tabs_[i]->enableWhile([this, i] { return tab_ != i; });
        tabs_[i]->setNumberAnchorPoint({0.6f, 0.7f});
        panel.add(tabs_[i].get(), {0.5f + 0.3f * pageWidth * static_cast<float>(i - 1), 0.45f});
    }
}

void RZNoticeLayer::openTab(int index) {
    tab_ = index;
    refushView();
    list_->showTop();
}

void RZNoticeLayer::tellRead() const {
    RZ::sendMsg(RZ::ReadGameNoticeDataRequest{static_cast<std::uint8_t>(tab_ + 1)});
}

void RZNoticeLayer::takeNews() {
    const auto isNewHere = [this](const auto& letter) { return letter->place == tab_ + 1 && !letter->isRead; };
    if (std::ranges::any_of(RZ::mail().noticeItems, isNewHere)) tellRead();
    refushView();
}

void RZNoticeLayer::refushView() {
    std::array<int, std::tuple_size_v<decltype(tabs_)>> unread{};
    bool isEmpty = true;
    shown_.clear();
    for (const auto& letter : RZ::mail().noticeItems) {
        if (letter->place < 1 || letter->place > std::ssize(tabs_)) continue;
        const int tab = letter->place - 1;
        if (!letter->isRead) ++unread[tab];
        if (tab != tab_) continue;
        isEmpty = false;
        letter->isRead = true;
        if (letter->count > 0) shown_.push_back(letter);
    }
    for (int i = 0; i < std::ssize(tabs_); ++i) tabs_[i]->setNewCount(unread[i]);
    nothing_->setVisible(isEmpty);
    list_->show(shown_.size());
}

void RZNoticeLayer::dropExpired() {
    const auto isExpired = [](const auto& letter) { return letter->isLifetime && letter->lifetime == 0; };
    if (std::erase_if(RZ::mail().noticeItems, isExpired) > 0) refushView();
}

void RZNoticeLayer::fillRow(const Layout& row, const Ref<RZNoticeUserData>& letter) {
    addCorners(Layout(row.plate("cellbg.png", {1, 1}, {0.5f, 0.5f})), "cell_corner_log.png");
    const bool isReport = letter->type >= kReport;
    // In a report, the winner's name stands at the bottom. The countdown comes above it, and the text above both.
    const float foot = isReport ? 0.25f : 0.1f, countdownHeight = letter->isLifetime ? 0.21f : 0;
    const float width = 0.4f * background_->getContentSize().width / list_->getViewSize().width;
    row.text(textOf(*letter), {0.25f, kTextTop},
             {.size = 25,
              .box = {width, kTextTop - foot - countdownHeight},
              .horizontal = engine::HorizontalAlignment::Left,
              .anchor = {0, 1}});
    if (isReport) {
        addReport(row, letter);
    } else {
        addGift(row, letter);
    }
    if (!letter->isLifetime) return;
    constexpr float kEnd = 0.67f;
    follow(row.text("", {kEnd, foot}, {.color = kWarningRed, .width = kEnd - kGiftEnd, .anchor = {1, 0}}),
           [letter] { return formatDuration(letter->lifetime); });
}

void RZNoticeLayer::addGift(const Layout& row, const Ref<RZNoticeUserData>& letter) {
    const auto* cell = row.add(createItemCellByType(*letter), {0.05f, kTextTop}, {0, 1});
    // The count overlaps the cell's frame: the outline keeps it readable.
    auto* count = row.add(RZLabelTTF::createWithStrokeSize("x " + intToString(letter->count), kBoldFont,
                                                           scaledFontSize(30), kWarningRed, engine::kWhite, 2),
                          {row.widthOf(cell) / 2, row.under(cell).y}, {0, 0.5f});
    shrinkToFit(count, {list_->getViewSize().width * (kGiftEnd - row.widthOf(cell) / 2), 0});
    addButton(row, Tip::Receive, kLowerButton, letter->guid, [this, guid = letter->guid] { takeOut(guid); });
}

void RZNoticeLayer::addButton(const Layout& row, int titleTip, engine::Point corner, const std::string& key,
                              std::function<void()> onPressed, bool isUsable) {
    auto* button = createButton({.title = getLanguageText(titleTip), .stretch = 3.6f}, std::move(onPressed));
    row.add(button, {0.95f, corner.y > 0 ? 0.9f : 0.1f}, corner);
    disableWhileAsked(button, key, [isUsable] { return isUsable; });
}

void RZNoticeLayer::takeOut(const std::string& guid) {
    // The warehouse gets the same answer, and one of its things may have the letter's id. Only the question tells which
    // is meant, so it removes the letter, even if the player has left the page. A refusal doesn't name the letter.
    const std::function<void()> refresh = whileAlive(this, [this] { refushView(); });
    const auto take = [guid, refresh](const RZ::TakeOutWarhouseResultResponse& taken) {
        if (taken.isSuccess && taken.guid != guid) return false;
        if (!taken.isSuccess) RZTipHelper::confirm(taken.errorUnit);
        if (taken.isSuccess) RZ::eraseInVector(RZ::mail().noticeItems, guid);
        refresh();
        return true;
    };
    askServer(RZ::TakeOutNoticeItemRequest{guid},
              {.key = guid, .answers = {take}, .lookAgain = {RZ::LoadGameNoticeDataRequest{}}});
}

/// Asks for a fight against the attacker.
void RZNoticeLayer::fight(const std::string& avengeId) {
    askForFight(this, RZ::PVPAvengeRequest{avengeId}, {.patience = kShortPatience});
}

/// Asks for a replay of the fight. The replay opens by itself when its message comes (see NewsScreens.cpp).
void RZNoticeLayer::replay(const std::string& avengeId) {
    if (avengeId.empty()) return;
    askForFight(this, RZ::PVPReplayRequest{avengeId},
                {.answers = {[](const RZ::ZLoadFightScriptResponse&) {}}, .patience = kShortPatience});
}

void RZNoticeLayer::addReport(const Layout& row, const Ref<RZNoticeUserData>& letter) {
    if (letter->avengeResourID > 0) {
        const auto card = RZCardUserData::createFromRow(letter->avengeResourID);
        row.add(createItemCellByType({.resName = card->getHeadIco(), .icoType = 1}), {0.05f, kTextTop + 0.05f}, {0, 1});
    }
    const Layout::TextLook look{.font = kBoldFont, .size = 25, .width = 0.4f, .anchor = {0, 0.5f}};
    const auto* name = row.text(letter->name, {0.05f, 0.15f}, look);
    const float gap = static_cast<float>(scaledFontSize(25)) / list_->getViewSize().width;
    row.text(fillFormat(getLanguageText(kCombatPower), letter->count), {row.on(name, {1, 0}).x + gap, 0.15f}, look)
        ->setColor(kWarningRed);
    addButton(
        row, kReplay, kUpperButton, kMeeting, [this, id = letter->avengeId] { replay(id); }, letter->isAvenge);
    addButton(
        row, kRevenge, kLowerButton, kMeeting, [this, id = letter->avengeId] { fight(id); }, letter->isAvenge);
}

}  // namespace

LoadingData* LoadingNoticeData::create() {
    // The page opens with the first tab, so the server is told that the letters there have been read.
    RZ::sendMsg(RZ::ReadGameNoticeDataRequest{1});
    std::vector<LoadingDataUnit> units{spriteSheet("ui-cardform"), spriteSheet("ui-common")};
    if (RZ::mail().noticeItems.empty()) {
        units.push_back(serverRequest<RZ::LoadGameNoticeDataResponse>(RZ::LoadGameNoticeDataRequest{}));
    }
    return LoadingData::create({.name = "LoadingNoticeData",
                                .units = std::move(units),
                                .view = makeScreen<RZNoticeLayer>(),
                                .sceneTag = kSceneTag});
}
