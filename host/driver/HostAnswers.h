#pragma once

namespace host {

/// How a payment goes, which no money changes hands for here.
enum class Payment {
    Paid,
    Late,       ///< paid, but it takes a while
    Refused,    ///< the platform's receipt turns out to be worth nothing
    Cancelled,  ///< the player thinks better of it, and the game hears nothing
};
/// From now on; at first they are paid.
void setPayments(Payment payment);

/// Whether the player's friends get what he shares from now on; at first they do.
void setSharing(bool works);

/// The player leaves his account, as he can do at any time in a phone's platform. The game starts over.
void logOut();

/// Answers the game's messages the way a phone's platform does, for a player who is always logged in.
void answerGame();

}  // namespace host
