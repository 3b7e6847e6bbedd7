#include "Views/framework/Questions.h"

#include "Component/FloatingText.h"
#include "Data/Tips.h"
#include "Protocol/LoadGameRoleDataRequest.h"
#include "Protocol/NoticeResponse.h"
#include "Protocol/ResultResponse.h"
#include "Socket/SocketHub.h"
#include "UserData/RZRoleUserData.h"
#include "UserData/RZUserData.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <cstdint>
#include <memory>
#include <optional>

namespace {

/// A question that has been sent.
struct Asked {
    Question question;
    std::optional<engine::WeakRef<engine::Object>> owner;
    bool isOpen = true;

    bool isWanted() const { return !owner || owner->get(); }
};

/// All open questions of the game, in the order in which they were asked.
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

    void add(Question question, engine::Object* owner) {
        // Behind the player's state, which registers with the login.
        RZ::registDelegate(this);
        const auto asked = std::make_shared<Asked>(Asked{.question = std::move(question)});
        if (owner) asked->owner.emplace(owner);
        open_.push_back(asked);
        scheduler().schedule(
            this, timerOf(*asked), [this, asked](float) { giveUp(asked); }, asked->question.patience, 0, 0, false);
    }

    void forget() {
        for (const auto& asked : open_) asked->isOpen = false;
        open_.clear();
        scheduler().unscheduleAll(this);
        RZ::unregistDelegate(this);
    }

private:
    using Pointer = std::shared_ptr<Asked>;

    static engine::Scheduler& scheduler() { return engine::Director::shared().scheduler(); }
    static std::string timerOf(const Asked& asked) { return std::to_string(reinterpret_cast<std::uintptr_t>(&asked)); }

    bool isProcesssMsgCode(int) override { return true; }
    void process(RZ::RZServerResponse* response) override {
        // An answer may ask the next question, which this message doesn't end.
        for (const Pointer& asked : std::vector(open_)) {
            if (asked->isOpen && takes(*asked, *response)) return end(asked);
        }
    }

    static bool takes(Asked& asked, RZ::RZServerResponse& response) {
        const engine::Ref<engine::Object> keeper(asked.owner ? asked.owner->get() : nullptr);
        // Closed already: it may be asked again at once.
        asked.isOpen = false;
        const bool isWanted = asked.isWanted();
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

    void end(const Pointer& asked) {
        asked->isOpen = false;
        std::erase(open_, asked);
        scheduler().unschedule(this, timerOf(*asked));
        if (open_.empty()) RZ::unregistDelegate(this);
    }

    void giveUp(const Pointer& asked) {
        end(asked);
        const engine::Ref<engine::Object> keeper(asked->owner ? asked->owner->get() : nullptr);
        if (asked->question.silent && asked->isWanted()) {
            asked->question.silent();
        } else {
            showFloatingText(getLanguageText(Tip::NoAnswer), engine::Director::shared().getRunningScene());
        }
        if (RZ::RZUserData::sharedInstance()->getRoleData()) RZ::sendMsg(RZ::LoadGameRoleDataRequest{});
        lookAgain(*asked);
    }

    static void lookAgain(const Asked& asked) {
        for (const RZ::RZClientRequest& request : asked.question.lookAgain) RZ::sendMsg(request);
    }

    std::vector<Pointer> open_;
};

}  // namespace

void askServer(const RZ::RZClientRequest& request, Question question, engine::Object* owner) {
    if (isAsked(question.key)) return;
    RZ::sendMsg(request);
    Questions::shared().add(std::move(question), owner);
}

bool isAsked(const std::string& key) {
    return Questions::shared().isAsked(key);
}

void forgetQuestions() {
    Questions::shared().forget();
}
