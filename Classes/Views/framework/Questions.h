#pragma once

#include "Component/Follow.h"
#include "Component/RZControlButton.h"
#include "Protocol/NoticeResponse.h"
#include "Socket/MessageHandler.h"
#include "Socket/RZClientRequest.h"
#include "Views/framework/Patience.h"

#include <functional>
#include <string>
#include <vector>

// How to ask the server for something and wait for the answer. A page does it with `ask`:
//
//     constexpr auto kTaking = "letters";
//
//     auto* take = createButton({.title = getLanguageText(Tip::Receive), .stretch = 2.5f}, [this, guid] {
//         ask(RZ::TakeOutNoticeItemRequest{guid},
//             {.key = kTaking,
//              .answers = {[this](const RZ::TakeOutWarhouseResultResponse& taken) {
//                  taken.isSuccess ? showTaken(taken) : RZTipHelper::confirm(taken.errorUnit);
//              }},
//              .lookAgain = {RZ::LoadGameNoticeDataRequest{}}});
//     });
//     disableWhileAsked(take, kTaking);
//
// The functions in `answers` run only while the page exists, but also while another page covers it. If the result must
// show even after the page has closed, use `askServer` without an owner.
//
// Messages that nobody has asked for, or that come twice, don't reach a question. A page that needs them registers with
// `hear`. The player's state stores every message before the answers run.
//
// If the player could pay twice, his question stays open until the answer comes, however long that takes. Every 20
// seconds, the game asks him whether to connect again: a new login loads everything that the server has done. A
// question whose request does no harm when it is repeated has a `patience` instead, and ends after it.

struct Question {
    /// Names what is asked for, or what pays for it. Only one question with the same key can be open at a time, so
    /// requests that spend the same thing share a key. Keys are global: they also count for a page that is closed and
    /// opened again. Questions without a key can be asked at any time.
    std::string key = {};
    /// Handlers for the messages that end the question. A handler that returns false leaves the message to the next
    /// question. Questions that wait for the same class of message get them in the order of their requests.
    std::vector<RZ::MessageHandler> answers = {};
    /// Requests that are sent after a refusal, since the page may show wrong data.
    std::vector<RZ::RZClientRequest> lookAgain = {};
    /// Seconds of game time after which the question ends without an answer. 0 for a question that waits for its
    /// answer, as all must that cost something. Only the player's state stores an answer that comes later.
    float patience = 0;
    /// Seconds until the question ends once a notice has come, since that may be the refusal. 0 if a notice changes
    /// nothing.
    float patienceAfterNotice = 0;
    /// Called after the `patience`, in place of the text that tells the player of the missing answer. Without this
    /// function, a question with a long patience tells him after 5 seconds, and goes on waiting.
    std::function<void()> onNoAnswer = {};
    /// Disables the button that leaves the page while the question is open. For answers that open something the player
    /// may have paid for: it can't open on the hub.
    bool holdsPage = false;
};

/// For the `answers` of a request that has no refusal of its own: the server refuses it with a general notice. The page
/// or the game shows the notice, so this handler does nothing.
constexpr auto kRefusedByNotice = [](const RZ::NoticeResponse&) {};

/// Sends the request, unless a question with the same key is open. The question's functions run only while `owner`
/// exists; without an owner, always.
void askServer(const RZ::RZClientRequest& request, Question question, engine::Object* owner = nullptr);
/// Loads data that an answer lacks, such as the next award. Until they have come, no question with this key can be
/// asked.
template <class Response>
void loadAnew(const std::string& key, const RZ::RZClientRequest& request) {
    askServer(request, {.key = key, .answers = {[](const Response&) {}, kRefusedByNotice}, .patience = kShortPatience});
}
bool isAsked(const std::string& key);
/// Whether an open question keeps the player on his page (see `Question::holdsPage`).
bool isPageHeld();
/// Removes all questions without telling the player. To be called when the game starts again.
void forgetQuestions();

/// Enables the button only while no question with this key is open and `isOpen` returns true.
inline RZControlButton* disableWhileAsked(
    RZControlButton* button, const std::string& key, std::function<bool()> isOpen = [] { return true; }) {
    button->setAsksServer();
    return button->enableWhile([key, isOpen = std::move(isOpen)] { return !isAsked(key) && isOpen(); });
}
