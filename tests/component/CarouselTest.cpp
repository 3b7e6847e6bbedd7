/*
 * Drives a ring of cards through its calls and through touches, and checks where the cards stand,
 * which are chosen and when the ring reports its end. A place on the ring is a fraction of a full
 * turn: 0 is the far point, 0.25 the right edge and 0.5 the near point, where cards are drawn in
 * front. The tests put cards at known places with gotoRound(), let frames pass and compare the new
 * places. The ring has a free place that counts as a card while it is shown, so several checks
 * expect one card more than was added. The fixture collects whatever the ring reports as chosen,
 * which can be a null pointer.
 */
#include "Component/cards/RZEllipseSprite.h"
#include "Component/cards/RZTeamCardSprite.h"
#include "Data/Ids.h"
#include "Utils/Numbers.h"
#include "tests/component/ComponentTest.h"

#include <cmath>

using namespace engine;

namespace {

constexpr int kKnight = 12010001;

/// A ring of 512 x 160 in the middle of the window.
class CarouselTest : public ComponentTest {
protected:
    CarouselTest() {
        SpriteFrameCache::shared().addSpriteFramesWithFile("iphone/ui/ui-cardmake.plist");
        // The radii 256 and 80 are half of the ring's size, so in the ring's own coordinates its
        // middle is at 256, 80.
        ring = RZEllipseSprite::create({{320, 480}, 256, 80});
        ring->setSelectFunc([this](RZSelCard* card) { chosen.push_back(card); });
        scene().addChild(ring);
    }

    static Sprite* picture(int tag = kKnight) {
        Sprite* made = Sprite::create("blank.png", {0, 0, 300, 400});
        made->setTag(tag);
        return made;
    }
    RZSelCard* add(int tag = kKnight) { return ring->addNewObject(picture(tag), 0.3f, 0.1f); }
    /// The point at which a finger touches the card.
    static Point on(const RZSelCard* card) { return card->convertToWorldSpace({card->getContentSize().width / 2, 60}); }

    // Asks for index after index until the ring returns null behind the last one. A visible free
    // place is part of the list.
    std::vector<RZSelCard*> cards() const {
        std::vector<RZSelCard*> all;
        while (RZSelCard* next = ring->getObject(static_cast<int>(all.size()))) all.push_back(next);
        return all;
    }
    /// Checks that the ring has `count` cards with equal gaps between them.
    void expectEvenly(std::size_t count) const {
        const auto all = cards();
        ASSERT_EQ(all.size(), count);
        for (std::size_t i = 0; i < count; ++i) {
            // The list runs against the direction of growing rounds, so a card's round minus that
            // of the next one is the gap. The modulo compares the last card with the first, and
            // the wrap corrects that step over 0: 0.2 - 0.95 = -0.75 becomes 0.25.
            const float gap = wrapUnit(all[i]->getRound() - all[(i + 1) % count]->getRound());
            EXPECT_NEAR(gap, 1 / static_cast<float>(count), 0.001f) << "behind card " << i;
        }
    }

    RZEllipseSprite* ring;
    std::vector<RZSelCard*> chosen;
};

}  // namespace

TEST_F(CarouselTest, NearCardsAreDrawnInFrontOfFarCards) {
    RZSelCard* card = add();
    // A quarter turn leads to the right edge: 256 for the middle plus the radius of 256 gives 512.
    card->gotoRound(0.25f);
    EXPECT_NEAR(card->getPositionX(), 512, 0.01f);
    EXPECT_NEAR(card->getPositionY(), 80, 0.01f);
    // Minus one is a whole turn, so the card ends at exactly 0, the far point.
    card->gotoRound(-1);
    EXPECT_EQ(card->getRound(), 0);
    const int farZ = card->getZOrder();
    card->gotoRound(0.5f);
    EXPECT_GT(card->getZOrder(), farZ);
}

