#include "Views/framework/Questions.h"

#include "Component/FloatingText.h"
#include "Data/Tips.h"
#include "Protocol/LoadGameQueueDataResponse.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/LoadGameRoleDataResponse.h"
#include "Protocol/NoticeResponse.h"
#include "Protocol/ResultResponse.h"
#include "Socket/SentRequests.h"
#include "Socket/SocketHub.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "Views/framework/Closing.h"
#include "Views/framework/CommonScreens.h"
#include "Views/framework/LoadingLayer.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <memory>
#include <optional>

namespace {

/// A question that has been sent.
struct Asked {
    std::int32_t code;  ///< of the request
    Question question;
    std::optional<engine::WeakRef<engine::Object>> owner;
    bool isOpen = true;
    bool isAnswered = false;  ///< and only stays for a spare reply to its view
    /// Of a question that got no answer in time: the number of the first look at the player's data that was asked for
    /// after it. When that comes, the answer is lost, since the server answers in order.
    std::optional<int> look = {};

    bool isWanted() const { return !owner || owner->get(); }
};

using std::chrono::seconds;

/// Without a word from the server for so long, the line may be dead: it is asked once more, and then the player.
constexpr seconds kDoubt{15}, kPatience{5};
/// What hasn't come by then never will.
constexpr seconds kLatest{60};

/// Counts how often the player's data have been asked for, by whomever, and how often they have come. The server
/// answers in order: so what was asked for before has been answered or lost once as many have come.
class Looks : public RZ::RZMessageDelegate {
public:
    explicit Looks(std::function<void()> hasCome) : hasCome_(std::move(hasCome)) {}

    static int getAsked() { return RZ::countSent(RZ::LoadGameRoleDataRequest::code); }
    int getCome() const { return come_; }
    /// Those that haven't come yet never will.
    void forget() {
        come_ = getAsked();
        isComing_ = false;
    }

private:
    bool isProcesssMsgCode(int) override { return true; }
    /// The role comes first of the player's data, and his teams last. These also come alone.
    void process(RZ::RZServerResponse* response) override {
        if (dynamic_cast<const RZ::LoadGameRoleDataResponse*>(response)) isComing_ = come_ < getAsked();
        if (!isComing_ || !dynamic_cast<const RZ::LoadGameQueueDataResponse*>(response)) return;
        isComing_ = false;
        ++come_;
        hasCome_();
    }

    const std::function<void()> hasCome_;
    int come_ = 0;
    bool isComing_ = false;  // the first of them have come
};

/// All open questions of the game, in the order in which they were asked. Those without an answer in time stay among
/// them until the game knows what has become of them.
class Questions : public engine::Object, public RZ::RZMessageDelegate {
public:
    static Questions& shared() {
        static Questions questions;
        return questions;
    }

    bool isAsked(const std::string& key) const {
        return !key.empty() &&
               std::ranges::any_of(open_, [&](const auto& each) { return each->isOpen && each->question.key == key; });
    }

    bool isPageHeld() const {
        return std::ranges::any_of(
            open_, [](const auto& each) { return each->isOpen && each->question.holdsPage && !isLeftOpen(each); });
    }

    void add(std::int32_t code, Question question, engine::Object* owner) {
        // Behind the player's state, which registers with the login.
        RZ::registDelegate(&looks_);
        RZ::registDelegate(this);
        const auto asked = std::make_shared<Asked>(Asked{.code = code, .question = std::move(question)});
        if (owner) asked->owner.emplace(owner);
        open_.push_back(asked);
        waitFor(asked);
    }

    void forget() {
        for (const auto& asked : open_) asked->isOpen = false;
        open_.clear();
        scheduler().unscheduleAll(this);
        RZ::unregistDelegate(this);
        RZ::unregistDelegate(&looks_);
        looks_.forget();
    }

private:
    using Pointer = std::shared_ptr<Asked>;

    static engine::Scheduler& scheduler() { return engine::Director::shared().scheduler(); }
    static std::string timerOf(const Asked& asked) { return std::to_string(reinterpret_cast<std::uintptr_t>(&asked)); }

    bool isProcesssMsgCode(int) override { return true; }
    void process(RZ::RZServerResponse* response) override {
        noteWord();
        // An answer may ask the next question, which this message doesn't end.
        for (const Pointer& asked : std::vector(open_)) {
            if (!asked->isOpen) continue;
            if (!takes(*asked, *response)) {
                if (!isLeftOpen(asked) && RZ::isForAny(asked->question.parts, *response)) waitFor(asked);
                continue;
            }
            const bool hasSpareView = isLeftOpen(asked) && !asked->question.view.empty();
            return hasSpareView ? keepUntilLook(*asked) : end(asked);
        }
    }

    void waitFor(const Pointer& asked) {
        scheduler().schedule(
            this, timerOf(*asked), [this, asked](float) { giveUp(asked); }, asked->question.patience, 0, 0, false);
    }

    static bool takes(Asked& asked, RZ::RZServerResponse& response) {
        const engine::Ref<engine::Object> keeper(asked.owner ? asked.owner->get() : nullptr);
        // Closed already: it may be asked again at once.
        asked.isOpen = false;
        const bool isWanted = asked.isWanted() && !asked.isAnswered && !(asked.look && asked.question.lapses);
        const auto takes = [&](const RZ::MessageHandler& answer) {
            return isWanted ? answer.handle(response) : answer.isFor(response);
        };
        if (!std::ranges::any_of(asked.question.answers, takes)) {
            asked.isOpen = true;
            return false;
        }
        if (isRefusal(response)) lookAgain(asked);
        return true;
    }

