/*
 * Shows a popup for one item with its count before and after use, and below it a section that
 * depends on what the item does: cards to choose, the key of a box, or a bar. build() settles the
 * kind of use once, show() creates the whole content, and a scheduled check calls show() again
 * when isOutdated() finds that the content no longer fits. The sections report through isOfUse_
 * whether the button may be pressed. A press leads to openShop() if the player had none of the
 * item when the content was built, and otherwise to use(), which sends boxes through openBox() and
 * other items through the callback in ask_.
 */
#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZPropNumber.h"
#include "Component/cards/RZCardListSprite.h"
#include "Data/Ids.h"
#include "Data/ItemType.h"
#include "Data/Tips.h"
#include "Protocol/LockBoxAwardRecRequest.h"
#include "Protocol/LockBoxAwardRecResponse.h"
#include "UserData/Bag.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Colors.h"
#include "Utils/Sounds.h"
#include "Utils/Text.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/Questions.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/ItemParts.h"
#include "Views/shop/Openers.h"
#include "engine/actions/Actions.h"

#include <algorithm>

namespace {

/// Shows a banner, and then what was in the box. The rewards are copied, since the next box may replace them before the
/// banner ends.
void tell(const RZ::LockBoxAwardRecResponse& box) {
    if (!box.isSuccess) return RZTipHelper::rise(box.errorUnit, LoadingLayer::getTopScene());
    LoadingData* banner = LoadingStreamerData::create(kStreamerChest);
    // The callback ignores its argument, so the rewards appear however the banner was closed.
    banner->closeFunc = [rewards = RZ::bag().openBoxItems](int) {
        LoadingLayer::showLayer(LoadingOpenBoxData::create(rewards));
    };
    LoadingLayer::showLayer(banner);
}

/// Opens the box, and shows what was in it or why it can't be opened.
void openBox(const RZ::LockBoxAwardRecRequest& request) {
    // The handler captures nothing of the popup, because use() leaves the popup right after this
    // call and the answer comes later. The key is the one that the popup's button watches through
    // disableWhileAsked.
    askServer(request, {.key = kItemUse, .answers = {[](const RZ::LockBoxAwardRecResponse& box) { tell(box); }}});
}

enum Words {
    Title = 500006,
    ChooseSomebody = 501610,
    NobodyNeedsIt = 501611,
    NobodyChosen = 501612,
    Stamina = 501613,
    Energy = 501614
};

constexpr auto kMiddle = engine::VerticalAlignment::Center;
constexpr engine::Color kGreen{0, 255, 0};
/// Id of the item that revives all cards. The player doesn't choose cards for it.
constexpr int kRevivesAll = 30013402;

/// What using an item does, which decides what the popup shows.
enum class Use {
    Plain,
    Heals,  ///< the player picks the cards
    Revives,
    GivesStamina,
    GivesEnergy,
    Opens,  ///< opens a box, in most cases with a key
};

// The order of the checks matters. The item that revives all cards must be caught before its
// subtype is read, or it could be taken for one that needs chosen cards. Unknown subtypes count as
// Plain and are sent without targets.
Use useOf(const RZItemUserData& item) {
    if (item.getItemType() == ItemType::LockedBox) return Use::Opens;
    if (item.resIDC == kRevivesAll) return Use::Plain;
    switch (item.getCfgdata()->getItemSubType()) {
        case ItemSubType::Heals:
            return Use::Heals;
        case ItemSubType::GivesStamina:
            return Use::GivesStamina;
        case ItemSubType::GivesEnergy:
            return Use::GivesEnergy;
        case ItemSubType::Revives:
            return Use::Revives;
        default:
            return Use::Plain;
    }
}

// Any use other than Heals is treated as reviving, so the result means something only for these
// two. With a maximum of 100, healing accepts 1 to 99 hit points: 0 needs reviving, and 100 has
// nothing to heal. Reviving accepts 0 and below.
bool canHelp(Use use, const RZCardUserData& card) {
    const bool hasFallen = card.currentHP <= 0;
    return use == Use::Heals ? !hasFallen && card.currentHP < card.HP : hasFallen;
}

/// The cards that the item can heal or revive. The card that has lost the most hit points comes first. When reviving,
/// the hero comes before all others.
RZ::Records<RZCardUserData> findPatients(Use use) {
    // This reorders the player's own list, not a copy. The filter below keeps that order.
    RZ::player().sortCardsByWounds();
    RZ::Records<RZCardUserData> patients;
    std::ranges::copy_if(RZ::player().cardUserDatas, std::back_inserter(patients),
                         [use](const auto& card) { return canHelp(use, *card); });
    // The partition is stable, so the others stay sorted by wounds: A, hero, B becomes hero, A, B.
    if (use == Use::Revives) std::ranges::stable_partition(patients, &RZCardUserData::isMainCard);
    return patients;
}

class RZUseItemLayer : public RZBaseLayer {
public:
    RZUseItemLayer(engine::Ref<RZItemUserData> item, std::function<void(const RZ::UseItemRequest&)> use)
        : item_(std::move(item)), ask_(std::move(use)) {}