TEST_F(CarouselTest, CardsMoveInTheRequestedDirection) {
    RZSelCard* card = add();
    struct Case {
        float to;
        RZSelCard::Way way;
        float soon;
    };
    // Falling from 0.1 to 0.3 leads down through 0 and over most of the ring, so the card is near
    // 0.9 after a tenth of a second, while the shorter way goes straight up. In the last two cases
    // the card is already there, once with a tiny rounding difference, and must not make a full
    // turn.
    for (const auto& [to, way, soon] : {Case{0.3f, RZSelCard::Way::Falling, 0.9f},
                                        {0.3f, RZSelCard::Way::Shorter, 0.2f},
                                        {0.1f, RZSelCard::Way::Falling, 0.1f},
                                        {0.1000001f, RZSelCard::Way::Falling, 0.1f}}) {
        card->gotoRound(0.1f);
        card->roundToRound(to, way);
        seconds(0.1f);
        EXPECT_NEAR(card->getRound(), soon, 0.1f) << to;
        seconds(0.6f);
        EXPECT_NEAR(card->getRound(), to, 0.0001f);
    }
}

TEST_F(CarouselTest, TheRingFollowsTheFingerAndGlidesOn) {
    RZSelCard* card = add();
    for (const float way : {90.0f, -90.0f}) {
        // Lets the new card, and in the second pass the stopped ring, come to rest before the next
        // touch.
        seconds(2);
        card->gotoRound(0.5f);
        const Point start = on(card);
        press(start);
        // The first step is 15 points, more than the 8 that still count as a tap in another test.
        // The loop then begins at 9 points and goes on to 90.
        move({start.x + way / 6, start.y});
        for (int i = 0; i < 10; ++i) {
            move({start.x + way * static_cast<float>(i + 1) / 10, start.y});
            frames(1);
        }
        EXPECT_NEAR(on(card).x - start.x, way, 20) << "the card lags behind the finger";
        const float held = on(card).x;
        release({start.x + way, start.y});
        seconds(0.2f);
        // Dividing by `way` removes the direction, so one check serves both passes: the card has
        // to go on by more than 27 points in the direction of the swipe.
        EXPECT_GT((on(card).x - held) / way, 0.3f) << "the ring doesn't glide on";
        // This point is outside the ring. The touch must stop the glide without choosing a card,
        // as the last check confirms.
        tap({5, 5});
        const float stopped = card->getRound();
        seconds(0.5f);
        EXPECT_EQ(card->getRound(), stopped) << "a touch didn't stop the ring";
    }
    EXPECT_TRUE(chosen.empty());
}

TEST_F(CarouselTest, EachFingerTapsItsOwnCard) {
    RZSelCard *left = add(), *right = add();
    left->gotoRound(0.4f);
    right->gotoRound(0.6f);
    // The points are fixed before the fingers go down, because the cards may turn away from them
    // later.
    const Point onLeft = on(left), onRight = on(right);
    press(onLeft);
    touches.touchBegan(1, onRight);
    // Eight points still count as a tap. The right finger is lifted first, so its card is reported
    // first.
    move(onLeft + Point{8, 0});
    touches.touchEnded(1, onRight);
    release(onLeft + Point{8, 0});
    EXPECT_EQ(chosen, (std::vector{right, left}));

    chosen.clear();
    press(onLeft);
    touches.touchBegan(1, onRight);
    // Now the first finger goes 100 points in steps of 20 and turns the ring, while the second
    // stays where it is. Neither release may choose a card.
    for (int i = 1; i <= 5; ++i) move(onLeft + Point{20.0f * static_cast<float>(i), 0});
    EXPECT_NE(left->getRound(), 0.4f) << "the second finger has taken the ring over";
    touches.touchEnded(1, onRight);
    release(onLeft + Point{100, 0});
    EXPECT_TRUE(chosen.empty()) << "a card was chosen, though it had turned away from under the finger";
}

