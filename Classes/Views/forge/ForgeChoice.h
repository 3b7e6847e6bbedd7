#pragma once

#include "UserData/RZCardUserData.h"
#include "Views/forge/ForgeRules.h"
#include "Views/forge/Openers.h"

#include <cstddef>
#include <string>
#include <vector>

/// The mission that teaches what the forge does in a mode; 0 for none.
int getLessonMission(CardMakeTypeEnum mode);

/// What the player has chosen in the forge, and what follows from it. All that the page shows is derived from this: the
/// list, the cards and gems on their places, the hint, the price and whether the work can begin. Draws nothing.
class ForgeChoice {
public:
    static constexpr int kGemColours = 5;

    /// A card or a gem.
    struct Thing {
        std::string key;  ///< tells it from all others
        engine::Ref<RZCardUserData> card;
        int gem = -1;  ///< the gem's colour, from 0; then there is no card
        bool isMain = false;
    };

    explicit ForgeChoice(CardMakeTypeEnum mode) : mode_(mode) { beginAnew(); }

    CardMakeTypeEnum getMode() const { return mode_; }

    // --- What is chosen, in the order in which it was.
    const std::vector<Thing>& getThings() const { return things_; }
    /// The card that the work is done on; null for none. Only some modes have one.
    RZCardUserData* getMain() const;
    /// All other cards.
    std::vector<RZCardUserData*> getOthers() const;
    CardsView getOthersView() const;
    int getGemCount() const;
    int getGemCount(int colour) const;
    bool contains(const RZCardUserData* card) const;

    // --- Choosing.
    /// Chooses a card, or takes it back. Nothing for one that is covered.
    void toggle(RZCardUserData* card);
    void addGem(int colour);
    /// Gems go with the card that they were meant for.
    void takeBack(const std::string& key);
    /// With nothing, or with the cards whose reincarnation is under way.
    void beginAnew();
    /// Cards that aren't the player's any more.
    void dropLost();

    // --- The list.
    /// The cards that can be chosen here, the best first.
    RZ::Records<RZCardUserData> getListed() const;
    /// It can't be chosen as things stand.
    bool isCovered(const RZCardUserData* card) const;
    /// The lesson about evolving wants the player to choose it.
    bool isPointedTo(const RZCardUserData* card) const;

    // --- What the page says.
    /// A tip; 0 for none.
    int getHint() const;
    bool isReady() const;
    /// In coins, or in alliance coins for a reincarnation. What a sale brings.
    int getPrice() const;

private:
    bool hasMain() const;
    /// How many go to the card in the middle.
    int getFedCount() const { return static_cast<int>(things_.size()) - (getMain() ? 1 : 0); }

    bool isLesson() const;
    bool isBarredByLesson(const RZCardUserData* card) const;
    bool isBarredByMode(const RZCardUserData* card) const;
    bool fits(const RZCardUserData* card) const;
    bool isShown(const RZCardUserData* card) const;
    /// In no order.
    RZ::Records<RZCardUserData> findListed() const;
    bool canEvolve(const RZCardUserData* card) const;
    bool isFeedCovered(const RZCardUserData* card) const;
    /// It would leave, and its servants hold it.
    bool isKeptByServants(const RZCardUserData* card) const;

    const CardMakeTypeEnum mode_;
    std::vector<Thing> things_;
    int gemsEver_ = 0;  ///< makes the keys of gems
};