    // The item may be null. The popup then has a general title, and build() adds nothing.
    bool init() override { return RZBaseLayer::init(item_ ? item_->name : getLanguageText(Title)); }

    void build() override {
        // Without an item the check below isn't scheduled either, so isOutdated() and show() can
        // rely on item_.
        if (!item_) return;
        use_ = useOf(*item_);
        show();
        // An earlier item may take effect only while the popup is open.
        schedule("news", [this](float) {
            // A popup that is already closing keeps its content.
            if (isLeaving_ || !isOutdated()) return;
            show();
            // Must follow show(), which has replaced the button that useButton_ pointed to.
            useButton_->disableUntilSeen();
        });
    }

private:
    /// Whether the item has been used up in part, or no longer helps a visible card. Items that the player gets change
    /// nothing, since the button must not turn from buying to using under his finger.
    bool isOutdated() const {
        // If 5 are shown, a count of 4 makes the content outdated, but 6 doesn't. For items
        // without cards the list is empty and all_of is true, so only the count matters.
        return RZ::Bag::countOf(*item_) < count_ ||
               !std::ranges::all_of(shownPatients_, [this](const auto& card) { return canHelp(use_, *card); });
    }

    // Builds the content from nothing, at first and after each change, so all state that depends
    // on it is reset here. The sections then fill in what applies to the item.
    void show() {
        if (content_) content_->removeFromParent();
        content_ = engine::Node::create();
        content_->setContentSize(background_->getContentSize());
        background_->addChild(content_.get());
        // Has to be null unless showPatients() sets it again: countUsed() and use() take any other
        // value to mean that a list of cards is on the screen.
        patients_ = nullptr;
        shownPatients_.clear();
        // Stays true unless a section below finds a reason against it. The sections are skipped
        // when the player has none, so buying stays possible even with a full bar or no wounded
        // card.
        isOfUse_ = true;
        count_ = RZ::Bag::countOf(*item_);
        const int count = count_;
        const bool hasAny = count > 0;
        const Layout panel(content_.get());
        constexpr float kTitleHeight = 0.89f;
        panel.move(titleLabel_.get(), {0.5f, kTitleHeight});
        // This item shows no cards, so its parts sit lower, each by a different multiple. The
        // plate moves by 3.5 * 0.05 = 0.175, from 0.5 to 0.325.
        const float lower = item_->resIDC == kRevivesAll ? 0.05f : 0;
        panel.add(createItemCellByType(*item_, {.scale = 1.76f}), {0.5f, kTitleHeight - 2 * lower}, {0.5f, 1.1f});
        countPlate_ = panel.plate("prop_border.png", {0.5f, panel.fromWidth(0.1f)}, {0.5f, 0.5f - 3.5f * lower});
        // Needs the plate first, because the plate's upper edge is passed on as a limit for the
        // text.
        addItemText(panel, item_->getDescription(), {0.5f, 0.58f - 3 * lower}, 30, panel.on(countPlate_, {0, 1}).y);
        // Follows the player's choice of cards: with 5 items and 3 chosen cards the second count
        // is 2. With none left it is 0, not the -1 that count - 1 would give.
        follow(addCountChange(countPlate_, count), [this, count] { return count > 0 ? count - countUsed() : 0; });
        auto* button =
            createButton({.title = getLanguageText(hasAny ? Tip::Use : Tip::Buy), .stretch = 6, .arrow = kUIArrowLeft},
                         [this, hasAny] {
                             if (hasAny) {
                                 use();
                             } else {
                                 openShop();
                             }
                         });
        useButton_ = panel.add(button, {0.5f, 0.12f});
        // The condition is read again later, so the sections can still change isOfUse_ after this
        // line.
        disableWhileAsked(button, kItemUse, [this] { return isOfUse_; });
        if (!hasAny) return;
        switch (use_) {
            case Use::Heals:
            case Use::Revives:
                return showPatients(panel);
            case Use::Opens:
                return showKey(panel);
            case Use::GivesStamina:
                return showStamina(panel);
            case Use::GivesEnergy:
                return showEnergy(panel);
            case Use::Plain:
                break;
        }
    }

