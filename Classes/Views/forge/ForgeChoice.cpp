/*
 * Decides what the player may choose in each forge mode and what follows from the choice. List,
 * hint, readiness and price are worked out anew from `things_` and the player's data at each call,
 * so nothing has to be refreshed after a change. A card meets several tests: `fits` looks at the
 * card alone, `isShown` adds the first choice when evolving, and `isDisabled` applies what the
 * mode and a running lesson forbid. `toggle` asks `isDisabled` first, and `isPossible` plays the
 * same steps on trial choices, so both keep to the same rules.
 */
#include "Views/forge/ForgeChoice.h"

#include "Data/Ids.h"
#include "UserData/Bag.h"
#include "UserData/Missions.h"
#include "UserData/RZItemUserData.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZSkillUserData.h"

#include <algorithm>
#include <map>

namespace {

enum Words {
    ChoosePupil = 501305,
    ChooseMasters = 501306,
    ChooseAnotherMaster = 501307,
    ChooseToEvolve = 501308,
    ChooseMaterial = 501309,
    ChooseForGems = 501310,
    ChooseGems = 501311,
    ChooseThreeGems = 501312,
    ChooseToSell = 501313,
    ChooseEater = 501320,
    ChooseEaten = 501321,
    ChooseForRebirth = 501323,
    RingIsFull = 501326
};

constexpr int kPriceless = 5;     ///< cards of this quality can't be eaten, nor used up for a skill
constexpr int kMostAtOnce = 255;  ///< the most cards that one request can hold
constexpr int kFewestReborn = 3;

constexpr int kAnyCard = 0;

/// Which cards the player can choose during a lesson, by their `funcID`: first `firstCard`, then `otherCards`.
struct Lesson {
    int mission = 0;
    int firstCard = kAnyCard;
    int otherCards = kAnyCard;
    int feeds = 0;  ///< how many cards or gems the player has to add
};

// Selling and eating share a mission, so while it runs both modes count as lessons. Modes without
// an entry get mission 0.
Lesson lessonOf(CardMakeTypeEnum mode) {
    switch (mode) {
        case kCardMakeSkill:
            return {MissionId::Skills, CardFunction::Hero, kAnyCard, 2};
        case kCardMakeEvolve:
            return {MissionId::Evolving, CardFunction::Knight, CardFunction::Knight, 1};
        case kCardMakeEmpower:
            return {MissionId::Gems, CardFunction::Hero, kAnyCard, 3};
        case kCardMakeSell:
            return {60060012, kAnyCard, kAnyCard, 1};
        case kCardMakeEat:
            return {60060012, CardFunction::Hero, kAnyCard, 2};
        default:
            return {};
    }
}

}  // namespace

// Reincarnating has a mission but no entry in `lessonOf`, so no lesson restricts its cards and its
// mission is added only here.
int getLessonMission(CardMakeTypeEnum mode) {
    constexpr int kReincarnating = 60060006;
    return mode == kCardMakeReincarnate ? kReincarnating : lessonOf(mode).mission;
}

bool isReincarnating() {
    return RZ::player().reincarnate > 0;
}

// --- What is chosen.

bool ForgeChoice::hasMain() const {
    return mode_ != kCardMakeSell && mode_ != kCardMakeReincarnate;
}

RZCardUserData* ForgeChoice::getMain() const {
    const auto main = std::ranges::find(things_, true, &Thing::isMain);
    return main == things_.end() ? nullptr : main->card.get();
}

std::vector<RZCardUserData*> ForgeChoice::getOthers() const {
    std::vector<RZCardUserData*> others;
    for (const Thing& thing : things_) {
        if (thing.card && !thing.isMain) others.push_back(thing.card.get());
    }
    return others;
}

CardsView ForgeChoice::getOthersView() const {
    const auto others = getOthers();
    return {others.begin(), others.end()};
}

int ForgeChoice::getGemCount() const {
    return static_cast<int>(std::ranges::count_if(things_, [](const Thing& thing) { return thing.gem >= 0; }));
}

int ForgeChoice::getGemCount(int colour) const {
    return static_cast<int>(std::ranges::count(things_, colour, &Thing::gem));
}

bool ForgeChoice::contains(const RZCardUserData* card) const {
    return std::ranges::any_of(things_, [card](const Thing& thing) { return thing.card == card; });
}