    static bool isRefusal(const RZ::RZServerResponse& response) {
        const auto* result = dynamic_cast<const RZ::ResultResponse*>(&response);
        return result ? !result->isSuccess : dynamic_cast<const RZ::NoticeResponse*>(&response) != nullptr;
    }

    /// Its view was asked for a second time, and that reply must not end the next question.
    static void keepUntilLook(Asked& asked) {
        asked.isOpen = true;
        asked.isAnswered = true;
    }

    void end(const Pointer& asked) {
        asked->isOpen = false;
        std::erase(open_, asked);
        scheduler().unschedule(this, timerOf(*asked));
        if (open_.empty()) RZ::unregistDelegate(this);
    }

    void wait(const std::string& name, engine::Clock::duration time, void (Questions::*then)()) {
        const auto length = std::chrono::duration<float>(time).count();
        scheduler().schedule(
            this, name, [this, then](float) { (this->*then)(); }, length, 0, 0, false);
    }

    void giveUp(const Pointer& asked) {
        engine::log("No answer to request %d.", asked->code);
        const bool isPlaying = RZ::RZUserData::sharedInstance()->getRoleData() != nullptr;
        if (!isPlaying) end(asked);
        // What the page shows by itself comes before the player's data, which open its buttons again.
        for (const RZ::RZClientRequest& request : asked->question.view) RZ::sendMsg(request);
        lookAgain(*asked);
        if (isPlaying) asked->look = lookAtPlayer();

        const engine::Ref<engine::Object> keeper(asked->owner ? asked->owner->get() : nullptr);
        if (asked->question.silent && asked->isWanted()) return asked->question.silent();
        tellOfSilence();
    }

    static void lookAgain(const Asked& asked) {
        for (const RZ::RZClientRequest& request : asked.question.lookAgain) RZ::sendMsg(request);
    }

    // --- What has become of the questions without an answer

    static bool isLeftOpen(const Pointer& asked) { return asked->look.has_value(); }

    int lookAtPlayer() {
        RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
        noteLooks();
        if (!scheduler().isScheduled(this, "line")) watchLine();
        return looksNoted_;
    }

    void takeLook() {
        noteWord();
        hasLookCome_ = true;
        const std::vector before = open_;
        for (const Pointer& asked : before) {
            if (asked->look && *asked->look <= looks_.getCome()) end(asked);
        }
        // Nothing tells a look that is lost from one that is late: so another one makes up for one that ends nothing.
        if (open_.size() == before.size() && std::ranges::any_of(open_, isLeftOpen)) lookAtPlayer();
    }

    /// The line works. What the server says may lie below the question whether it does.
    void noteWord() {
        isSilent_ = false;
        if (auto* popup = dynamic_cast<RZBaseLayerInterface*>(popup_.get())) popup->doLeave(Closing::Cancelled);
    }

    void watchLine() {
        isSilent_ = true;
        hasLookCome_ = false;
        wait("line", kDoubt, &Questions::doubtLine);
    }

    void noteLooks() {
        if (looksNoted_ == Looks::getAsked()) return;
        looksNoted_ = Looks::getAsked();
        lastLook_ = engine::Clock::awake();
    }

    void doubtLine() {
        noteLooks();
        if (std::ranges::any_of(open_, isLeftOpen)) {
            if (isSilent_) wait("player", kPatience, &Questions::askPlayer);
            // While some come, those that are under way will do: more would only pile up on a slow line.
            return hasLookCome_ ? watchLine() : void(lookAtPlayer());
        }
        if (engine::Clock::awake() - lastLook_ > kLatest) looks_.forget();
        if (looks_.getCome() < looksNoted_) wait("line", kDoubt, &Questions::doubtLine);
    }

    /// Whether he wants to connect again, unless the line works after all.
    void askPlayer() {
        if (!isSilent_ || question_.get() || std::ranges::none_of(open_, isLeftOpen)) return;
        const engine::Ref<LoadingData> question(commonScreens().deadLine());
        question_ = question.get();
        // It may have to wait for its turn.
        question->plan.view = [this, make = std::move(question->plan.view)] {
            popup_ = isSilent_ ? make() : nullptr;
            return popup_.get();
        };
        LoadingLayer::pushLayer(question.get(), true);
    }

    std::vector<Pointer> open_;
    Looks looks_{[this] { takeLook(); }};
    int looksNoted_ = 0;                     // how many have been asked for
    engine::Clock::duration lastLook_{};     // when that number was noted
    bool hasLookCome_ = false;               // since the line was last doubted
    bool isSilent_ = false;                  // the server, since then
    engine::WeakRef<LoadingData> question_;  // whether to connect again, while it shows or waits for its turn
    engine::WeakRef<engine::Node> popup_;    // shows it
};

}  // namespace

void askServer(const RZ::RZClientRequest& request, Question question, engine::Object* owner) {
    if (isAsked(question.key)) return;
    RZ::sendMsg(request);
    for (const RZ::RZClientRequest& each : question.view) RZ::sendMsg(each);
    Questions::shared().add(request.code(), std::move(question), owner);
}

bool isAsked(const std::string& key) {
    return Questions::shared().isAsked(key);
}

bool isPageHeld() {
    return Questions::shared().isPageHeld();
}

void tellOfSilence() {
    // Not every page can be read through in red.
    showFloatingText(kNoAnswerText, engine::Director::shared().getRunningScene(), engine::kWhite);
}

void forgetQuestions() {
    Questions::shared().forget();
}
