#pragma once

#include "Component/Follow.h"
#include "Component/RZControlButton.h"
#include "Protocol/NoticeResponse.h"
#include "Socket/MessageHandler.h"
#include "Socket/RZClientRequest.h"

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
// The functions in `answers` run only while the page exists, but also while another page covers it. If the result must
// show even after the page has closed, use `askServer` without an owner.
//
// Messages that nobody has asked for, or that come twice, don't reach a question. A page that needs them registers with
// `hear`. The player's state stores every message before the answers run.
//
// If no answer comes in time, the player is told, unless anything else has come, and the visible data are loaded again.
// Until the data or the late answer arrive, the game doesn't know whether the player has paid, so no question with the
// same key can be asked. If the question has a `view`, its key stays blocked until all of the `view` has been loaded. A
// late answer is handled like any other, unless `lapses` is set. All of this relies on a server that answers in order.

/// Shows a text on the current page, which says that the server doesn't answer.
void tellOfSilence();

struct Question {
    /// Names what is asked for, or what pays for it. Only one question with the same key can be open at a time, so
    /// requests that spend the same thing share a key. Keys are global: they also count for a page that is closed and
    /// opened again. Questions without a key can be asked at any time.
    std::string key = {};
    /// Handlers for the messages that end the question. A handler that returns false leaves the message to the next
    /// question. Questions that wait for the same class of message get them in the order of their requests.
    std::vector<RZ::MessageHandler> answers = {};
    /// Handlers for messages that come before the answer and belong to it: each restarts the timeout.
    std::vector<RZ::MessageHandler> parts = {};
    /// More requests, which are sent right after the main one. Needed if the server never answers the main request
    /// itself (`answers` then handle the answer to these), or if its answer doesn't contain everything that has
    /// changed.
    std::vector<RZ::RZClientRequest> view = {};
    /// Requests that are sent after a refusal or a timeout, since the page may show wrong data. After a timeout, `view`
    /// and the player's own data are requested as well. So list his data only if they may be wrong after a refusal,
    /// too.
    std::vector<RZ::RZClientRequest> lookAgain = {};
    /// Requests that follow `lookAgain`, but only after a timeout: a refusal has changed nothing that they would load.
    std::vector<RZ::RZClientRequest> lookAfterSilence = {};
    /// Called once after a timeout.
    std::function<void()> onNoAnswer = {};
    /// Called then to tell the player, but only if no message at all has come since the request: a server may answer in
    /// another way than the page expects, for example with a bulletin that says why.
    std::function<void()> tell = tellOfSilence;
    float patience = 5;  ///< timeout in seconds of game time
    /// Ignores an answer that comes after the timeout, except that the player's state stores it. For answers that open
    /// a fight or another page, which the player may no longer want. All other late answers are handled, since they
    /// tell him what he has won or paid.
    bool lapses = false;
    /// Disables the button that leaves the page until the answer or the timeout. For answers that open something the
    /// player may have paid for: it can't open on the hub.
    bool holdsPage = false;
};

/// For the `answers` of a request that has no refusal of its own: the server refuses it with a general notice. The page
/// or the game shows the notice, so this handler does nothing.
constexpr auto kRefusedByNotice = [](const RZ::NoticeResponse&) {};

/// Sends the request, unless a question with the same key is open. The question's functions run only while `owner`
/// exists; without an owner, always.
void askServer(const RZ::RZClientRequest& request, Question question, engine::Object* owner = nullptr);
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