    // Each chosen card takes one item, so this is 0 while no card is chosen. Without a list of
    // cards, a use takes one.
    int countUsed() const { return patients_ ? static_cast<int>(patients_->getSelectDatas().size()) : 1; }

    /// Adds the item's count before and after its use. Returns the label with the second count.
    static engine::Label* addCountChange(engine::Node* plate, int count) {
        const Layout row(plate);
        return addCounts(row, row.picture("item_numico.png", {0.1f, 0.5f}), count, count - 1, kNumberFont);
    }

    void showPatients(const Layout& panel) {
        // Also kept in shownPatients_, so that isOutdated() can test the very cards on the screen.
        const RZ::Records<RZCardUserData> cards = shownPatients_ = findPatients(use_);
        isOfUse_ = !cards.empty();
        const auto caption = [&](int tip, engine::Point at) {
            panel.add(RZLabelTTF::createCaption(getLanguageText(tip), 30, kGreen), at, {0.5f, 1});
        };
        // Returns with patients_ still null and the button disabled through isOfUse_.
        if (cards.empty()) return caption(NobodyNeedsIt, {0.5f, panel.fromWidth(0.45f)});
        patients_ = RZCardListSprite::createWithData(cards, 0.6f);
        patients_->setCanChecked(true);
        panel.add(patients_, {0.5f, 0.3f});
        // Half the arrow's width is added so that its outer edge lies at 0.08. An arrow 0.06 wide
        // gets its center at 0.11.
        addPageArrows(panel, patients_->getContentView(), {0.08f + panel.sizeOf("arrow_r2.png").width / 2, 0.3f}, "2");
        // Page 0 has the card that findPatients() put first, so the list turns there before the
        // current card is selected.
        patients_->pageView(0);
        patients_->selecedCurrent();
        caption(ChooseSomebody, panel.under(countPlate_));

        hint_ = panel.text(getLanguageText(NobodyChosen), {0.5f, panel.fromWidth(0.49f)},
                           {.font = kTitleFont, .color = kWarningRed});
        // Invisible until askForPatients() fades it in.
        hint_->setOpacity(0);
        if (RZ::missions().getMissionById(MissionId::Healing)) useButton_->createUIArraw();
    }

    void showKey(const Layout& panel) {
        const int id = item_->getCfgdata()->getShardCardID();
        // A box without a key can be opened as it is, so isOfUse_ stays true.
        if (id == 0) return;
        const RZItemUserData* key = RZ::bag().getItemUserDataById(id);
        // One key opens one box. Without a key the button is disabled, and a message replaces the
        // key's picture and counts.
        isOfUse_ = key->count >= 1;
        if (!isOfUse_) {
            panel.text(formatString("%s数量不足,请前往商店购买", key->name.c_str()), {0.5f, 0.35f},
                       {.color = kWarningRed, .box = {0.7f, 0.2f}, .vertical = kMiddle});
            return;
        }
        const engine::Node* cell = panel.add(createItemCellByType(*key, {.scale = 1.2f}), {0.5f, 0.47f}, {0.5f, 1});
        const float foot = panel.under(cell).y;
        const engine::Size size{0.5f, 2 * panel.sizeOf("item_numico.png").height};
        engine::Node* plate = panel.plate("prop_border.png", size, {0.5f, foot - 0.8f * kItemTextHeight});
        addCountChange(plate, key->count);
        addItemText(panel, key->getDescription(), {0.5f, foot - 0.3f * kItemTextHeight}, 25, panel.on(plate, {0, 1}).y);
    }

