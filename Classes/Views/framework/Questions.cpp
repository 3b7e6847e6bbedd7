#include "Views/framework/Questions.h"

#include "Component/FloatingText.h"
#include "Data/Tips.h"
#include "Protocol/ResultResponse.h"
#include "Socket/SocketHub.h"
#include "Views/framework/CommonScreens.h"
#include "Views/framework/LoadingLayer.h"
#include "engine/base/Log.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <cstdint>
#include <memory>
#include <optional>
#include <utility>

namespace {

/// A question whose request has been sent.
struct Asked {
    std::int32_t code;  ///< of the request
    int received;       ///< how many messages the game had received when it sent the request
    Question question;
    std::optional<engine::WeakRef<engine::Object>> owner;
    bool isOpen = true;
    int reminders = 0;  ///< see `Questions::remind`

    bool isWanted() const { return !owner || owner->get(); }
};

/// All open questions, in the order of their requests.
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
        return std::ranges::any_of(open_, [](const auto& each) { return each->isOpen && each->question.holdsPage; });
    }

    void add(std::int32_t code, Question question, engine::Object* owner) {
        RZ::registDelegate(this);
        const auto asked = std::make_shared<Asked>(
            Asked{.code = code, .received = RZ::countReceived(), .question = std::move(question)});
        if (owner) asked->owner.emplace(owner);
        open_.push_back(asked);
        const float patience = asked->question.patience;
        patience > 0 ? wait(asked, patience, &Questions::giveUp) : wait(asked, kShortPatience, &Questions::remind);
        if (patience <= kShortPatience || asked->question.onNoAnswer) return;
        // The player shouldn't wonder for that long why his button is closed.
        const auto tell = [asked](float) {
            if (asked->isOpen) tellOfSilence(*asked);
        };
        scheduler().schedule(this, "silence " + timerOf(*asked), tell, kShortPatience, 0, 0, false);
    }

    void forget() {
        for (const Pointer& asked : std::vector(open_)) end(asked);
    }

private:
    using Pointer = std::shared_ptr<Asked>;

    static engine::Scheduler& scheduler() { return engine::Director::shared().scheduler(); }
    static std::string timerOf(const Asked& asked) { return std::to_string(reinterpret_cast<std::uintptr_t>(&asked)); }

    bool isProcesssMsgCode(int) override { return true; }
    void process(RZ::RZServerResponse* response) override {
        // Iterates over a copy: a handler may ask the next question, which this message must not end.
        for (const Pointer& asked : std::vector(open_)) {
            if (asked->isOpen && takes(*asked, *response)) return end(asked);
        }
        if (dynamic_cast<const RZ::NoticeResponse*>(response)) hurry();
    }

    static bool takes(Asked& asked, RZ::RZServerResponse& response) {
        const engine::Ref<engine::Object> keeper(asked.owner ? asked.owner->get() : nullptr);
        // The question is closed before its handlers run, since they may ask the same again.
        asked.isOpen = false;
        const bool isWanted = asked.isWanted();
        const auto takes = [&](const RZ::MessageHandler& answer) {
            return isWanted ? answer.handle(response) : answer.isFor(response);
        };
        if (!std::ranges::any_of(asked.question.answers, takes)) {
            asked.isOpen = true;
            return false;
        }
        if (isRefusal(response)) {
            for (const RZ::RZClientRequest& request : asked.question.lookAgain) RZ::sendMsg(request);
        }
        return true;
    }

    static bool isRefusal(const RZ::RZServerResponse& response) {
        const auto* result = dynamic_cast<const RZ::ResultResponse*>(&response);
        return result ? !result->isSuccess : dynamic_cast<const RZ::NoticeResponse*>(&response) != nullptr;
    }

    void end(const Pointer& asked) {
        asked->isOpen = false;
        std::erase(open_, asked);
        scheduler().unschedule(this, timerOf(*asked));
        if (open_.empty()) RZ::unregistDelegate(this);
        auto* popup = dynamic_cast<RZBaseLayerInterface*>(popup_.get());
        if (popup && std::ranges::none_of(open_, isOverdue)) popup->doLeave(Closing::Cancelled);
    }

    // --- Missing answers

    /// Calls `next` every `seconds` until the question ends. Replaces the question's earlier timer.
    void wait(const Pointer& asked, float seconds, void (Questions::*next)(const Pointer&)) {
        scheduler().schedule(
            this, timerOf(*asked), [this, asked, next](float) { (this->*next)(asked); }, seconds,
            engine::Scheduler::kForever, 0, false);
    }

    /// To be called after a notice that no question has taken.
    void hurry() {
        for (const Pointer& asked : open_) {
            // Only the first notice counts, so that later ones can't prolong the wait.
            const float patience = std::exchange(asked->question.patienceAfterNotice, 0);
            if (patience > 0) wait(asked, patience, &Questions::giveUp);
        }
    }

    void giveUp(const Pointer& asked) {
        engine::log("No answer to request %d.", asked->code);
        end(asked);
        const engine::Ref<engine::Object> keeper(asked->owner ? asked->owner->get() : nullptr);
        if (!asked->question.onNoAnswer) return tellOfSilence(*asked);
        if (asked->isWanted()) asked->question.onNoAnswer();
    }

    /// Runs every 5 seconds until the answer comes.
    void remind(const Pointer& asked) {
        if (++asked->reminders == 1) tellOfSilence(*asked);
        if (asked->reminders % kRemindersPerOffer == 0) offerNewLogin(*asked);
    }

    /// Says that the server doesn't answer. But if it has sent anything since the request, that may be its answer, for
    /// example a bulletin that gives a reason.
    static void tellOfSilence(const Asked& asked) {
        if (asked.received != RZ::countReceived()) return;
        // Several answers may be missing at the same time, and their texts would cover each other.
        constexpr auto kTold = "silence";
        engine::Scene* page = engine::Director::shared().getRunningScene();
        if (page->isScheduled(kTold)) return;
        page->markFor(kTold, 1.5f);
        // White is readable on every page, red isn't.
        showFloatingText(kNoAnswerText, page, engine::kWhite);
    }

    static bool isOverdue(const Pointer& asked) { return asked->reminders >= kRemindersPerOffer; }

    /// Asks the player whether to connect again.
    void offerNewLogin(const Asked& asked) {
        engine::log("No answer to request %d yet.", asked.code);
        if (offer_.get()) return;
        const engine::Ref<LoadingData> offer(commonScreens().deadLine());
        offer_ = offer.get();
        // The popup may have to wait until others have closed. If the answer comes before that, it doesn't open.
        offer->plan.view = [this, make = std::move(offer->plan.view)] {
            popup_ = std::ranges::any_of(open_, isOverdue) ? make() : nullptr;
            return popup_.get();
        };
        LoadingLayer::pushLayer(offer.get(), true);
    }

    static constexpr int kRemindersPerOffer = 4;

    std::vector<Pointer> open_;
    engine::WeakRef<LoadingData> offer_;   // opener of the popup that offers a new login, while that is open or waiting
    engine::WeakRef<engine::Node> popup_;  // the popup itself
};

}  // namespace

void askServer(const RZ::RZClientRequest& request, Question question, engine::Object* owner) {
    if (isAsked(question.key)) return engine::log("Already asked: %s", question.key.c_str());
    RZ::sendMsg(request);
    Questions::shared().add(request.code(), std::move(question), owner);
}

bool isAsked(const std::string& key) {
    return Questions::shared().isAsked(key);
}

bool isPageHeld() {
    return Questions::shared().isPageHeld();
}

void forgetQuestions() {
    Questions::shared().forget();
}
