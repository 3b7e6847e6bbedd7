/*
 * Shows the stages of one area in a popup, with the monsters of the selected stage and the ways to
 * play it. The selection isn't kept here but in the area's `currentMap`: the list of stages writes
 * it, and the buttons read it at the moment of the press, so they follow a later choice.
 * `setMapUserData` brings the button's title and the strip of monsters in line with it. It writes
 * to the button from `addStageButton`, so that has to run first.
 */
#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Component/RZListSelSprite.h"
#include "Component/Stack.h"
#include "Data/CardTables.h"
#include "Data/Ids.h"
#include "Data/RZDataCache.h"
#include "Data/Tips.h"
#include "Utils/Resources.h"
#include "Utils/Text.h"
#include "Views/cards/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/map/Openers.h"
#include "engine/controls/ScrollView.h"

using engine::Ref;
using engine::Size;
using engine::Sprite;

namespace {

enum Words { Stage = 501502, Monsters = 501503, Sweep = 501787 };

/// A popup with the stages of an area, and the monsters of the selected stage.
class RZAreaSelLayer : public RZBaseLayer {
public:
    explicit RZAreaSelLayer(Ref<RZZoneUserData> area) : area_(std::move(area)) {}
    using RZBaseLayer::init;

    void build() override {
        const Layout panel(background_.get());
        titleLabel_->setString(area_->getName());
        titleLabel_->setColor(engine::kWhite);
        panel.move(titleLabel_.get(), {0.5f, 0.88f});
        Sprite* picture = Sprite::create(getResourcePath("map/" + area_->getCfgdata()->getAreaPicture()));
        panel.add(picture, {0.5f, 0.73f});
        const RZMapUserData* stage = area_->currentMap;
        if (stage && stage->getCfgdata()->getEliteCheckpoint() == 1) {
            Layout(picture).picture("elite_label.png", {1, 1}, {1, 1});
        }

        addStageButton();
        addMonsterStrip();
        addWays();
        setMapUserData(area_->currentMap);
    }

private:
    void addStageButton() {
        const Layout panel(background_.get());
        stages_ = createButton({.frame = "sel_btnbg.png", .fontSize = 25}, [this] { toggleList(); });
        // Aligned on the left, so that short and long names start at the same place.
        stages_->getTitleLabel()->setAnchorPoint({0, 0.5f});
        // The title ends at the arrow.
        shrinkToFit(stages_->getTitleLabel(), {stages_->getContentSize().width * 0.36f, 0});
        panel.add(stages_.get(), {0.5f, 0.54f});
        const Layout on(stages_.get());
        on.add(RZLabelTTF::createCaption(getLanguageText(Stage), 40), {0.25f, 0.5f});
        on.picture("ico_dowmarrow.png", {0.95f, 0.5f}, {1, 0.5f});
    }

    void addMonsterStrip() {
        const Layout panel(background_.get());
        const auto* frame = panel.plate("area_panel.png", {0.87f, 0.3f}, {0.5f, 0.48f}, {0.5f, 1});
        constexpr engine::Color kAmber{230, 190, 33};
        panel.add(RZLabelTTF::createWithStrokeSize(getLanguageText(Monsters), kTitleFont, scaledFontSize(25), kAmber,
                                                   engine::kBlack, 2),
                  panel.on(frame, {0.5f, 0.95f}), {0.5f, 1});
    }

    /// Adds the button to walk through the stage. If the area is cleared and the stage costs stamina, also adds one to
    /// sweep it.
    void addWays() {
        const Layout panel(background_.get());
        const RZMapUserData* stage = area_->currentMap;
        // `stage` is tested before its row is read, as an area may have no current stage. That
        // test also means that the sweep button is made only when there is a stage to sweep.
        const bool canSweep = !area_->isLast && stage && stage->getCfgdata()->getPhysicalConsume() > 0;
        // Both buttons share this style, and only the title changes between them.
        ButtonStyle style{.title = getLanguageText(Tip::Confirm), .stretch = 4.5f, .functionId = Function::ChooseStage};
        // The stage is read when the button is pressed, not when it is made, since the player may
        // have chosen another one from the list by then.
        RZControlButton* fight = createButton(style, [this] {
            if (area_->currentMap) LoadingLayer::replaceScene(LoadingPrepareData::create(area_->currentMap));
        });
        // Alone, the button stands in the middle; with the one for sweeping at 0.7, it moves to
        // 0.3. Without a stage it is visible but disabled.
        panel.add(fight, {canSweep ? 0.3f : 0.5f, 0.12f})->setEnabled(stage != nullptr);
        if (!canSweep) return;
        style.title = getLanguageText(Sweep);
        panel.add(
            createButton(
                style, [this] { LoadingLayer::showLayer(LoadingSweepData::create(area_->currentMap->resIDC), this); }),
            {0.7f, 0.12f});
    }