    void showStamina(const Layout& panel) {
        panel.picture("fico_tili.png", {0.17f, kBarHeight}, {0, 0.5f})->setScale(1.8f);
        showBar(panel, Stamina, "propinfo_ybar.png", [] { return std::pair(RZ::player().act, RZ::player().actMax); });
    }
    void showEnergy(const Layout& panel) {
        panel.picture("fico_jinli.png", {0.17f, kBarHeight})->setScale(2);
        showBar(panel, Energy, "propinfo_rbar.png",
                [] { return std::pair(RZ::player().energy, RZ::player().energyMax); });
    }
    /// Adds a bar with the value that the item restores. `read` returns the value and its maximum. The bar also follows
    /// the value when it refills over time.
    void showBar(const Layout& panel, int captionTip, const std::string& frame, std::pair<int, int> (*read)()) {
        panel.text(getLanguageText(captionTip), {0.5f, 0.37f}, {.font = kTitleFont});
        // Only the maximum is needed to create the bar. The value comes from follow() below, which
        // updates the maximum as well.
        auto* bar = panel.add(RZPropNumber::create("propinfo_bg.png", frame, "", kPropNumberBar, read().second),
                              {0.52f, kBarHeight});
        bar->setScale(1.8f);
        bar->setLabelType(kPropNumberValueOfMax);
        follow(bar, read, [this](RZPropNumber* shown, const auto& now) {
            const auto [value, maxValue] = now;
            shown->setValue(value, maxValue);
            // Keeps the button in step with the bar: at 119 of 120 the item can be used, at 120 or
            // above it can't.
            isOfUse_ = value < maxValue;
        });
    }

    void openShop() {
        LoadingLayer::pushScene(LoadingShopData::create());
        // Leaves as well, because this button would go on leading to the shop after a purchase:
        // isOutdated() ignores a count that has grown.
        doLeave(Closing::Used);
    }

    void use() {
        if (use_ == Use::Opens) {
            openBox({item_->guid});
            // Closes as Cancelled and not as Used, since the box has its own request and doesn't
            // go through ask_.
            return doLeave(Closing::Cancelled);
        }
        RZ::UseItemRequest request{.itemGuid = item_->guid};
        if (patients_) {
            for (const auto& card : patients_->getSelectDatas()) request.targetGuids.push_back(card->guid);
            // Sends nothing and keeps the popup open. The sound comes after this check, so it
            // plays only when a request follows. Items without a list of cards skip this block and
            // are sent with no targets.
            if (request.targetGuids.empty()) return askForPatients();
            playEffect(use_ == Use::Heals ? "audio/skill_heal_sound.mp3" : "audio/skill_reborn_sound.mp3");
        }
        // Comes before leaving, since ask_ belongs to this layer.
        ask_(request);
        doLeave(Closing::Used);
    }

    void askForPatients() {
        // Another press restarts the two seconds of fading in, waiting and fading out, instead of
        // running a second sequence at the same time. The hint exists whenever patients_ is set,
        // which use() has checked.
        hint_->stopAllActions();
        hint_->runAction(engine::Sequence::create(engine::FadeIn::create(0.5f), engine::DelayTime::create(1),
                                                  engine::FadeOut::create(0.5f)));
    }

    engine::Ref<RZItemUserData> item_;
    const std::function<void(const RZ::UseItemRequest&)> ask_;
    static constexpr float kBarHeight = 0.3f;

    Use use_ = Use::Plain;
    bool isOfUse_ = true;  ///< whether using the item would do anything now
    engine::Ref<engine::Node> content_;
    int count_ = 0;                              ///< how many of the item the content shows
    RZ::Records<RZCardUserData> shownPatients_;  ///< the cards that the player can choose
    // This pointer and the three below don't own their nodes. The nodes belong to content_, so the
    // pointers are stale once show() has removed it, until they are set again.
    engine::Node* countPlate_ = nullptr;
    RZControlButton* useButton_ = nullptr;
    RZCardListSprite* patients_ = nullptr;
    engine::Label* hint_ = nullptr;
};

}  // namespace

// An empty `use` is replaced by useItem, so the layer can call ask_ without testing it. Calling an
// empty std::function would throw.
LoadingData* LoadingUseItemData::create(engine::Ref<RZItemUserData> item,
                                        std::function<void(const RZ::UseItemRequest&)> use) {
    return LoadingData::create({.name = "LoadingUseItemData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<RZUseItemLayer>(std::move(item), use ? std::move(use) : useItem)});
}
