#pragma once

#include "Socket/ComService.h"
#include "Socket/RZClientRequest.h"
#include "Socket/RZMessageDelegate.h"
#include "Socket/RZSocketDelegate.h"

#include <functional>
#include <string>

/// How every screen talks to the game server. Main thread only.
namespace RZ {

/// The transport. The first call, and the first after `stopConnectToServer`, begins the dispatch in every frame.
ComService& getSocket();

/// Where the player is logged in, and as whom.
struct ServerSession {
    std::string address = "127.0.0.1";
    int port = 8810;
    std::string account;

    bool operator==(const ServerSession&) const = default;
};

/// Connects and tells the delegate how it went, in a later step of the main loop. Does nothing, and tells nobody, while
/// it is connected there already. Nothing that still waits for another server or from another account gets across.
void connectToServer(RZSocketDelegate* delegate, const ServerSession& session);
/// Tries the same server and the same delegate again.
void reconnectToServer();
/// Ends the session: the next login neither sends nor hears anything that still waits.
void stopConnectToServer();

/// For going to the background and coming back.
void pauseSocketOnApplicationDidEnterBackground();
void resumeSocketOnApplicationWillEnterForeground();

/// What takes the player out of the game once the connection is lost.
void setConnectionLostHandler(std::function<void()> handler);

/// `sendMsg(SomeRequest{.field = value})`. Without a connection the request waits for the next one.
void sendMsg(const RZClientRequest& request);
void logout();

/// Delegates hear every message in the order in which they registered, each once. They aren't owned.
void registDelegate(RZMessageDelegate* delegate);
void unregistDelegate(RZMessageDelegate* delegate);
/// Lets them hear a message, as each that comes.
void deliver(RZServerResponse& response);
/// There is one receiver for how connecting went.
void registSocketDelegate(RZSocketDelegate* delegate);
void unregistSocketDelegate();

/// One step of the main loop: notices a new or a lost connection, keeps the connection alive and delivers at most one
/// message.
void dispatchServerResponses();

}  // namespace RZ
