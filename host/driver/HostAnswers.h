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

/// Sets whether sharing with friends succeeds. At first, it does.
void setSharing(bool works);

/// Logs the player out, as a phone's platform can do at any time. The game starts over.
void logOut();

/// Answers the game's messages the way a phone's platform does, for a player who is always logged in.
void answerGame();

}  // namespace host
