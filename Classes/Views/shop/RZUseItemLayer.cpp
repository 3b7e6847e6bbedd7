#include "Component/Follow.h"
#include "Component/ItemCells.h"
#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZPropNumber.h"
#include "Component/cards/RZCPropSprite.h"
#include "Component/cards/RZCardListSprite.h"
#include "Data/Ids.h"
#include "Data/Tips.h"
#include "Protocol/LockBoxAwardRecRequest.h"
#include "Protocol/LockBoxAwardRecResponse.h"
#include "UserData/Bag.h"
#include "UserData/Missions.h"
#include "UserData/RZRoleUserData.h"
#include "Utils/Sounds.h"
#include "Utils/Text.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/Outcomes.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/Questions.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/shop/CountChange.h"
#include "Views/shop/Openers.h"
#include "engine/actions/Actions.h"

#include <algorithm>

namespace {

/// The next box may be open before the banner of this one has gone.
void tell(const RZ::LockBoxAwardRecResponse& box) {
    if (!box.isSuccess) return RZTipHelper::rise(box.errorUnit, LoadingLayer::getTopScene());
    LoadingData* banner = LoadingStreamerData::create(kStreamerChest);
    banner->closeFunc = [rewards = RZ::bag().openBoxItems](int) {
        LoadingLayer::showLayer(LoadingOpenBoxData::create(rewards));
    };
    LoadingLayer::showLayer(banner);
}

/// Shows what was in the box, or says why it stays closed.
void openBox(const RZ::LockBoxAwardRecRequest& request) {
    askServer(request, {.key = kItemUse, .answers = {[](const RZ::LockBoxAwardRecResponse& box) { tell(box); }}});
}

enum Words {
    Title = 500006,
    ChooseSomebody = 501610,
    NobodyNeedsIt = 501611,
    NobodyChosen = 501612,
    Stamina = 501613,
    Energy = 501614,
    Chosen = 501620
};

constexpr auto kMiddle = engine::VerticalAlignment::Center;
constexpr engine::Color kRed{200, 20, 10};

/// What the player has to say, or to have, before he can use an item.
enum class Use {
    Plain,
    Heals,  ///< the cards that he picks
    Revives,
    GivesStamina,
    GivesEnergy,
    Opens,  ///< with a key, for most
};

Use useOf(const RZItemUserData& item) {
    constexpr int kRevivesAll = 30013402;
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

/// The worst off first. The hero comes before everybody when he has fallen.
RZ::Records<RZCardUserData> findPatients(Use use) {
    RZ::Records<RZCardUserData> patients;
    for (const auto& card : RZ::player().cardUserDatas) {
        const bool hasFallen = card->currentHP <= 0;
        const bool isHurt = !hasFallen && card->currentHP < card->HP;
        if (use == Use::Heals ? isHurt : hasFallen) patients.push_back(card);
    }
    RZ::sortInVector(patients, &RZCardUserData::sortCurrentHPComp);
    if (use == Use::Revives) std::ranges::stable_partition(patients, &RZCardUserData::isMainCard);
    return patients;
}

std::string describe(const RZCardUserData& card) {
    return card.getName() + "  " + getAttributeName("propico_hp.png") + " " +
           formatString("%d/%d", card.currentHP, card.HP);
}

/// They may be on other pages of the list.
std::string tellChosen(const RZ::Records<RZCardUserData>& cards) {
    std::string names;
    for (const auto& card : cards) names += (names.empty() ? "" : "、") + card->getName();
    return names.empty() ? getLanguageText(NobodyChosen) : fillFormat(getLanguageText(Chosen), names);
}

/// Lets the player use an item of his bag.
class RZUseItemLayer : public RZBaseLayer {
public:
    RZUseItemLayer(engine::Ref<RZItemUserData> item, std::function<void(const RZ::UseItemRequest&)> use)
        : item_(std::move(item)), ask_(std::move(use)) {}

    bool init() override { return RZBaseLayer::init(item_ ? item_->name : getLanguageText(Title)); }

    void build() override {
        if (!item_) return;
        use_ = useOf(*item_);
        const int count = RZ::Bag::countOf(*item_);
        const bool hasAny = count > 0;
        const Layout panel(background_.get());
        // Alone on the panel, it takes more of it.
        const float lower = use_ == Use::Plain ? 0.06f : 0;
        panel.add(createItemCellByType(*item_, {.scale = 1.5f}), {0.5f, 0.73f - lower});
        panel.text(item_->getDescription(), {0.5f, 0.6f - lower * 2}, {.box = {0.76f, 0.09f}, .vertical = kMiddle});
        addCountChange(panel, {0.5f, 0.52f - lower * 3}, count,
                       [this, count] { return count > 0 ? count - countUsed() : 0; });
        useButton_ = panel.add(
            createButton({.title = getLanguageText(hasAny ? Tip::Use : Tip::Buy), .stretch = 6, .arrow = kUIArrowLeft},
                         [this] { use(); }),
            {0.5f, 0.1f});
        // Whoever has opened it leads to the shop.
        if (!hasAny) return;
        switch (use_) {
            case Use::Heals:
            case Use::Revives:
                return showPatients(panel);
            case Use::Opens:
                return showKey(panel);
            case Use::GivesStamina:
                return showBar(panel, Stamina, "fico_tili.png", "propinfo_ybar.png", RZ::player().act,
                               RZ::player().actMax);
            case Use::GivesEnergy:
                return showBar(panel, Energy, "fico_jinli.png", "propinfo_rbar.png", RZ::player().energy,
                               RZ::player().energyMax);
            case Use::Plain:
                break;
        }
    }

private:
    int countUsed() const { return patients_ ? static_cast<int>(patients_->getSelectDatas().size()) : 1; }

    void showPatients(const Layout& panel) {
        const RZ::Records<RZCardUserData> cards = findPatients(use_);
        const auto caption = [&](int tip, float height) {
            panel.add(RZLabelTTF::createCaption(getLanguageText(tip), 30, {0, 255, 0}), {0.5f, height});
        };
        if (cards.empty()) {
            caption(NobodyNeedsIt, 0.3f);
            useButton_->setEnabled(false);
            return;
        }
        caption(ChooseSomebody, 0.46f);
        patients_ = RZCardListSprite::createWithData(cards, 0.5f);
        patients_->setCanChecked(true);
        panel.add(patients_, {0.5f, 0.3f});
        addPageArrows(panel, patients_->getContentView(), {0.13f, 0.3f}, "2");
        patients_->pageView(0);
        patients_->selecedCurrent();
        const Layout::TextLook look{.size = 25, .width = 0.74f};
        follow(panel.text("", {0.5f, 0.422f}, look),
               [this, cards] { return describe(*cards[patients_->getContentViewIndex()]); });
        follow(panel.text("", {0.5f, 0.165f}, look), [this] { return tellChosen(patients_->getSelectDatas()); });

        hint_ =
            panel.text(getLanguageText(NobodyChosen), {0.5f, 0.3f}, {.font = kTitleFont, .size = 36, .color = kRed});
        hint_->setOpacity(0);
        if (RZ::missions().getMissionById(MissionId::Healing)) useButton_->createUIArraw();
    }

    void showKey(const Layout& panel) {
        const int id = item_->getCfgdata()->getShardCardID();
        if (id == 0) return;
        const RZItemUserData* key = RZ::bag().getItemUserDataById(id);
        if (key->count < 1) {
            panel.text(formatString("%s数量不足,请前往商店购买", key->name.c_str()), {0.5f, 0.33f},
                       {.color = kRed, .box = {0.7f, 0.2f}, .vertical = kMiddle});
            useButton_->setEnabled(false);
            return;
        }
        panel.add(createItemCellByType(*key, {.scale = 1.1f}), {0.5f, 0.41f});
        panel.text(key->getDescription(), {0.5f, 0.31f}, {.size = 25, .box = {0.76f, 0.08f}, .vertical = kMiddle});
        addCountChange(panel, {0.5f, 0.23f}, key->count, [left = key->count - 1] { return left; });
    }

    void showBar(const Layout& panel, int captionTip, const std::string& icon, const std::string& barFrame, int value,
                 int maxValue) {
        panel.text(getLanguageText(captionTip), {0.5f, 0.37f}, {.font = kTitleFont});
        panel.picture(icon, {0.19f, 0.3f})->setScale(1.7f);
        auto* bar =
            panel.add(RZPropNumber::create("propinfo_bg.png", barFrame, "", kPropNumberBar, maxValue), {0.54f, 0.3f});
        bar->setScale(1.8f);
        bar->setLabelType(kPropNumberValueOfMax);
        bar->scaleLabel(0.65f);
        bar->setValue(value);
        if (value >= maxValue && RZ::Bag::countOf(*item_) >= 1) useButton_->setEnabled(false);
    }

    void use() {
        // One after the other.
        if (isAsked(kItemUse)) return;
        if (use_ == Use::Opens) {
            openBox({item_->guid});
            return doLeave(Closing::Cancelled);
        }
        RZ::UseItemRequest request{.itemGuid = item_->guid};
        if (patients_) {
            for (const auto& card : patients_->getSelectDatas()) request.targetGuids.push_back(card->guid);
            if (request.targetGuids.empty()) return askForPatients();
            playEffect(use_ == Use::Heals ? "audio/skill_heal_sound.mp3" : "audio/skill_reborn_sound.mp3");
        }
        ask_(request);
        doLeave(0);
    }

    void askForPatients() {
        hint_->stopAllActions();
        hint_->runAction(engine::Sequence::create(engine::FadeIn::create(0.5f), engine::DelayTime::create(1),
                                                  engine::FadeOut::create(0.5f)));
    }

    engine::Ref<RZItemUserData> item_;
    const std::function<void(const RZ::UseItemRequest&)> ask_;
    Use use_ = Use::Plain;
    RZControlButton* useButton_ = nullptr;
    RZCardListSprite* patients_ = nullptr;
    engine::Label* hint_ = nullptr;
};

}  // namespace

LoadingData* LoadingUseItemData::create(engine::Ref<RZItemUserData> item,
                                        std::function<void(const RZ::UseItemRequest&)> use) {
    return LoadingData::create({.name = "LoadingUseItemData",
                                .units = {spriteSheet("ui-common"), spriteSheet("ui-cardform")},
                                .view = makeScreen<RZUseItemLayer>(std::move(item), use ? std::move(use) : useItem)});
}
