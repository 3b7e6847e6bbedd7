#pragma once

#include "UserData/Money.h"
#include "UserData/RZCardUserData.h"
#include "Views/forge/ForgeRules.h"
#include "Views/forge/Openers.h"

#include <cstddef>
#include <string>
#include <vector>

/// The id of the mission that teaches this mode; 0 for none.
int getLessonMission(CardMakeTypeEnum mode);
/// Whether a reincarnation is running. It continues with the cards that it began with.
bool isReincarnating();

/// The cards and gems that the player has chosen in the forge. Everything that the page shows follows from them: the
/// list, the ring, the hint, the price, and whether the work can begin ("the work" is what the mode does with the
/// cards). This class draws nothing.
class ForgeChoice {
public:
    static constexpr int kGemColours = 5;
    static constexpr int kRingPlaces = 8;  ///< places on the ring around the main card

    /// A card or a gem.
    struct Thing {
        std::string key;  ///< unique among the chosen things
        engine::Ref<RZCardUserData> card;
        int gem = -1;  ///< the gem's colour, from 0; -1 for a card
        bool isMain = false;
    };

    explicit ForgeChoice(CardMakeTypeEnum mode) : mode_(mode) { beginAnew(); }

    /// Whether the player has the cards, the gems and the gold for this mode's work.
    static bool isPossible(CardMakeTypeEnum mode);

    CardMakeTypeEnum getMode() const { return mode_; }

    // --- What is chosen, in the order of choosing.
    const std::vector<Thing>& getThings() const { return things_; }
    /// The card that the work improves; null if none is chosen. Selling and reincarnating have no main card.
    RZCardUserData* getMain() const;
    /// All chosen cards but the main one.
    std::vector<RZCardUserData*> getOthers() const;
    CardsView getOthersView() const;
    int getGemCount() const;
    int getGemCount(int colour) const;
    bool contains(const RZCardUserData* card) const;

    // --- Choosing.
    /// Chooses the card, or removes it from the choice if it is chosen already. Does nothing if `isDisabled` is true
    /// for it.
    void toggle(RZCardUserData* card);
    void addGem(int colour);
    /// Removes a thing from the choice. If it is the main card, the chosen gems are removed, too.
    void takeBack(const std::string& key);
    /// Adds the chosen gems to those that the main card has, and removes them from the choice. No screen uses it yet:
    /// the server sends the card's new gems.
    void gemUnitFinished();
    /// Clears the choice. While a reincarnation is under way, the cards that it began with stay chosen.
    void beginAnew();
    /// Removes chosen cards that the player no longer has.
    void dropLost();

    // --- The list.
    /// The cards that the list shows, the strongest first.
    RZ::Records<RZCardUserData> getListed() const;
    /// Whether the card is disabled in the list: it can't be chosen or taken back now.
    bool isDisabled(const RZCardUserData* card) const;
    /// Whether the lesson about evolving wants the player to choose this card.
    bool isPointedTo(const RZCardUserData* card) const;

    // --- The hint, the price, and whether the work can begin.
    /// The id of the tip that says what to do next; 0 for none.
    int getHint() const;
    bool isReady() const;
    /// The price of the work, or the gold that a sale brings.
    int getPrice() const;
    Money getMoney() const { return mode_ == kCardMakeReincarnate ? Money::UnionDollers : Money::Gold; }

private:
    bool hasMain() const;
    /// How many cards or gems are used for the main card.
    int getFedCount() const { return static_cast<int>(things_.size()) - (getMain() ? 1 : 0); }

    bool isLesson() const;
    bool isBarredByLesson(const RZCardUserData* card) const;
    bool isBarredByMode(const RZCardUserData* card) const;
    bool fits(const RZCardUserData* card) const;
    bool isShown(const RZCardUserData* card) const;
    /// The cards that the list shows, unsorted.
    RZ::Records<RZCardUserData> findListed() const;
    bool canEvolve(const RZCardUserData* card) const;
    bool isBarredByFeeding(const RZCardUserData* card) const;
    /// Whether the card can't be chosen because it has servants and the work would use it up. Always false for
    /// evolving.
    bool isKeptByServants(const RZCardUserData* card) const;

    const CardMakeTypeEnum mode_;
    std::vector<Thing> things_;
    int gemsEver_ = 0;  ///< gems chosen so far: makes their keys unique
};
