/*
 * Runs two independent chains: captions that fade in and out, and pictures that scroll upwards in
 * pairs. Each step of a chain starts the next from the callback at the end of its actions. After
 * the last picture the logo fades in, and a timer then calls onNext. A finished touch calls onNext
 * as well, so the flag handedOver_ makes sure that the start screen is opened once. While a
 * PromptLayer lies in the same scene, onNext puts the change off.
 */
#include "Views/start/IntroLayer.h"

#include "Component/Layout.h"
#include "Component/RZLabelTTF.h"
#include "Data/Tips.h"
#include "Utils/Fonts.h"
#include "Utils/Resources.h"
#include "Utils/SettingNames.h"
#include "Utils/Sounds.h"
#include "Views/start/PromptLayer.h"
#include "Views/start/StartLayer.h"
#include "engine/actions/Actions.h"
#include "engine/base/Log.h"
#include "engine/drawing/TextureCache.h"
#include "engine/files/Settings.h"
#include "engine/scene/Director.h"
#include "engine/sound/Sound.h"

#include <algorithm>
#include <cmath>
#include <utility>

using engine::Sprite;

namespace {

constexpr int kTapToSkip = 501019;
/// A tip, and how long it is visible.
struct Commentary {
    int tip;
    float seconds;
};
// The times add up to 56 seconds, the same as the pictures: 18 for the first scroll, three times
// 12 for the following ones, and 2 for the fade at the end. Change kStep, kPictures or a caption's
// time, and the two chains no longer end together.
constexpr Commentary kCommentaries[] = {{501020, 4}, {501021, 6},  {501022, 2}, {501023, 2}, {501024, 5}, {501025, 3},
                                        {501026, 2}, {501027, 12}, {501028, 8}, {501029, 4}, {501030, 8}};
constexpr int kPictures = 5;
/// Seconds in which one picture scrolls by.
constexpr float kStep = 12;
/// Space between two pictures, as a fraction of the window's height.
constexpr float kGap = 0.02f;

std::string pictureFile(const std::string& name) {
    return getFolderResourcePath("intro", name + ".png");
}

// With the anchor at the top, as addPicture sets it, a picture at y = 0 that is 600 high has its
// bottom at -600.
float bottomOf(const Sprite& picture) {
    return picture.getPositionY() - picture.getContentSize().height * picture.getAnchorPoint().y;
}

}  // namespace

engine::Scene* IntroLayer::scene() {
    return engine::Scene::create(engine::createObject<IntroLayer>());
}

bool IntroLayer::init() {
    if (!initWithColor(engine::kBlack, 255)) return false;
    playMusic("audio/scene_bgm.mp3", true);
    const auto& settings = engine::Settings::shared();
    engine::Sound::shared().setMusicVolume(settings.getFloat(Setting::MusicVolume, 1));
    engine::Sound::shared().setEffectsVolume(settings.getFloat(Setting::EffectsVolume, 1));

    addFrame();
    setTouchEnabled(true);
    onPlayMovie();
    return true;
}

void IntroLayer::addFrame() {
    const Layout page(this);
    // `anchor` is also the position on the window, as fractions of its size.
    const auto add = [&page](const char* name, engine::Point anchor, int z) {
        Sprite* sprite = page.add(Sprite::create(pictureFile(name)), anchor, anchor);
        sprite->setZOrder(z);
        return sprite;
    };
    // The bars lie above the pictures, which have z 1, and cover them at the top and bottom edges.
    // The mark and the border lie higher still.
    add("otherbar", {0.5f, 1}, 5);
    add("otherbar", {0.5f, 0}, 5);
    add("intro_mark", {0.5f, 0.5f}, 10);
    Sprite* frame = add("intro_border", {0.5f, 0.5f}, 11);

    commentary_ = Layout(frame).text(
        "", {0.5f, 0.1f}, {.font = kBoldFont, .color = engine::kWhite, .box = {0.94f, 0}, .anchor = {0.5f, 0}});
    commentary_->setZOrder(12);

    auto* hint = RZLabelTTF::createCaption(getLanguageText(kTapToSkip), 30);
    hint->setPosition(getContentSize().width / 2, hint->getContentSize().height * 1.5f);
    addChild(hint, 100);

    // The node sits at the middle of the window, so the positions given to addPicture count from
    // there and not from a corner.
    pictures_ = page.add(engine::Node::create(), {0.5f, 0.5f}, {0, 0});
    pictures_->setZOrder(1);
}

void IntroLayer::onPlayCommentary(std::size_t index) {
    // Ends the chain after the last caption.
    if (index >= std::size(kCommentaries)) return;
    const auto [tip, seconds] = kCommentaries[index];
    commentary_->setString(getLanguageText(tip));
    // The fades take a sixth of the time each. A caption of 6 seconds fades in for 1, stays for 4
    // and fades out for 1.
    commentary_->runAction(
        engine::Sequence::create(engine::FadeIn::create(seconds / 6), engine::DelayTime::create(seconds * 4 / 6),
                                 engine::FadeOut::create(seconds / 6),
                                 engine::CallFunc::create([this, index] { onPlayCommentary(index + 1); })));
}

