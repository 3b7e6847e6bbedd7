#pragma once

#include "UserData/RZItemUserData.h"
#include "Views/map/MapFighters.h"
#include "Views/map/MissionPanel.h"
#include "Views/map/RZGameBattleMap.h"

#include <functional>
#include <string>
#include <vector>

/// The controls of an adventure map: the bar at the top, the main mission, the player's team, and the buttons at the
/// bottom with their menus.
class RZGameBattleMapCtrlLayer : public engine::Node, public engine::TouchDelegate {
public:
    /// The map adds this layer to itself and outlives it.
    static RZGameBattleMapCtrlLayer* create(RZGameBattleMap* map, const std::vector<RZ::FightUnit>& fighters) {
        return engine::createObject<RZGameBattleMapCtrlLayer>(map, fighters);
    }
    bool init(RZGameBattleMap* map, const std::vector<RZ::FightUnit>& fighters);

    MapFighters& getFighters() { return *fighters_; }
    void refreshMissionPanel();

    /// What a lesson leads the player to. All other buttons are disabled until he has followed it.
    enum class Focus { None, Menu, Overview, Card };
    Focus getFocus() const;

    /// Whether a popup or menu that was opened from here stops automatic walking. Of the menus, only the main one does.
    bool getIsShowLayer() const {
        return screen_.get() || (openMenu_ && openMenu_->getTag() == static_cast<int>(Menu::Main));
    }
    /// To be called when all fighters have fallen. Offers the item that revives them. If the player has none and
    /// cancels, offers to give the stage up.
    void helpFallen();

    /// Wraps the action of a button on the map. While the player has to wait, a press does nothing. After the action,
    /// the open menu is closed.
    using OnPressed = std::function<void(RZControlButton* button)>;
    OnPressed guarded(OnPressed onPressed);

    /// The panel with the main mission: a tap on it opens the list of all missions.
    bool coversPoint(engine::Point location) override;
    bool onTouchBegan(engine::Touch& touch) override { return touch.tryPress(); }
    void onTouchEnded(engine::Touch& touch) override;
    bool followsOneFinger() const override { return true; }
    engine::TouchDelegate* touchDelegate() override { return this; }

private:
    enum class Menu { Main = 1, Fight, Activity };
    struct MenuItem {
        std::string icon;
        std::string title;
        std::function<void()> onPressed;
        int functionId = 0;
        /// the item whose count the entry shows; such an entry stands to the right of the previous one
        engine::Ref<RZItemUserData> item = {};
    };

    /// Whether the player stands at a fork.
    bool isChoosing() const { return map_->getRole() && map_->getRole()->getNextFootPointList().size() > 1; }

    void addBars();
    void addToolbar();
    void addPageButtons();
    RZControlButton* addButton(const ButtonStyle& style, engine::Point at, engine::Point anchor, Focus focus,
                               OnPressed onPressed);

    void toggle(Menu menu, const RZControlButton* button);
    std::vector<MenuItem> itemsOf(Menu menu);
    RZControlButton* createMenuItem(const MenuItem& item, bool isFirst);
    void closeMenu();

    void showOver(LoadingData* opener);
    void showSwap(RZFightUnitData* fighter, RZFightUnitData* partner);

    void useItem(int itemId, std::function<void(int result)> onClosed = {});
    void tryGiveUp();
    void pointToCard();

    RZGameBattleMap* map_ = nullptr;
    engine::WeakRef<LoadingData> screen_;  // the popup opened from here; null once it has closed
    bool hasSeenOverview_ = false;

    // Children.
    engine::Node* toolbar_ = nullptr;
    MissionPanel* missionPanel_ = nullptr;
    MapFighters* fighters_ = nullptr;
    engine::Node* openMenu_ = nullptr;
    engine::Node* cardArrow_ = nullptr;
};