TEST_F(CarouselTest, ARestingHandDoesntBlockTheRing) {
    RZSelCard *left = add(), *right = add();
    left->gotoRound(0.4f);
    right->gotoRound(0.6f);
    const Point onLeft = on(left), onRight = on(right);
    touches.touchBegan(1, onRight);
    // Here the resting finger comes first. After 0.7 seconds another finger has to be able to turn
    // the ring.
    seconds(0.7f);
    drag(onLeft, onLeft + Point{100, 0});
    EXPECT_NE(left->getRound(), 0.4f);
    release(onLeft + Point{100, 0});
    touches.touchEnded(1, onRight);
    EXPECT_TRUE(chosen.empty());
}

TEST_F(CarouselTest, DraggingTheMiddleCardDoesntTurnTheRing) {
    RZSelCard* card = add();
    // The second card goes straight to the middle, so the ring keeps one card whose place shows
    // whether it has turned.
    ring->centerObject(add());
    seconds(1);
    const float round = card->getRound();
    const Point middle = on(ring->getCenterCard());
    drag(middle, {middle.x + 90, middle.y});
    release({middle.x + 90, middle.y});
    seconds(0.5f);
    EXPECT_EQ(card->getRound(), round);
    EXPECT_TRUE(chosen.empty()) << "a swipe counts as a tap";
}

TEST_F(CarouselTest, ATapChoosesTheFrontmostOfOverlappingCards) {
    RZSelCard* far = add();
    RZSelCard* near = add();
    // The card at 0.45 is closer to the near point 0.5 and covers the other one. A tap aimed at
    // the far card therefore meets the near one, and choosing it must not turn the ring.
    far->gotoRound(0.42f);
    near->gotoRound(0.45f);
    tap(on(far));
    EXPECT_EQ(chosen, std::vector{near});
    EXPECT_EQ(near->getRound(), 0.45f);

    chosen.clear();
    // The free place can be touched like a card, but it must not be reported.
    ring->getNoneCard()->gotoRound(0.7f);
    tap(ring->getNoneCard()->convertToWorldSpace({20, 10}));
    EXPECT_TRUE(chosen.empty()) << "a free place was chosen";
}

TEST_F(CarouselTest, ASlowDoubleTapChoosesOneCard) {
    RZSelCard *far = add(), *near = add();
    far->gotoRound(0.5f);
    near->gotoRound(0.5f);
    const Point there = on(near);
    // Waits first, then holds the finger down for five frames, so that the tap has some length.
    const auto tapOn = [&](float pause) {
        seconds(pause);
        press(there);
        frames(5);
        release(there);
    };
    tapOn(0);
    // Both cards stand at the same point and either may be in front, so the test takes the chosen
    // card from the report.
    const auto first = chosen;
    ASSERT_EQ(first.size(), 1u);
    // Hiding the chosen card uncovers the one behind it, which a second tap would now reach.
    first[0]->setVisible(false);
    tapOn(0.25f);
    EXPECT_EQ(chosen, first) << "the second half of a double tap chose the next card";

    RZSelCard* left = first[0] == far ? near : far;
    const float round = left->getRound();
    drag(there, there + Point{90, 0});
    release(there + Point{90, 0});
    EXPECT_NE(left->getRound(), round) << "a swipe was ignored as if it were part of a double tap";
    // After two seconds a tap counts again. The swipe has turned the card away, so it is put back
    // under the finger first.
    seconds(2);
    left->gotoRound(0.5f);
    tapOn(0);
    EXPECT_EQ(chosen.size(), 2u);
}

TEST_F(CarouselTest, CardsStayEvenlySpaced) {
    for (int i = 0; i < 5; ++i) add();
    frames(5);
    // Joins only five frames after the others, when they may still be moving to their places.
    add();
    ring->manualRolling(0.07f);
    seconds(1);
    // Six cards and the free place make seven. Removing one leaves six, and a reset keeps that
    // number.
    expectEvenly(7);
    ring->removeObject(cards()[2]);
    seconds(1);
    expectEvenly(6);
    ring->resetObjects();
    seconds(1);
    expectEvenly(6);
}

