#pragma once

namespace host {

/// How a payment ends. No real money is paid here.
enum class Payment {
    Paid,
    Late,       ///< paid, but the host's reply comes some seconds later
    Refused,    ///< the host reports a payment, but with a worthless receipt
    Cancelled,  ///< the player cancels the payment, and the game gets no reply
};
/// Sets how all later payments end. The default is `Paid`.
void setPayments(Payment payment);

/// Sets whether sharing with friends succeeds. It does by default.
void setSharing(bool works);

/// Logs the player out, as a phone's platform can do at any time. The game starts over.
void logOut();

/// Lets the host reply to the game's messages from now on, as a phone's platform would. The player is always logged in.
void answerGame();

}  // namespace host
