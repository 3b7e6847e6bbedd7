#pragma once

#include "Component/Follow.h"
#include "Component/RZControlButton.h"
#include "Protocol/NoticeResponse.h"
#include "Socket/MessageHandler.h"
#include "Socket/RZClientRequest.h"

#include <functional>
#include <string>
#include <vector>

// The one way to ask the server for something and to wait for its answer. A page asks with `ask`:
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
//     closeWhileAsked(take, kTaking);
//
// The answer runs only while the page is there, be it below another one. What has to be told although the page has
// gone by then is asked for with `askServer`, without an owner.
//
// What nobody has asked for, or comes twice, reaches no question. A page that is to show it all the same `hear`s it.
// The player's state files all of it in any case, before the answers run.
//
// When no answer comes in time, the player is told so, and what he sees is asked for again. Until that comes, or the
// late answer, the game doesn't know whether he has paid: so the key stays closed. That of a question with a `view`
// stays closed also after a late answer, until all that was asked for again has come. A late answer is shown like any
// other, but for questions that lapse. All of this rests on a server that answers in order.

struct Question {
    /// What is asked for, or what pays for it. While a question is open, no other one with its key can be asked: so
    /// those that would spend the same share one. Keys are the same for the whole game: a page that is opened anew
    /// still waits. Questions without a key can be asked at any time.
    std::string key = {};
    /// Each takes a class of the server's messages, and any of them ends the question. One that returns false wasn't
    /// meant, and leaves the message to the next question. Several that wait for the same class get theirs in order.
    std::vector<RZ::MessageHandler> answers = {};
    /// Take the messages that come before the answer and belong to it: each starts the patience anew.
    std::vector<RZ::MessageHandler> parts = {};
    /// Asked for right behind the deed, where the server promises no answer to the deed itself, or one that doesn't
    /// tell all that it changes. In the first case `answers` take the reply to this.
    std::vector<RZ::RZClientRequest> view = {};
    /// Asked for after a refusal, and when there is no answer: what the player sees may be wrong by then. What he owns
    /// stands here only where a refusal may mean that it is wrong, too: when there is no answer, it is asked for in any
    /// case, since the server may have taken or given something. So is `view`.
    std::vector<RZ::RZClientRequest> lookAgain = {};
    /// Tells the player that there is no answer, once; by itself, with `tellOfSilence`.
    std::function<void()> silent = {};
    float patience = 5;  ///< in seconds of the game
    /// An answer that comes after that still goes to `answers`: they tell the player what he has won or paid. Where
    /// they lead him on instead, to a fight or another page, it only changes his state: he may not want that any more,
    /// and it may be the reply to what is asked for again.
    bool lapses = false;
    /// He may have paid for what the answer opens, and nothing opens once he has gone home: that way is closed until it
    /// comes, but no longer than the patience.
    bool holdsPage = false;
};

/// Ends a question whose answer can't say no: a notice does, which the page or the game shows.
constexpr auto kRefusedByNotice = [](const RZ::NoticeResponse&) {};

/// Sends the request, unless a question with its key is open. The question's functions run only while its owner lives;
/// without one, they always do.
void askServer(const RZ::RZClientRequest& request, Question question, engine::Object* owner = nullptr);
bool isAsked(const std::string& key);
/// Whether a question holds the player on his page.
bool isPageHeld();
/// A text over whatever shows.
void tellOfSilence();
/// For the start of the game: whoever has been thrown out is told nothing more.
void forgetQuestions();

/// Lets the button be pressed only while the key isn't being asked, and while `isOpen`. Nothing else may call its
/// `setEnabled`.
template <class Condition>
RZControlButton* closeWhileAsked(RZControlButton* button, const std::string& key, Condition isOpen) {
    button->setAsksServer();
    return follow(
        button, [key, isOpen = std::move(isOpen)] { return !isAsked(key) && isOpen(); }, &RZControlButton::setEnabled);
}
inline RZControlButton* closeWhileAsked(RZControlButton* button, const std::string& key) {
    return closeWhileAsked(button, key, [] { return true; });
}
/// For one that comes to do or to cost something else when `read` changes: whoever taps on sees that first.
template <class Read>
void closeUntilSeen(RZControlButton* button, Read read) {
    follow(button, std::move(read), [](RZControlButton* changed, const auto&) {
        if (changed->isRunning()) changed->changePrice();
    });
}