TEST_F(CarouselTest, TheFreePlaceDisappearsWhenTheRingIsFull) {
    for (int i = 0; i < 7; ++i) add();
    EXPECT_FALSE(ring->getNoneCard()->isVisible());
    add();
    seconds(1);
    expectEvenly(8);
    RZSelCard* third = cards()[2];
    const float place = third->getRound();
    // The free place takes over both the index and the round of the removed card, so the other
    // cards can stay where they are.
    ring->removeObject(third);
    seconds(1);
    EXPECT_EQ(cards()[2], ring->getNoneCard());
    EXPECT_TRUE(ring->getNoneCard()->isVisible());
    EXPECT_NEAR(ring->getNoneCard()->getRound(), place, 0.0001f);

    ring->clearObject();
    EXPECT_EQ(cards(), std::vector{ring->getNoneCard()});
}

TEST_F(CarouselTest, ACardReturnsFromTheMiddleToItsPlace) {
    ring->setIsCanselected(true);
    // These rounds are a quarter of a turn apart. The card added last comes first in the list, so
    // cards()[0] stands at 0.7 and cards()[1] at 0.45.
    for (const float round : {0.95f, 0.2f, 0.45f, 0.7f}) ring->addNewObject(kKnight, round);
    ring->getNoneCard()->setVisible(false);
    RZSelCard* first = cards()[0];
    RZSelCard* second = cards()[1];
    ring->centerObject(first);
    EXPECT_NEAR(first->getPositionX(), 256, 0.01f);
    EXPECT_EQ(first->getScale(), 2);

    ring->manualRolling(0.04f);
    seconds(1);
    // A manual roll turns the ring by 2.5 times its argument, here by a tenth of a turn. The free
    // place holds the place of the card in the middle and turns along, from 0.7 to 0.8.
    const float turned = 0.04f * 2.5f;
    EXPECT_NEAR(ring->getNoneCard()->getRound(), 0.7f + turned, 0.001f);
    // Only one card can be in the middle, so the first one goes back to 0.8, where its place has
    // moved in the meantime, and shrinks again.
    ring->centerObject(second);
    seconds(0.5f);
    EXPECT_NEAR(first->getRound(), 0.7f + turned, 0.001f);
    EXPECT_LE(first->getScale(), 1);

    // A tap on the card in the middle sends it back instead of choosing it, which the ring reports
    // as null. The free place, which was hidden at the start, is hidden again.
    tap(on(second));
    seconds(0.5f);
    EXPECT_EQ(ring->getCenterCard(), nullptr);
    EXPECT_EQ(chosen, std::vector<RZSelCard*>{nullptr});
    EXPECT_NEAR(second->getRound(), 0.45f + turned, 0.001f);
    EXPECT_FALSE(ring->getNoneCard()->isVisible());
}

TEST_F(CarouselTest, ACardReplacesAnUnknownCardUntilItIsRemoved) {
    std::vector<RZSelCard*> unknown;
    for (int i = 0; i < 8; ++i) {
        const auto record = RZCardUserData::create();
        record->initWithIDC(Card::Unknown);
        auto* look = RZTeamCardSprite::create(record.get(), 1, true);
        look->setTag(Card::Unknown);
        unknown.push_back(ring->addNewObject(look, 0.3f, 0.1f));
        unknown.back()->setDataSource(record.get());
    }
    seconds(1);
    expectEvenly(8);
    RZSelCard* replaced = cards()[0];
    const float place = replaced->getRound();
    // A new card doesn't make the ring larger while unknown cards are there. It hides the first of
    // them and takes its round, so there are still eight places.
    RZSelCard* card = add();
    EXPECT_EQ(card->getUnknowCard(), replaced);
    EXPECT_NEAR(card->getRound(), place, 0.0001f);
    EXPECT_FALSE(replaced->isVisible());
    expectEvenly(8);

    const auto usedUp = [&] {
        return std::ranges::count_if(unknown, [](auto* one) { return one->getDataSource()->isReincarnateEnd; });
    };
    // Each call marks the record of one more unknown card, so two calls give two.
    ring->selectUnknowCard();
    ring->selectUnknowCard();
    EXPECT_EQ(usedUp(), 2);
    ring->removeObject(card);
    EXPECT_EQ(cards()[0], replaced);
    EXPECT_TRUE(replaced->isVisible());

    add();
    // Clears the marks and also takes the added card out, so that all eight cards have the tag of
    // an unknown card again.
    ring->resetUnknowCard();
    EXPECT_EQ(usedUp(), 0);
    seconds(1);
    expectEvenly(8);
    EXPECT_EQ(std::ranges::count(cards(), Card::Unknown, &RZSelCard::getTag), 8);
}