    // With null, the old strip goes and the title stays as it is.
    void setMapUserData(const RZMapUserData* stage) {
        if (monsters_) monsters_->removeFromParent();
        if (!stage) return;
        stages_->setTitle(stage->getCfgdata()->getName());

        // Half a frame of space on the left, since the frames are wider than their cells.
        auto* margin = engine::Node::create();
        margin->setContentSize({Sprite::createWithSpriteFrameName("ico_sborder.png")->getContentSize().width / 2, 0});
        // The margin comes first and is always there, so `cells.back()` below is valid even if the
        // stage has no known monster. The strip then has the margin's height, 0.
        std::vector<engine::Node*> cells{margin};
        // "101;102" gives two cells. An id without a row in the card table is left out.
        for (const int id : splitToNumbers(stage->getCfgdata()->getBattleMonster(), ';')) {
            const auto* kind = RZDataCache::sharedRZDataCache()->row<RZCardPropInfoData>(id);
            if (!kind) continue;
            cells.push_back(createMonster(*kind));
        }
        // The strip hangs below the frame's caption.
        const Layout panel(background_.get());
        monsters_ = createStrip({background_->getContentSize().width, cells.back()->getContentSize().height}, cells);
        panel.add(monsters_.get(), {0, 0.4f}, {0, 1});
    }

    // The handler keeps the address of `kind`, so the row must live longer than the cell. The
    // caller passes a row of the shared data cache.
    engine::Node* createMonster(const RZCardPropInfoData& kind) {
        const Size border = Sprite::createWithSpriteFrameName("ico_sborder.png")->getContentSize();
        // An RZControlButton cancels the press when the finger moves away, so a swipe over the strip opens nothing.
        auto* cell = RZControlButton::create(nullptr, nullptr, 0);
        // The cell is a fifth higher than the frame, and the picture hangs from 1 / 1.2 of its
        // height. With a frame 120 high, the cell has 144 and the picture's top is at 120, which
        // leaves 24 free above it.
        cell->setContentSize({border.width, border.height * 1.2f});
        PressAction(this, [this, &kind] { LoadingLayer::showLayer(LoadingCardData::create(&kind), this); }).addTo(cell);
        const Layout place(cell);
        const Sprite* picture =
            place.add(Sprite::create(getResourcePath("ico/" + kind.getResName())), {0.5f, 1 / 1.2f}, {0.5f, 1});
        // Centred on the picture and slightly enlarged, so the frame reaches over the cell's
        // sides; the margin in `setMapUserData` makes room for that.
        place.picture("ico_sborder.png", place.on(picture, {0.5f, 0.5f}))->setScale(1.15f);
        return cell;
    }

    void toggleList() {
        std::vector<RZSelData> entries;
        for (int i = 0; i < std::ssize(area_->mapUserDatas); ++i) {
            // An entry carries the stage's index in the area, not its row in the list, because
            // locked stages are left out. If the second of three stages is locked, the entries
            // hold 0 and 2, and `getMapByIndex` gets that number back.
            const RZMapUserData& stage = *area_->mapUserDatas[i];
            if (stage.isUnLock) entries.push_back({i, stage.getCfgdata()->getName(), &stage == area_->currentMap});
        }
        RZListSelSprite::toggle(background_.get(), 0, std::move(entries), [this](const RZSelData& entry) {
            // The area is changed first, since the buttons read the stage from there, and then the
            // popup is brought in line.
            area_->currentMap = area_->getMapByIndex(entry.value);
            setMapUserData(area_->currentMap);
        });
    }

    const Ref<RZZoneUserData> area_;
    Ref<RZControlButton> stages_;
    // Null until a stage is shown, and replaced with each selection.
    Ref<engine::ScrollView> monsters_;
};

}  // namespace

LoadingData* LoadingAreaSelData::create(Ref<RZZoneUserData> area) {
    return LoadingData::create({
        .name = "LoadingAreaSelData",
        .units = {spriteSheet("ui-zone"), spriteSheet("ui-common")},
        .view = makeScreen<RZAreaSelLayer>(std::move(area)),
    });
}