// --- Choosing.

void ForgeChoice::toggle(RZCardUserData* card) {
    if (isDisabled(card)) return;
    if (contains(card)) return takeBack(card->guid);
    // In modes with a main card, the first card becomes it. If A and B are chosen and A is taken
    // back, B stays an ordinary card and the next one, C, becomes the main card.
    things_.push_back({.key = card->guid, .card = card, .isMain = hasMain() && !getMain()});
}

void ForgeChoice::addGem(int colour) {
    // Gems belong to a main card, so none can come before it. Eight gems fill the ring.
    if (!getMain() || getGemCount() >= kRingPlaces) return;
    // The counter never goes back: after gem-1 to gem-3, taking back gem-2 and adding a gem gives
    // gem-4, not a second gem-3.
    things_.push_back({.key = "gem-" + std::to_string(++gemsEver_), .gem = colour});
}

void ForgeChoice::takeBack(const std::string& key) {
    const auto found = std::ranges::find(things_, key, &Thing::key);
    if (found == things_.end()) return;
    things_.erase(found);
    if (!getMain()) std::erase_if(things_, [](const Thing& thing) { return thing.gem >= 0; });
}

void ForgeChoice::gemUnitFinished() {
    // The main card is looked up once, before the erasing moves the things about. It can't be null
    // when a gem is found, because gems need a main card and leave with it.
    std::erase_if(things_, [main = getMain()](const Thing& thing) {
        if (thing.gem < 0) return false;
        ++main->getGemUnitByIndex(thing.gem)->count;
        return true;
    });
}

void ForgeChoice::beginAnew() {
    things_.clear();
    if (mode_ != kCardMakeReincarnate) return;
    for (const auto& card : RZ::player().cardUserDatas) {
        if (card->isReincarnate && things_.size() < kRingPlaces) things_.push_back({.key = card->guid, .card = card});
    }
}

void ForgeChoice::dropLost() {
    // Walks over a copy, because `takeBack` erases from `things_`, along with the gems if the main
    // card is lost.
    const auto before = things_;
    for (const Thing& thing : before) {
        // Compares the records, not just the guids: a card whose record was replaced by a new one
        // leaves the choice as well.
        if (thing.card && RZ::player().getCardUserData(thing.key) != thing.card) takeBack(thing.key);
    }
}

// --- The list.

/// Whether the mode can use the card at all, whatever else is chosen.
bool ForgeChoice::fits(const RZCardUserData* card) const {
    if (card->isServant) return false;
    switch (mode_) {
        case kCardMakeEvolve:
            return canEvolve(card) && !card->isDrillMaster() && card->getFeed() > 0;
        case kCardMakeEmpower:
            return !card->isDrillMaster() && !card->getIsGemUnitMax();
        case kCardMakeSell:
            return !card->isDrillMaster() && !card->isReincarnate && !card->isMainCard && !card->getIsFighting();
        case kCardMakeEat:
            return !card->isDrillMaster() && card->getCfgdata()->getCardUsage() != 0;
        case kCardMakeReincarnate:
            return !card->isDrillMaster() && !card->isMainCard && card->getFeed() > 0;
        default:
            return true;
    }
}

bool ForgeChoice::canEvolve(const RZCardUserData* card) const {
    return card->rank < card->rankMax && !card->getIsFighting() && !card->isReincarnate;
}

bool ForgeChoice::isShown(const RZCardUserData* card) const {
    if (!fits(card)) return false;
    if (mode_ != kCardMakeEvolve || things_.empty()) return true;
    const RZCardUserData* main = getMain();
    // Only cards of the same line go together. If the main card was taken back, the card left over
    // sets the line.
    return card->getFeed() == (main ? main : things_.front().card.get())->getFeed();
}

RZ::Records<RZCardUserData> ForgeChoice::findListed() const {
    RZ::Records<RZCardUserData> listed;
    std::ranges::copy_if(RZ::player().cardUserDatas, std::back_inserter(listed),
                         [this](const auto& card) { return isShown(card.get()); });
    if (mode_ == kCardMakeEvolve) {
        // Evolving needs two cards of the same evolution line.
        std::map<int, int> lines;
        // Counts all of the player's cards that can evolve, adding 1 or 0 for each. If one of two
        // cards in a line is fighting, the count is 1 and the other isn't listed.
        for (const auto& card : RZ::player().cardUserDatas) lines[card->getFeed()] += canEvolve(card.get());
        std::erase_if(listed, [&](const auto& card) { return lines[card->getFeed()] < 2; });
    }
    return listed;
}

