#pragma once

namespace host {

/// How a payment ends. No real money is paid here.
enum class Payment {
    Paid,
    Late,       ///< paid, but it takes a while
    Refused,    ///< paid, but with a receipt that turns out to be worth nothing
    Cancelled,  ///< the player gives up, and the game gets no reply
};
/// How payments end from now on. At first, they are `Paid`.
void setPayments(Payment payment);

/// Whether the player's friends get what he shares from now on; at first they do.
void setSharing(bool works);

/// The player leaves his account, as he can do at any time in a phone's platform. The game starts over.
void logOut();

/// Answers the game's messages the way a phone's platform does, for a player who is always logged in.
void answerGame();

}  // namespace host