TEST_F(CarouselTest, ARollingRingIgnoresTouchesAndReportsItsEndOnce) {
    RZSelCard* card = add();
    int ends = 0;
    ring->setCallFunc([&] { ++ends; });
    // A manual roll doesn't call the function; only the automatic one below does.
    ring->manualRolling(0.07f);
    seconds(1);
    EXPECT_EQ(ends, 0);
    ring->autoRolling(8);
    seconds(1);
    EXPECT_TRUE(ring->getIsAutoRolling());
    // The ring is still rolling, so the tap has to be lost and not kept for later.
    tap(on(card));
    EXPECT_TRUE(chosen.empty());
    seconds(1.1f);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(ring->getIsAutoRolling());
    ring->autoRolling(1);
    seconds(1);
    EXPECT_EQ(ends, 1);

    ring->manualRolling(0.07f);
    seconds(0.2f);
    tap(on(card));
    EXPECT_TRUE(chosen.empty());
    seconds(1);
    // A finger holds the ring, so a roll that starts now must not move the card at all. The finger
    // stays in place, and its release still counts as a tap after a whole second.
    press(on(card));
    const float held = card->getRound();
    ring->manualRolling(0.07f);
    seconds(1);
    EXPECT_EQ(card->getRound(), held) << "the card drifts away under the finger";
    release(on(card));
    EXPECT_EQ(chosen.size(), 1u);
}

TEST_F(CarouselTest, AMergeOfAnyCountOfCardsReportsItsEndOnce) {
    for (const int count : {0, 1, 7, 8}) {
        for (const bool hasCenter : {true, false}) {
            // All eight combinations use the same ring, so a merge also has to leave it ready for
            // new cards.
            for (int i = 0; i < count; ++i) add();
            if (hasCenter) ring->addNewCenterObject(picture());
            int ends = 0;
            // The function refers to this round's `ends`, so each round has to set its own. The
            // ring must already be empty, except for the free place, when it is called.
            ring->setCallFunc([&] {
                ++ends;
                EXPECT_EQ(cards(), std::vector{ring->getNoneCard()});
            });
            ring->elfsFlying();
            // Without cards, or without one in the middle, there is nothing to merge, and the end
            // must be reported almost at once.
            seconds(count > 0 && hasCenter ? 8 : 0.1f);
            EXPECT_EQ(ends, 1) << count << " cards, " << (hasCenter ? "one" : "none") << " in the middle";
            EXPECT_EQ(ring->getCenterCard(), nullptr);
        }
    }
}

TEST_F(CarouselTest, AMergeEndsWithAnEffectOfTheTableOrWithADrawnOne) {
    for (const auto& [viewType, isDrawn] : {std::pair{0, false}, {3, true}, {4, true}, {7, false}, {8, true}}) {
        add();
        Sprite* center = picture();
        ring->addNewCenterObject(center);
        ring->setViewType(viewType);
        ring->setAnimateFile("effect0002");
        bool hasEnded = false;
        ring->setCallFunc([&] { hasEnded = true; });
        ring->elfsFlying();
        bool wasDrawn = false;
        // Waits at most ten seconds. The effect may be there for only part of that time, so every
        // frame is checked. The picture is read before the frame runs and no longer after the end,
        // because the ring then gives up its middle card.
        for (int i = 0; i < 600 && !hasEnded; ++i) {
            // A drawn effect shows itself by adding children to the picture in the middle.
            wasDrawn |= center->getChildrenCount() > 0;
            frames(1);
        }
        EXPECT_TRUE(hasEnded);
        EXPECT_EQ(wasDrawn, isDrawn) << "view type " << viewType;
    }
}