RZ::Records<RZCardUserData> ForgeChoice::getListed() const {
    RZ::Records<RZCardUserData> listed = findListed();
    RZ::sortInVector(listed, &RZCardUserData::sortPowerComp);
    return listed;
}

bool ForgeChoice::isBarredByFeeding(const RZCardUserData* card) const {
    const RZCardUserData* main = getMain();
    const bool learnsSkill = mode_ == kCardMakeSkill;
    if (main) {
        if (card == main) return false;
        // Bars fighting, reincarnating and priceless cards, and anything of higher quality than
        // the main card: a main card of quality 3 takes 3 but not 4. Learning a skill takes only
        // drill masters, eating only other cards. A full ring bars new cards but not the chosen
        // ones.
        return card->getIsFighting() || card->isReincarnate || card->quality == kPriceless || card->isMainCard ||
               card->quality > main->quality || card->isDrillMaster() != learnsSkill ||
               (getFedCount() >= kRingPlaces && !contains(card));
    }
    if (card->isDrillMaster()) return true;
    // From here on the card would be the main one, so it needs room to grow: in its level when
    // eating, in its skill when learning.
    if (!learnsSkill) return card->level >= card->levelMax;
    // Cards may be left from before the main card was taken back, and a new one can't rank below
    // them in quality.
    const auto others = getOthers();
    return !card->skill || card->skill->level >= card->skill->levelMax ||
           std::ranges::any_of(others, [card](const auto* other) { return other->quality > card->quality; });
}

bool ForgeChoice::isDisabled(const RZCardUserData* card) const {
    return isBarredByMode(card) || isBarredByLesson(card);
}

bool ForgeChoice::isBarredByMode(const RZCardUserData* card) const {
    if (isKeptByServants(card)) return true;
    const bool isChosen = contains(card);
    switch (mode_) {
        case kCardMakeSkill:
        case kCardMakeEat:
            return isBarredByFeeding(card);
        case kCardMakeEvolve:
            // Only a card at its highest level can be chosen, and two cards are enough. Cards
            // below that level stay in the list, but disabled.
            return card->level < card->levelMax || (things_.size() >= 2 && !isChosen);
        case kCardMakeSell:
            return things_.size() >= kMostAtOnce && !isChosen;
        case kCardMakeReincarnate:
            // A new card needs a `getFeed()` that no chosen card has. `thing.card` can't be null
            // here: this mode has no main card, so `addGem` adds nothing.
            return !isChosen && (card->getIsFighting() || things_.size() >= kRingPlaces ||
                                 std::ranges::any_of(things_, [card](const Thing& thing) {
                                     return thing.card->getFeed() == card->getFeed();
                                 }));
        default:
            return false;
    }
}

bool ForgeChoice::isKeptByServants(const RZCardUserData* card) const {
    const bool isFeeding = mode_ == kCardMakeSkill || mode_ == kCardMakeEat;
    // A card with servants may be the eater or the pupil, but can't be sold, reborn or eaten. In
    // the feeding modes, this counts once a main card is chosen.
    const bool wouldLeave = !hasMain() || (isFeeding && getMain());
    return card->isHasServant && wouldLeave && !contains(card);
}

// --- Lessons.

bool ForgeChoice::isLesson() const {
    const auto& mission = RZ::missions().mainMission;
    return mission && !mission->hasEnded() && mission->resIDC == lessonOf(mode_).mission;
}

bool ForgeChoice::isBarredByLesson(const RZCardUserData* card) const {
    if (!isLesson() || contains(card)) return false;
    const Lesson lesson = lessonOf(mode_);
    // What is wanted changes with the main card: the skill lesson first wants a `Hero`, then takes
    // any card that the mode allows.
    const int wanted = getMain() ? lesson.otherCards : lesson.firstCard;
    if (wanted == kAnyCard || card->funcID == wanted) return false;
    // If none of the cards that the lesson wants can be chosen, the player may choose any card. Otherwise he would be
    // stuck.
    return std::ranges::any_of(findListed(), [&](const auto& other) {
        // Asks `isBarredByMode` and not `isDisabled`, which would come back here and never end.
        return other->funcID == wanted && !contains(other.get()) && !isBarredByMode(other.get());
    });
}

