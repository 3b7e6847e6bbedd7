#pragma once

#include "Socket/ComService.h"
#include "Socket/RZClientRequest.h"
#include "Socket/RZMessageDelegate.h"
#include "Socket/RZSocketDelegate.h"

#include <functional>
#include <string>

/// The functions through which all screens talk to the game server. Main thread only.
namespace RZ {

/// Returns the transport. The first call also starts the delivery of messages, one in each step of the main loop.
/// `stopConnectToServer` ends the delivery, and the next call of `getSocket` starts it again.
ComService& getSocket();

/// The address of the game server, and the account that is logged in there.
struct ServerSession {
    std::string address = "127.0.0.1";
    int port = 8810;
    std::string account;

    bool operator==(const ServerSession&) const = default;
};

/// Connects to the server of the session. The delegate is told in a later step of the main loop whether this has
/// succeeded. If the session is already connected, this function does nothing, and the delegate isn't called. If the
/// session differs from the last one, the frames that still wait for the last one are dropped.
void connectToServer(RZSocketDelegate* delegate, const ServerSession& session);
/// Connects again to the server of the last `connectToServer`, and tells the same delegate.
void reconnectToServer();
/// Ends the session and drops all frames in the queues, so that they don't get into the next session.
void stopConnectToServer();

/// Ends the connection as if the server had done so: the messages that have arrived are still delivered, then the
/// connection counts as lost.
void hangUp();

/// Ends the connection, for the time that the game spends in the background. Not called yet: the connection stays open
/// there.
void pauseSocketOnApplicationDidEnterBackground();
/// Connects to the same server again, for the game's return from the background. Not called yet, either.
void resumeSocketOnApplicationWillEnterForeground();

/// Sets the function that is called when the connection is lost. It has to take the player back to the start screen.
void setConnectionLostHandler(std::function<void()> handler);

/// Sends a request: `sendMsg(SomeRequest{.field = value})`. Without a connection, the request waits until there is one.
void sendMsg(const RZClientRequest& request);
void logout();

/// Registers a delegate, which then gets every message that its `isProcesssMsgCode` accepts. The delegates are called
/// in the sequence in which they registered; registering twice has no effect. They aren't owned.
void registDelegate(RZMessageDelegate* delegate);
void unregistDelegate(RZMessageDelegate* delegate);
/// Registers the player's state, which gets every message before all delegates do. It isn't owned, either, and leaves
/// with `unregistDelegate`.
void registPlayerState(RZMessageDelegate* state);
/// Passes a message to the player's state and to all delegates, as if the server had sent it.
void deliver(RZServerResponse& response);
/// How many messages were delivered since the game was started.
int countReceived();
/// Sets the delegate that is told whether connecting has succeeded. It replaces the one before, since there is only one
/// at a time.
void registSocketDelegate(RZSocketDelegate* delegate);
void unregistSocketDelegate();

/// One step of the main loop: notices a new or a lost connection, keeps the connection alive and delivers at most one
/// message.
void dispatchServerResponses();

}  // namespace RZ