void IntroLayer::onPlayMovie() {
    onPlayCommentary(0);
    // The first picture starts with its top edge at the middle of the window, and the second hangs
    // below it with the gap between them.
    upper_ = addPicture("1", {});
    lower_ = addPicture("2", {0, bottomOf(*upper_) - getContentSize().height * kGap});
    // The first picture has half a height more to go than later ones, since it starts at the
    // middle. Distance and time both grow by 1.5, so the speed is that of a later step for a
    // picture of the same height.
    scroll(upper_->getContentSize().height * 1.5f, kStep * 1.5f, 3);
}

/// Called when the upper picture has left the frame. Removes it, and adds the next picture below the lower one.
void IntroLayer::onPlayMovieNext(int number) {
    // The calls come with 3, 4, 5 and then 6, which ends the movie. By then upper_ is picture 4
    // and lower_ is picture 5, and both stay for the fade.
    if (number > kPictures) {
        onPlaySceneEnd();
        return;
    }
    upper_->removeFromParent();
    upper_ = lower_;
    // Cuts the position to a whole number. For a negative one this rounds upwards, so the gap
    // shrinks by less than one unit.
    lower_ = addPicture(std::to_string(number), {0, std::trunc(bottomOf(*upper_) - getContentSize().height * kGap)});
    scroll(upper_->getContentSize().height, kStep, number + 1);
}

// Both pictures move by the same distance in the same time, which keeps the gap between them. Just
// the upper one carries the callback; a second one would start the next step twice.
void IntroLayer::scroll(float distance, float seconds, int next) {
    lower_->runAction(engine::MoveBy::create(seconds, 0, distance));
    upper_->runAction(engine::Sequence::create(engine::MoveBy::create(seconds, 0, distance),
                                               engine::CallFunc::create([this, next] { onPlayMovieNext(next); })));
}

void IntroLayer::onPlaySceneEnd() {
    constexpr float kFade = 2;
    upper_->runAction(engine::FadeOut::create(kFade));
    lower_->runAction(
        engine::Sequence::create(engine::FadeOut::create(kFade), engine::CallFunc::create([this] { onPlayLogo(); })));
}

void IntroLayer::onPlayLogo() {
    Sprite* logo = addPicture("logo", {0, getContentSize().height * 0.1f});
    // Replaces the anchor at the top edge that addPicture has set, so that the logo is centred on
    // its position.
    logo->setAnchorPoint(0.5f, 0.5f);
    logo->setOpacity(0);  // the fade begins with the next frame
    logo->runAction(
        engine::Sequence::create(engine::FadeIn::create(2), engine::CallFunc::create([this] { nextScene(); })));
}

void IntroLayer::nextScene() {
    scheduleOnce(
        "next", [this](float) { onNext(); }, 4);
}

Sprite* IntroLayer::addPicture(const std::string& name, engine::Point position) {
    Sprite* picture = Sprite::create(pictureFile(name));
    // The picture is large and shows only once, so it doesn't stay in the cache.
    engine::TextureCache::shared().removeTextureForKey(pictureFile(name));
    // The position is that of the top edge, which lets the next picture be placed directly from
    // bottomOf the one above.
    picture->setAnchorPoint(0.5f, 1);
    picture->setPosition(position);
    pictures_->addChild(picture);
    return picture;
}

/// Whether a notice says why the player has been sent back here.
bool IntroLayer::hasNotice() const {
    // A notice is a sibling of this layer, a child of the scene, so the search starts at the
    // parent.
    return std::ranges::any_of(getParent()->getChildren(),
                               [](const auto& thing) { return dynamic_cast<PromptLayer*>(thing.get()); });
}

void IntroLayer::onNext() {
    // Tries again in 4 seconds, for as long as the notice is open.
    if (hasNotice()) return nextScene();
    // A touch and the timer can both arrive here, also during the transition. The first to pass
    // sets the flag, and later calls do nothing.
    if (std::exchange(handedOver_, true)) return;
    engine::Director::shared().replaceScene(engine::FadeTransition::create(1.2f, StartLayer::scene()));
}

bool IntroLayer::onTouchBegan(engine::Touch& touch) {
    engine::log("IntroLayer: touched at %.0f, %.0f", touch.getLocation().x, touch.getLocation().y);
    // The flag is set only if tryPress succeeds. It then turns down further touches, and stays set
    // after a finished touch; a cancelled one clears it.
    return touch.tryPress() && !std::exchange(touched_, true);
}

void IntroLayer::onTouchEnded(engine::Touch&) {
    onNext();
}
