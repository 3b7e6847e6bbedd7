#pragma once

#include "Socket/ComService.h"
#include "Socket/RZClientRequest.h"
#include "Socket/RZMessageDelegate.h"
#include "Socket/RZSocketDelegate.h"

#include <functional>
#include <string>

/// How every screen talks to the game server. Main thread only.
namespace RZ {

/// The transport. The first call, and the first after `stopConnectToServer`, also starts the delivery of messages in
/// every frame.
ComService& getSocket();

/// Where the player is logged in, and as whom.
struct ServerSession {
    std::string address = "127.0.0.1";
    int port = 8810;
    std::string account;

    bool operator==(const ServerSession&) const = default;
};

/// Connects, and tells the delegate in a later step of the main loop whether it worked. Does nothing, and doesn't call
/// the delegate, while this session is connected already. Frames that still wait for another server or account are
/// dropped.
void connectToServer(RZSocketDelegate* delegate, const ServerSession& session);
/// Tries the same server and the same delegate again.
void reconnectToServer();
/// Ends the session and drops all frames that still wait, so that the next login neither sends nor gets them.
void stopConnectToServer();

/// Ends the connection while the game is in the background, and connects to the same server again afterwards.
void pauseSocketOnApplicationDidEnterBackground();
void resumeSocketOnApplicationWillEnterForeground();

/// `handler` is called when the connection is lost. It takes the player out of the game.
void setConnectionLostHandler(std::function<void()> handler);

/// `sendMsg(SomeRequest{.field = value})`. Without a connection the request waits until there is one.
void sendMsg(const RZClientRequest& request);
void logout();

/// Delegates get every message in the order in which they registered, each once. They aren't owned.
void registDelegate(RZMessageDelegate* delegate);
void unregistDelegate(RZMessageDelegate* delegate);
/// Hands a message to all delegates, as if the server had sent it.
void deliver(RZServerResponse& response);
/// Only one delegate at a time is told how connecting went.
void registSocketDelegate(RZSocketDelegate* delegate);
void unregistSocketDelegate();

/// One step of the main loop: notices a new or a lost connection, keeps the connection alive and delivers at most one
/// message.
void dispatchServerResponses();

}  // namespace RZ
