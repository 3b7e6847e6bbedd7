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

/// A question whose request has been sent.
struct Asked {
    std::int32_t code;  ///< of the request
    int received;       ///< how many messages the game had received when it sent the request
    Question question;
    std::optional<engine::WeakRef<engine::Object>> owner;
    bool isOpen = true;
    /// has been answered, and only waits for the second answer to its `view`; see `keepUntilLook`
    bool isAnswered = false;
    /// Set after the timeout, when the game has requested the player's data: how many such requests it had sent by
    /// then. When the last of them is answered, this question's answer can't come any more, since the server answers in
    /// order.
    std::optional<int> look = {};

    bool isWanted() const { return !owner || owner->get(); }
};

using std::chrono::seconds;

/// After 15 s without any message, the connection may be dead. The game sends one more request, and asks the player if
/// nothing comes for another 5 s.
constexpr seconds kDoubt{15}, kPatience{5};
/// So long after the last request for the player's data, its answer counts as lost.
constexpr seconds kLatest{60};

/// Counts the requests for the player's data, whoever sends them, and their answers. In this file, such a request is
/// called a look. The server answers in order: so once a look is answered, all requests before it have been answered,
/// or their answers are lost.
class Looks : public RZ::RZMessageDelegate {
public:
    explicit Looks(std::function<void()> hasCome) : hasCome_(std::move(hasCome)) {}

    int getAsked() const { return requests_.count(); }
    int getCome() const { return requests_.countAnswered(); }
    /// Counts all open requests as answered. To be called when their answers can't come any more.
    void forget() {
        requests_.settle(getAsked());
        isComing_ = false;
    }

private:
    bool isProcesssMsgCode(int) override { return true; }
    /// The player's data come as a series of messages: the role first, the teams last. The teams alone are no answer to
    /// such a request.
    void process(RZ::RZServerResponse* response) override {
        if (dynamic_cast<const RZ::LoadGameRoleDataResponse*>(response)) isComing_ = requests_.isAnyOpen();
        if (!isComing_ || !dynamic_cast<const RZ::LoadGameQueueDataResponse*>(response)) return;
        isComing_ = false;
        requests_.takeAnswer();
        hasCome_();
    }

    const std::function<void()> hasCome_;
    RZ::SentRequests requests_{{RZ::LoadGameRoleDataRequest::code}};
    bool isComing_ = false;  // the role has come, but not the teams
};

/// All open questions, in the order of their requests. After its timeout, a question stays in this list until the game
/// knows that the answer is lost.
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
        // Delegates get messages in the order of registration. The player's state has registered at the login, so it
        // comes first.
        RZ::registDelegate(&looks_);
        RZ::registDelegate(this);
        const auto asked = std::make_shared<Asked>(
            Asked{.code = code, .received = RZ::countReceived(), .question = std::move(question)});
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
        // Iterates over a copy: a handler may ask the next question, which this message must not end.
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
        // The question is closed before its handlers run, since they may ask the same again.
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

    /// Keeps an answered question in the list. Its `view` was requested again after the timeout, so a second answer to
    /// the `view` will come. Without this question, the second answer would end the next one.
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
        // `view` is requested before the player's data. When the player's data come, the page's buttons are enabled,
        // and by then the page must be up to date.
        for (const RZ::RZClientRequest& request : asked->question.view) RZ::sendMsg(request);
        lookAgain(*asked);
        for (const RZ::RZClientRequest& request : asked->question.lookAfterSilence) RZ::sendMsg(request);
        if (isPlaying) asked->look = lookAtPlayer();

        const engine::Ref<engine::Object> keeper(asked->owner ? asked->owner->get() : nullptr);
        if (asked->question.onNoAnswer && asked->isWanted()) asked->question.onNoAnswer();
        const bool isSilent = asked->received == RZ::countReceived();
        if (asked->question.tell && isSilent) asked->question.tell();
    }

    static void lookAgain(const Asked& asked) {
        for (const RZ::RZClientRequest& request : asked.question.lookAgain) RZ::sendMsg(request);
    }

    // --- Questions whose timeout has passed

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
        // The count of answers is too low if an earlier answer with the player's data was lost. Then no question ends
        // here, and the data are requested again.
        if (open_.size() == before.size() && std::ranges::any_of(open_, isLeftOpen)) lookAtPlayer();
    }

    /// A message has come, so the connection works. Closes the popup that asks whether to connect again, since it may
    /// cover what the message shows.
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
        if (looksNoted_ == looks_.getAsked()) return;
        looksNoted_ = looks_.getAsked();
        lastLook_ = engine::Clock::timeAwake();
    }

    void doubtLine() {
        noteLooks();
        if (std::ranges::any_of(open_, isLeftOpen)) {
            if (isSilent_) wait("player", kPatience, &Questions::askPlayer);
            // If the player's data have come since `watchLine`, they aren't requested again yet: on a slow connection,
            // requests would pile up.
            return hasLookCome_ ? watchLine() : void(lookAtPlayer());
        }
        if (engine::Clock::timeAwake() - lastLook_ > kLatest) looks_.forget();
        if (looks_.getCome() < looksNoted_) wait("line", kDoubt, &Questions::doubtLine);
    }

    /// Asks the player whether to connect again.
    void askPlayer() {
        if (!isSilent_ || question_.get() || std::ranges::none_of(open_, isLeftOpen)) return;
        const engine::Ref<LoadingData> question(commonScreens().deadLine());
        question_ = question.get();
        // The popup may have to wait until others have closed. If a message comes before that, it doesn't open.
        question->plan.view = [this, make = std::move(question->plan.view)] {
            popup_ = isSilent_ ? make() : nullptr;
            return popup_.get();
        };
        LoadingLayer::pushLayer(question.get(), true);
    }

    std::vector<Pointer> open_;
    Looks looks_{[this] { takeLook(); }};
    int looksNoted_ = 0;                  // count of the requests for the player's data, when last checked
    engine::Clock::duration lastLook_{};  // when `looksNoted_` last changed
    bool hasLookCome_ = false;            // the player's data have come since `watchLine`
    bool isSilent_ = false;               // no message has come since `watchLine`
    // opener of the popup that asks whether to connect again, while that is open or waiting
    engine::WeakRef<LoadingData> question_;
    engine::WeakRef<engine::Node> popup_;  // the popup that `question_` opens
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
    // Several answers may be missing at the same time, and their texts would cover each other.
    constexpr auto kTold = "silence";
    engine::Scene* page = engine::Director::shared().getRunningScene();
    if (page->isScheduled(kTold)) return;
    page->markFor(kTold, 1.5f);
    // White is readable on every page, red isn't.
    showFloatingText(kNoAnswerText, page, engine::kWhite);
}

void forgetQuestions() {
    Questions::shared().forget();
}
