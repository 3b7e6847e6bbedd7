/*
 * Builds hero, reward and gem cards from records made in the tests and checks their signs,
 * animation and enabled state. Most checks count or read child nodes, so they depend on which
 * signs a card adds and in which order. The gem test also uses the shared user data, which it
 * clears before and after.
 */
#include "Component/RZPropNumber.h"
#include "Component/cards/RZGemSprite.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Component/cards/RZTurnCardSprite.h"
#include "Data/Tips.h"
#include "UserData/Bag.h"
#include "UserData/RZUserData.h"
#include "Utils/Fonts.h"
#include "tests/component/ComponentTest.h"
#include "tests/support/Nodes.h"

using namespace engine;

using HeroCardsTest = ComponentTest;

namespace {

Ref<RZCardUserData> paladin() {
    auto card = RZCardUserData::create();
    card->initWithIDC(12011017);
    return card;
}

// The signs are children of the hero picture, not of the card itself.
int signsOn(const RZTeamCardSprite* card) {
    return card->getHeroCard()->getChildrenCount();
}

}  // namespace

TEST_F(HeroCardsTest, ACardShowsALevelAndARibbonOnlyIfItHasThem) {
    const auto card = paladin();
    constexpr int kRarityAndStars = 2, kLevel = 2, kRibbon = 1;
    card->level = 0;
    // A card without a record is allowed and stays without signs.
    EXPECT_EQ(signsOn(RZTeamCardSprite::create(nullptr, 1)), 0);
    EXPECT_EQ(signsOn(RZTeamCardSprite::create(card.get(), 1)), kRarityAndStars);
    card->level = 5;
    card->isMainCard = card->isPerfect = true;
    // A level adds two nodes and the ribbon one, so this makes 2 + 2 + 1 = 5.
    EXPECT_EQ(signsOn(RZTeamCardSprite::create(card.get(), 1)), kRarityAndStars + kLevel + kRibbon);
    EXPECT_EQ(signsOn(RZTeamCardSprite::create(card.get(), 1, true)), kRarityAndStars);
}

TEST_F(HeroCardsTest, AFighterShowsItsHitPoints) {
    const auto* card = RZTeamCardSprite::createWithUnit(
        {.resName = paladin()->getResName(), .rarityFrame = "", .hp = 40, .hpMax = 100}, 1, FighterSigns::HitPoints);
    // The hit points are expected as the child added last. Another sign added after them would
    // make the cast give null.
    const auto* hitPoints = dynamic_cast<const RZPropNumber*>(card->getChildren().back().get());
    ASSERT_TRUE(hitPoints);
    EXPECT_EQ(hitPoints->getValue(), 40);
}

TEST_F(HeroCardsTest, SelectingACardDoesntChangeItsOtherSigns) {
    const auto record = paladin();
    RZTeamCardSprite* card = RZTeamCardSprite::create(record.get(), 0.5f);
    const int signs = signsOn(card);
    // Selecting twice must not leave a second mark behind, which the count after deselecting would
    // show.
    card->setIsSeleced(true);
    card->setIsSeleced(true);
    EXPECT_TRUE(card->getIsSeleced());
    card->setIsSeleced(false);
    EXPECT_FALSE(card->getIsSeleced());
    EXPECT_EQ(signsOn(card), signs);

    card->setCardPosition(3, true);
    // The card writes its position through to the record it was made from.
    EXPECT_TRUE(record->positionIndex == 3 && record->positionIsReplace);
    card->setScale(2);
    card->rePlace();
    // The card returns to 0.9, not to the scale of 0.5 it was created with.
    EXPECT_EQ(card->getScale(), 0.9f);
}

TEST_F(HeroCardsTest, ARewardCardTurnsOverOnlyOnce) {
    const auto reward = RZWareUserData::createWithCount(1, 12011017, 1);
    auto* card = place(RZTurnCardSprite::createWithSpriteFileName("unknow_item_bg.png", *reward));
    // Lists the visibility of the children in drawing order.
    const auto visible = [&] {
        std::vector<bool> parts;
        for (const auto& part : card->getChildren()) parts.push_back(part->isVisible());
        return parts;  // light, back, face
    };
    EXPECT_EQ(visible(), (std::vector{false, true, false}));
    card->openCard(true);
    seconds(0.3f);
    EXPECT_EQ(visible(), (std::vector{true, true, false}));
    // Comes 0.3 s after the first call, while the back still shows. In the end the face has
    // replaced the back at its full width, and the light stays on.
    card->openCard(false);
    seconds(0.6f);
    EXPECT_EQ(visible(), (std::vector{true, false, true}));
    EXPECT_FLOAT_EQ(card->getChildren().back()->getScaleX(), 1);
}

TEST_F(HeroCardsTest, AGemSlotCountsItsGemsAndIsDisabledAtTheLimit) {
    RZ::RZUserData::clearSharedInstance();
    auto* stock = RZ::bag().getItemUserDataById(30011301);
    stock->count = 5;
    RZGemSprite* slot = RZGemSprite::create(2);
    Label* worth = Label::create("", kTextFont, 20);
    slot->setLabelValue(worth);
    EXPECT_FALSE(slot->getIsEnable()) << "the slot is enabled, though no card is chosen";

    const auto gem = RZItemUserData::create();
    gem->count = 40;
    slot->show(gem.get(), 3, 3);
    // The text joins the record's count and the number of gems in this slot.
    EXPECT_EQ(worth->getString(), "40+3");

    // The first case is just inside all three limits, and each other case breaks one. Owning 3
    // leaves none beyond the 3 in the slot, 8 gems in all are too many, and 996 + 3 reaches 999,
    // while 995 + 3 = 998 is still allowed.
    const struct {
        int owned, inAll, value;
        bool enabled;
    } cases[] = {{4, 7, 995, true}, {3, 7, 40, false}, {4, 8, 40, false}, {4, 7, 996, false}};
    for (const auto& [owned, inAll, value, enabled] : cases) {
        stock->count = owned;
        gem->count = value;
        slot->show(gem.get(), 3, inAll);
        EXPECT_EQ(slot->getIsEnable(), enabled) << owned << ", " << inAll << ", " << value;
    }

    stock->count = 1234567;
    slot->show(gem.get(), 3, 3);
    // Finds a label by its exact text, so the text has to be on the slot. The number shown is what
    // remains of the stock, 1234567 - 3 = 1234564.
    const auto placeOf = [slot](const std::string& text) {
        const auto isIt = [&](const Label& label) { return label.getString() == text; };
        return findNode<Label>(*slot, isIt)->getBoundingBox();
    };
    EXPECT_LE(placeOf(getLanguageText(501768)).maxX(), placeOf("1234564").minX()) << "the number covers its caption";
    RZ::RZUserData::clearSharedInstance();
}
