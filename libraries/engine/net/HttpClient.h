#pragma once

#include "engine/base/Object.h"

#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

namespace engine {

/// What came back for a request, or why nothing did.
struct HttpResponse {
    std::string tag;
    int status = 0;  ///< 0 when no whole answer came
    std::string body;
    std::string error;  ///< why the request failed; empty for a success

    /// A whole answer with a status of 200 to 299.
    bool succeeded() const { return error.empty(); }
};

struct HttpRequest {
    enum class Method { Get, Post };

    Method method = Method::Get;
    std::string url;
    std::vector<std::string> headers;  ///< "Name: value"
    std::string body;
    std::string tag;
    /// If set, only silence ends the request: it is given up when no new byte has arrived for this long, but may take
    /// any time as a whole. For large files.
    std::chrono::seconds idleTimeout{};
    /// Gets the body of a successful answer piece by piece, on the worker thread. The response then has no body. If the
    /// sink returns false, the request is given up.
    std::function<bool(std::string_view)> sink;
    /// Looks at the answer, on the worker thread, and may return another request. That request is sent at once, and
    /// only the last answer is reported. Meant for loading many small files, because without it each file would have to
    /// wait for a frame.
    std::function<std::optional<HttpRequest>(const HttpResponse&)> next;
    std::function<void(const HttpResponse&)> onResponse;
    /// The object that `onResponse` works on: kept alive until it has run.
    Ref<Object> target;
};

/// Sends requests on a thread of its own, several at a time, and reports each answer exactly once, in a later frame.
/// Requests whose answer comes too slowly, or is too large to be kept in memory, are given up. The next request to the
/// same page may then take twice as long, since a busy server has to answer at some time. This lasts until the page is
/// quick again. Certificates of https addresses are checked. Addresses, headers and bodies may hold credentials, so
/// none of them is ever logged. Main thread only.
class HttpClient {
public:
    static HttpClient& shared();

    void send(HttpRequest request);
    /// Gives up all requests, and calls none of their functions. The host does this before it ends.
    void cancelAll();
    /// The addresses of all requests that have no answer yet. Returns std::nullopt while a request is being given up
    /// after its timeout.
    std::optional<std::vector<std::string>> unanswered();
    /// Sets the timeouts of later requests that have no `idleTimeout`. Without arguments, they are the usual ones.
    void setTimeouts(std::chrono::milliseconds connecting = std::chrono::seconds(10),
                     std::chrono::milliseconds whole = std::chrono::seconds(20));

private:
    class Timeout;
    struct Waiting {
        std::function<void(const HttpResponse&)> onResponse;
        Ref<Object> target;
        std::shared_ptr<const Timeout> timeout;
    };
    class Transfer;
    class Worker;

    HttpClient();
    ~HttpClient();
    void deliver(unsigned id, const HttpResponse& response);
    void adjustTimeout(const Timeout& timeout, const HttpResponse& response);

    std::chrono::milliseconds connectTimeout_, wholeTimeout_;
    /// Replaces `wholeTimeout_` for pages that haven't answered their last request in time.
    std::map<std::string, std::chrono::milliseconds> longerTimeouts_;
    unsigned lastId_ = 0;
    // Used only on the main thread: the worker must not touch objects that callbacks hold.
    std::map<unsigned, Waiting> waiting_;
    std::unique_ptr<Worker> worker_;
};

}  // namespace engine
