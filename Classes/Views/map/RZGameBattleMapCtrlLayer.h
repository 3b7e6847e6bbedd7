#pragma once

#include "UserData/RZItemUserData.h"
#include "Views/map/MapActions.h"
#include "Views/map/MapFighters.h"
#include "Views/map/MissionPanel.h"

#include <functional>
#include <string>
#include <vector>

/// What the player steers with on an adventure map, and what he sees of himself there: the bars above, his main
/// mission, his team, and the buttons along the lower edge with their menus.
class RZGameBattleMapCtrlLayer : public engine::Node, public engine::TouchDelegate {
public:
    /// For a map, which places them on its page and outlives them.
    static RZGameBattleMapCtrlLayer* create(MapActions* map, const std::vector<RZ::FightUnit>& fighters) {
        return engine::createObject<RZGameBattleMapCtrlLayer>(map, fighters);
    }
    bool init(MapActions* map, const std::vector<RZ::FightUnit>& fighters);

    MapFighters& getFighters() { return *fighters_; }
    void refreshMissionPanel();

    /// What a lesson leads the player to. Until he has followed it, no other button can be pressed.
    enum class Focus { None, Menu, Overview, Card };
    Focus getFocus() const;

    /// Something that was opened from here is in the player's way. The smaller menus aren't.
    bool getIsShowLayer() const {
        return screen_.get() || (openMenu_ && openMenu_->getTag() == static_cast<int>(Menu::Main));
    }
    /// All have fallen. Offers what helps them up. Whoever has none and wants none is offered the way out, unless his
    /// menu leads there.
    void helpFallen();

    /// What a button on the map does. Nothing happens while the player has to wait for something, and the menu that
    /// was open closes.
    using Pressed = MapActions::Pressed;
    Pressed guarded(Pressed pressed);

    /// For what is no button: the main mission opens all of them.
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;
    engine::Node* touchNode() override { return this; }

private:
    enum class Menu { Main = 1, Fight, Activity };
    struct MenuItem {
        std::string icon;
        std::string title;
        std::function<void()> pressed;
        int functionId = 0;
        engine::Ref<RZItemUserData> item = {};  ///< whose number is told; stands beside the one before it
    };

    /// He stands at a fork.
    bool isChoosing() const { return map_->getRole() && map_->getRole()->getNextFootPointList().size() > 1; }

    void addBars();
    void addToolbar();
    void addPageButtons();
    RZControlButton* addButton(const ButtonStyle& style, engine::Point at, engine::Point anchor, Focus focus,
                               Pressed pressed);

    void toggle(Menu menu, const RZControlButton* button);
    std::vector<MenuItem> itemsOf(Menu menu);
    RZControlButton* createMenuItem(const MenuItem& item, bool isFirst);
    void closeMenu();

    void showOver(LoadingData* opener);
    void showSwap(RZFightUnitData* fighter, RZFightUnitData* partner);

    void useItem(int itemId, std::function<void(int result)> closed = {});
    void tryGiveUp();
    void pointToCard();

    MapActions* map_ = nullptr;
    engine::WeakRef<LoadingData> screen_;  // was opened from here; lives until it has closed

    // Children.
    engine::Node* toolbar_ = nullptr;
    MissionPanel* missionPanel_ = nullptr;
    MapFighters* fighters_ = nullptr;
    engine::Node* openMenu_ = nullptr;
    engine::Node* cardArrow_ = nullptr;
};
