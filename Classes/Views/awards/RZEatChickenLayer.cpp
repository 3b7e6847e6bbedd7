#include "Component/Layout.h"
#include "Data/Tips.h"
#include "Protocol/ActivityEndResponse.h"
#include "Protocol/ActivityStartResponse.h"
#include "Protocol/EatChickenRequest.h"
#include "Protocol/EatChickenResponse.h"
#include "Protocol/EatChickenViewRequest.h"
#include "Protocol/EatChickenViewResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/Activities.h"
#include "Views/awards/Openers.h"
#include "Views/dialogs/RZTipHelper.h"
#include "Views/framework/RZBaseScene.h"

namespace {

constexpr int kDig = 501810;
constexpr int kServed = 1;
constexpr auto kMeal = "meal";

/// The daily meal, which the player can eat while the server says that it is ready.
class RZEatChickenLayer : public RZBaseScene {
public:
    bool init() override { return RZBaseScene::init("eat_bg.png", "", "main_topbar.png", ""); }

    void build() override {
        auto* meal = createButton({.title = getLanguageText(kDig), .stretch = 4}, [this] { eat(); });
        Layout(background_.get()).add(meal, {0.5f, 0.15f});
        disableWhileAsked(meal, kMeal, [] { return RZ::activities().eatChickenViewStatus == kServed; });
        // The hour of the meal may begin or end while this page is open.
        hear([](const RZ::ActivityStartResponse&) { RZ::sendMsg(RZ::EatChickenViewRequest{}); });
        hear([](const RZ::ActivityEndResponse&) { RZ::sendMsg(RZ::EatChickenViewRequest{}); });
    }

private:
    void eat() {
        // If the player has left this page, he reads the answer on his current page. Another page may just be opening,
        // so the text stays there until he closes it.
        const auto tell = [page = engine::WeakRef(background_.get())](const RZ::EatChickenResponse& answer) {
            if (answer.isSuccess && !answer.errorUnit.hasText()) return;
            if (page.get()) return RZTipHelper::rise(answer.errorUnit, page.get());
            RZTipHelper::confirm(answer.errorUnit);
        };
        // After a refusal, the meal may have ended or been eaten already.
        askServer(RZ::EatChickenRequest{},
                  {.key = kMeal, .answers = {tell}, .lookAgain = {RZ::EatChickenViewRequest{}}});
    }
};

}  // namespace

LoadingData* LoadingEatChickenData::create() {
    return LoadingData::create(
        {.name = "LoadingEatChickenData",
         .units = {spriteSheet("ui-common"), serverRequest<RZ::EatChickenViewResponse>(RZ::EatChickenViewRequest{})},
         .view = makeScreen<RZEatChickenLayer>()});
}