bool ForgeChoice::isPointedTo(const RZCardUserData* card) const {
    return mode_ == kCardMakeEvolve && isLesson() && !contains(card) && !isDisabled(card);
}

// --- The hint, the price, and whether the work can begin.

int ForgeChoice::getHint() const {
    const bool hasMainCard = getMain() != nullptr;
    switch (mode_) {
        case kCardMakeSkill:
            return !hasMainCard ? ChoosePupil : isLesson() ? ChooseAnotherMaster : ChooseMasters;
        case kCardMakeEvolve:
            return hasMainCard ? ChooseMaterial : ChooseToEvolve;
        case kCardMakeEmpower:
            return !hasMainCard ? ChooseForGems : isLesson() ? ChooseThreeGems : ChooseGems;
        case kCardMakeSell:
            return things_.empty() ? ChooseToSell : 0;
        case kCardMakeEat:
            return hasMainCard ? ChooseEaten : ChooseEater;
        case kCardMakeReincarnate:
            return things_.size() >= kRingPlaces ? RingIsFull : ChooseForRebirth;
        default:
            return 0;
    }
}

bool ForgeChoice::isReady() const {
    // A running reincarnation has already used up some cards, so fewer than `kFewestReborn` may be left.
    if (mode_ == kCardMakeReincarnate) return isReincarnating() || things_.size() >= kFewestReborn;
    if (!hasMain()) return !things_.empty();
    // The main card isn't counted: with it and two gems the count is 2, enough outside a lesson
    // but one short of the 3 that the gem lesson asks for.
    return getMain() && getFedCount() >= (isLesson() ? lessonOf(mode_).feeds : 1);
}

bool ForgeChoice::isPossible(CardMakeTypeEnum mode) {
    const RZ::Records<RZCardUserData> listed = ForgeChoice(mode).getListed();
    // Tries each listed card as the first choice and fills up by the normal rules until the work
    // could begin. Just one way to fill up is tried for each first card.
    return std::ranges::any_of(listed, [&](const auto& first) {
        ForgeChoice choice(mode);
        const auto add = [&](const auto& card) {
            // Tests `contains` because `toggle` would take a chosen card back, and `isShown`
            // because the list may narrow after the first card.
            if (choice.isReady() || choice.contains(card.get()) || !choice.isShown(card.get())) return;
            choice.toggle(card.get());
        };
        add(first);
        if (!choice.contains(first.get())) return false;
        if (mode == kCardMakeEmpower) {
            for (int colour = 0; colour < kGemColours; ++colour) {
                const int owned = RZ::bag().countOf(Item::gem(colour));
                for (int i = 0; i < owned && !choice.isReady(); ++i) choice.addGem(colour);
            }
        } else {
            // The weakest cards stand last, and cost least.
            std::for_each(listed.rbegin(), listed.rend(), add);
        }
        // Whether the next reincarnation is free is known only after its page has been loaded.
        const bool isPriceKnown = mode != kCardMakeReincarnate;
        return choice.isReady() && (!isPriceKnown || choice.getPrice() <= RZ::getBalance(choice.getMoney()));
    });
}

// Modes with a main card return 0 until one is chosen. Empowering has no case of its own, so it
// returns 0 even then.
int ForgeChoice::getPrice() const {
    const RZCardUserData* main = getMain();
    switch (mode_) {
        case kCardMakeSkill:
            return main ? getSkillPrice(*main, getOthersView()) : 0;
        case kCardMakeEvolve:
            return main ? getEvolvePrice(*main) : 0;
        case kCardMakeSell:
            return getSellPrice(getOthersView());
        case kCardMakeEat:
            return main ? getEatPrice(*main, getOthersView(), RZ::player().level) : 0;
        case kCardMakeReincarnate:
            return RZ::player().freeReincarnate > 0 ? 0 : getReincarnatePrice(getOthersView());
        default:
            return 0;
    }
}
