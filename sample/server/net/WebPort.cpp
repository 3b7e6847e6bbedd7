/*
 * Runs a web server on a thread of its own and answers the game's requests for accounts, payments
 * and updates. Each request first passes applyFault, which may answer in the page's place;
 * otherwise the handler registered for its address runs. The account and payment handlers hold
 * worldLock_ throughout, while the update handlers take it just long enough to choose the folder.
 * The constructor registers the handlers first, then binds the port and starts the thread last, so
 * no request meets a half-built object.
 */
#include "sample/server/net/WebPort.h"

#include "sample/server/answers/Payments.h"

#include <json/reader.h>

#include <algorithm>
#include <chrono>
#include <fstream>
#include <iterator>
#include <sstream>
#include <stdexcept>

namespace practice {

namespace {

constexpr auto kHost = "127.0.0.1";
constexpr auto kJson = "application/json";

// Text that isn't JSON makes the stream operator throw a Json::Exception, which serveAccounts
// turns into status 400.
Json::Value parse(const std::string& body) {
    Json::Value value;
    std::istringstream(body) >> value;
    return value;
}

/// The last part of an address without its parameters, such as "login.do". Faults use this name.
std::string pageOf(const std::string& address) {
    const std::string path = address.substr(0, address.find('?'));
    // Without a slash, rfind gives npos, and npos + 1 wraps to 0, so the whole text is the name.
    // "/update/a/b.png?x=1" gives "b.png". The parameters have to go first, as they may contain
    // slashes too.
    return path.substr(path.rfind('/') + 1);
}

}  // namespace

WebPort::WebPort(World& world, std::mutex& worldLock, Faults& faults, const Setup& setup)
    : world_(world), worldLock_(worldLock), faults_(faults), gamePort_(setup.gamePort), updates_(setup.updates) {
    // With the library's own options, the server would share the port with another program that already listens there,
    // instead of failing.
    server_.set_socket_options([](socket_t socket) {
        const int yes = 1;
        setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    // Each connection carries one request and is then closed.
    server_.set_keep_alive_max_count(1);
    server_.set_pre_routing_handler(
        [this](const auto& request, auto& response) { return applyFault(request, response); });
    serveAccounts();
    servePayments();
    serveUpdates(setup.bytesPerSecond);
    server_.Post("/order",
                 [runCommand = setup.runCommand](const httplib::Request& request, httplib::Response& response) {
                     // What runCommand throws goes back to the sender as text. This handler
                     // doesn't take worldLock_ itself.
                     try {
                         runCommand(request.body);
                     } catch (const std::exception& mistake) {
                         response.status = 400;
                         response.set_content(mistake.what(), "text/plain");
                     }
                 });

    port_ = setup.port;
    // With port 0 the system chooses a port, and bind_to_any_port returns its number, or a
    // negative one on failure. Binding on this thread, not in the new one, lets the constructor
    // throw.
    const bool isOpen = port_ ? server_.bind_to_port(kHost, port_) : (port_ = server_.bind_to_any_port(kHost)) > 0;
    if (!isOpen) throw std::runtime_error("Port " + std::to_string(setup.port) + " can't be opened for the web.");
    // The constructor returns only once the server runs, so callers can send requests at once.
    thread_ = std::thread([this] { server_.listen_after_bind(); });
    while (!server_.is_running()) std::this_thread::yield();
}

WebPort::~WebPort() {
    // Stopping makes listen_after_bind return, which lets join finish. The thread uses this
    // object's members, so it must end before they are destroyed.
    server_.stop();
    thread_.join();
}

// Reads the update's folder afresh on each call. updateFiles locks worldLock_, which isn't
// recursive, so the caller must not hold it. pages_ needs no lock, because it changes only during
// construction.
bool WebPort::hasPage(const std::string& name) const {
    const Json::Value files = updateFiles().files();
    return pages_.contains(name) ||
           std::ranges::any_of(files, [&](const Json::Value& file) { return file["n"].asString() == name; });
}

// Compares by pageOf, the same short name under which applyFault and the downloads hold an answer.
// True when the game has no web pages in its list.
bool WebPort::hasAnswered(const engine::Traffic& game) const {
    return std::ranges::all_of(game.webPages, [this](const auto& url) { return faults_.isHeld(pageOf(url)); });
}

// Unhandled lets the request go on to its page; Handled sends the response as it stands, and the
// page's handler never runs. Faults go by the last part of the path, so files with the same name
// in different folders share one. worldLock_ isn't held here, so a delayed page doesn't block the
// others.
httplib::Server::HandlerResponse WebPort::applyFault(const httplib::Request& request, httplib::Response& response) {
    using enum httplib::Server::HandlerResponse;
    const std::string page = pageOf(request.path);
    const Fault fault = faults_.at(page);
    switch (fault) {
        case Fault::None:
        case Fault::Twice:
            return Unhandled;
        case Fault::Slow:
            faults_.hold(page, faults_.delayOf(page));
            return Unhandled;
        case Fault::Silent:
            // Once the silence is over, the request still needs an end, so it falls through to the
            // refusal.
            faults_.holdWhileSilent(page);
            [[fallthrough]];
        case Fault::Refuse:
            response.status = 503;
            return Handled;
        case Fault::Cut: {
            constexpr std::size_t kPromised = 1000;
            // The header promises 1000 bytes, but two are written, and returning false breaks off
            // the transfer. The game sees a body that stops in the middle.
            response.set_content_provider(kPromised, kJson, [](std::size_t, std::size_t, httplib::DataSink& sink) {
                sink.write("{\"", 2);
                return false;
            });
            return Handled;
        }
        case Fault::Rubbish:
            response.set_content("\x7F{]\xFE\x81", kJson);
            return Handled;
    }
    return Unhandled;
}

// The caller must hold worldLock_, as the pages in serveAccounts do. The uid stands for the
// account and realm of this login, and updatepassport.do uses it to find the login again.
Json::Value WebPort::issuePassport(const Login& login) {
    Json::Value pass;
    pass["uid"] = world_.issuePass(login);
    pass["serverIP"] = kHost;
    pass["serverPort"] = gamePort_;
    pass["time"] = static_cast<Json::Int64>(std::chrono::system_clock::to_time_t(Clock::timeOfDay()));
    return pass;
}

// The world's own folder goes before the one from the setup. It is chosen anew for each request,
// so a change applies from the next one on. The lock ends with this method, and the files are read
// without it.
UpdateFiles WebPort::updateFiles() const {
    const std::lock_guard guard(worldLock_);
    return UpdateFiles(world_.update.empty() ? updates_ : world_.update);
}

void WebPort::servePost(const std::string& address, const httplib::Server::Handler& handler) {
    pages_.insert(pageOf(address));
    server_.Post(address, handler);
}

void WebPort::serveGet(const std::string& address, const httplib::Server::Handler& handler) {
    pages_.insert(pageOf(address));
    server_.Get(address, handler);
}

void WebPort::serveAccounts() {
    // Registers a page that takes and gives JSON. The handler keeps copies of the name and the
    // answer function, since it runs long after serveAccounts has returned.
    const auto page = [this](const std::string& name, auto answer) {
        servePost("/" + name, [this, name, answer](const httplib::Request& request, httplib::Response& response) {
            // Requests can arrive on several threads, so this lock also protects passwords_ and
            // lastLogins_.
            const std::lock_guard guard(worldLock_);
            try {
                // An answer function returns null to reject a request. A missing field reads as an
                // empty text or 0, while one of an unsuitable type throws and ends in the catch
                // below.
                const Json::Value result = answer(parse(request.body));
                if (result.isNull()) response.status = 400;
                response.set_content(result.toStyledString(), kJson);
            } catch (const Json::Exception&) {
                // The complaint leaves out the body, which holds credentials.
                world_.complain("The game asked for " + name + " with something that isn't right.");
                response.status = 400;
            }
        });
    };

    const auto isLeftOut = [this](const Realm& realm, const std::string& name) {
        return realm.status == 0 && world_.pagesWithoutClosed.contains(name);
    };

    // The user id of the phone's platform is the account's name: "player" has played before, all others are new.
    page("login.do", [this, isLeftOut](const Json::Value& asked) {
        const std::string account = asked["userId"].asString();
        if (account.empty() || asked["fid"].asString().empty()) return Json::Value();
        // Kept for socialtype.do, which knows the phone only by this id. A later login replaces
        // it.
        lastLogins_[asked["openUUID"].asString()] = {asked["type"].asInt(), asked["nickName"].asString()};
        const std::vector<std::string> played = world_.realmsOf(account);
        // A returning player gets a pass for the first realm in the list, a new one for the
        // world's first realm. The world must have at least one.
        Json::Value answer = issuePassport({account, played.empty() ? world_.realms.front().id : played.front()});
        answer["nickName"] = asked["nickName"].asString();
        answer["sid"] = "";
        for (const std::string& realm : played) {
            const auto known = std::ranges::find(world_.realms, realm, &Realm::id);
            // Only a closed realm is skipped; an id that the world doesn't list stays in the
            // answer.
            if (known != world_.realms.end() && isLeftOut(*known, "login.do")) continue;
            // Joins the ids with underscores: "s1" and "s2" become "s1_s2".
            answer["sid"] = answer["sid"].asString() + (answer["sid"].asString().empty() ? "" : "_") + realm;
        }
        return answer;
    });
    page("serverlist.do", [this, isLeftOut](const Json::Value&) {
        Json::Value answer;
        if (!world_.gameVersion.empty()) answer["dataVersion"] = world_.gameVersion;
        for (const Realm& realm : world_.realms) {
            if (isLeftOut(realm, "serverlist.do")) continue;
            Json::Value entry;
            entry["serverName"] = realm.name;
            entry["sid"] = realm.id;
            entry["isEnabled"] = realm.status;
            answer["gameServerDatas"].append(entry);
        }
        return answer;
    });
    page("updatepassport.do", [this](const Json::Value& asked) {
        const Login* login = world_.findLogin(asked["uid"].asString());
        const std::string realm = asked["sid"].asString();
        // An unknown pass or realm gives null, and so status 400. Otherwise the new pass keeps the
        // account and changes the realm.
        if (!login || std::ranges::count(world_.realms, realm, &Realm::id) == 0) return Json::Value();
        Json::Value answer = issuePassport({login->account, realm});
        answer["sid"] = realm;
        return answer;
    });

    page("socialtype.do", [this](const Json::Value& asked) {
        // For a phone that hasn't logged in, the brackets create an entry with type 0 and an empty
        // name, which is then the answer.
        const auto& [type, name] = lastLogins_[asked["openUUID"].asString()];
        Json::Value answer;
        answer["type"] = type;
        answer["nickName"] = name;
        answer["dataVersion"] = world_.gameVersion;
        return answer;
    });

    // Accounts that players register with the game itself, without the platform.
    page("register.do", [this](const Json::Value& asked) {
        // try_emplace leaves an existing entry alone, so registering a name twice keeps the first
        // password and answers with code 0.
        const bool isNew = passwords_.try_emplace(asked["userId"].asString(), asked["authorization"].asString()).second;
        Json::Value answer;
        answer["code"] = isNew ? 1 : 0;
        if (!isNew) answer["desc"] = "100002";
        return answer;
    });
    page("userlogin.do", [this](const Json::Value& asked) {
        const auto account = passwords_.find(asked["userId"].asString());
        const bool isRight = account != passwords_.end() && account->second == asked["password"].asString();
        Json::Value answer;
        answer["result"] = isRight ? 1 : 0;
        if (!isRight) return answer;
        answer["nickName"] = answer["userId"] = account->first;
        answer["sessionId"] = world_.issuePass({account->first, world_.realms.front().id});
        return answer;
    });
}

void WebPort::servePayments() {
    // The fields come as request parameters, not as JSON, so this page doesn't go through the
    // wrapper in serveAccounts.
    servePost("/appstore.do", [this](const httplib::Request& request, httplib::Response& response) {
        const std::lock_guard guard(worldLock_);
        const std::string order = request.get_param_value("orderID");
        if (!takeReceipt(world_, order, request.get_param_value("receipt"))) response.status = 400;
    });
}

// The addresses form a chain: getsource.do names getmainversion.do, which names the folder
// "/update/". There, updateconfig.json gives the lists, files.json the files, and the last handler
// their contents.
void WebPort::serveUpdates(std::size_t bytesPerSecond) {
    serveGet("/getmainversion.do", [this](const httplib::Request&, httplib::Response& response) {
        Json::Value answer;
        // port_ must be read when the request comes: this method runs before the constructor has
        // bound the port.
        answer["url"] = "http://" + std::string(kHost) + ":" + std::to_string(port_) + "/update/";
        response.set_content(answer.toStyledString(), kJson);
    });
    servePost("/getsource.do", [this](const httplib::Request&, httplib::Response& response) {
        Json::Value answer;
        answer.append("http://" + std::string(kHost) + ":" + std::to_string(port_) + "/getmainversion.do?gameId=0");
        response.set_content(answer.toStyledString(), kJson);
    });
    serveGet("/update/updateconfig.json", [this](const httplib::Request&, httplib::Response& response) {
        response.set_content(updateFiles().lists().toStyledString(), kJson);
    });
    serveGet(std::string("/update/") + UpdateFiles::listName,
             [this](const httplib::Request&, httplib::Response& response) {
                 response.set_content(updateFiles().files().toStyledString(), kJson);
             });
    // Handlers are tried in the order of their registration, so this pattern must come after the
    // two lists, which it would match as well.
    server_.Get("/update/(.+)", [this, bytesPerSecond](const httplib::Request& request, httplib::Response& response) {
        const auto path = updateFiles().find(request.matches[1]);
        if (!path) {
            response.status = 404;
            return;
        }
        std::ifstream file(*path, std::ios::binary);
        // The server calls send after this handler has returned, so the shared pointer keeps the
        // content alive until the transfer ends.
        const auto content =
            std::make_shared<std::string>(std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>());
        const auto send = [this, page = pageOf(request.path), content, bytesPerSecond](
                              std::size_t from, std::size_t length, httplib::DataSink& sink) {
            constexpr std::size_t kTimesASecond = 20;
            if (bytesPerSecond) {
                // With a limit of 200000, each call waits 50 milliseconds and offers at most 10000
                // bytes. The server calls again from the new position until everything is sent.
                faults_.hold(page, std::chrono::milliseconds(1000 / kTimesASecond));
                length = std::min(length, bytesPerSecond / kTimesASecond);
            }
            return sink.write(content->data() + from, length);
        };
        response.set_content_provider(content->size(), "application/octet-stream", send);
    });
}

}  // namespace practice
