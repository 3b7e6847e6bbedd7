/*
 * A popup with three buttons, each with an explanation below it. `build` passes `addWay` a
 * function that creates the next screen's opener; it runs only when its button is pressed, and
 * then the popup closes.
 */
#include "Component/Layout.h"
#include "Data/Tips.h"
#include "Views/arena/Openers.h"
#include "Views/framework/LoadingLayer.h"
#include "Views/framework/RZBaseLayer.h"
#include "Views/map/Openers.h"

namespace {

// The texts after `Loot` are numbered on from 502085, up to `MeetMeans` with 502090. A name
// inserted between them would shift the texts of all that follow.
enum Words { Title = 500007, Loot = 502085, Patrol, Meet, LootMeans, PatrolMeans, MeetMeans };

/// The popup where the player sends a team out to loot or to patrol, or goes to challenge other patrols himself.
class RZEnterLayer : public RZBaseLayer {
public:
    bool init() override { return RZBaseLayer::init(getLanguageText(Title)); }
    void build() override {
        titleLabel_->setColor(engine::kBlack);
        addWay(0.7f, Loot, LootMeans, [] { return LoadingPrepareData::create(PrepareTypeEnum::Loot); });
        addWay(0.5f, Patrol, PatrolMeans, [] { return LoadingPrepareData::create(PrepareTypeEnum::Patrol); });
        addWay(0.3f, Meet, MeetMeans, [] { return LoadingPatrolData::create(); });
    }

private:
    template <class Opener>
    void addWay(float height, int title, int meaning, Opener opener) {
        const Layout panel(background_.get());
        const auto* button = panel.add(createButton({.title = getLanguageText(title), .stretch = 8},
                                                    [this, opener] {
                                                        // The popup closes as cancelled whichever way was
                                                        // taken, so its result doesn't tell which button was
                                                        // pressed.
                                                        LoadingLayer::pushScene(opener());
                                                        doLeave(Closing::Cancelled);
                                                    }),
                                       {0.5f, height});
        // The anchor lies half a text height above the text's upper edge, which leaves a gap below
        // the button that grows with the text.
        panel.text(getLanguageText(meaning), panel.under(button), {.size = 25, .width = 0.85f, .anchor = {0.5f, 1.5f}});
    }
};

}  // namespace

LoadingData* LoadingEnterData::create() {
    return LoadingData::create(
        {.name = "LoadingEnterData", .units = {spriteSheet("ui-common")}, .view = makeScreen<RZEnterLayer>()});
}
