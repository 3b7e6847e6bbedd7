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
    std::string error;  ///< empty for a success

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
    /// When set, gives up after so long without a byte, however long the whole takes. For files.
    std::chrono::seconds patience{};
    /// Takes the body of a good answer piece by piece, on the worker, in place of the response; false gives up.
    std::function<bool(std::string_view)> sink;
    /// Looks at the answer, on the worker, and may give another request to send at once in place of this one. Only the
    /// last one is answered. For many small files, which would wait for a frame each.
    std::function<std::optional<HttpRequest>(const HttpResponse&)> next;
    std::function<void(const HttpResponse&)> onResponse;
    /// The object that `onResponse` works on: kept alive until it has run.
    Ref<Object> target;
};

/// Sends requests on a worker of its own, several at a time, and answers each exactly once, in a later frame.
/// An answer that comes too slowly, or is too large to be kept, is given up.
/// Certificates of https addresses are checked. Addresses, headers and bodies may hold credentials, so none is
/// ever logged. Used on the main thread.
class HttpClient {
public:
    static HttpClient& shared();

    void send(HttpRequest request);
    /// Gives up whatever is under way; nobody is called back. The host does this before it ends.
    void cancelAll();
    /// The addresses that have given no answer yet; nothing while one that has taken too long is being given up.
    std::optional<std::vector<std::string>> unanswered();
    /// For requests sent from now on that have no patience of their own.
    void setTimeouts(std::chrono::milliseconds connecting, std::chrono::milliseconds whole);

private:
    class Patience;
    struct Waiting {
        std::function<void(const HttpResponse&)> onResponse;
        Ref<Object> target;
        std::shared_ptr<const Patience> patience;
    };
    class Transfer;
    class Worker;

    HttpClient();
    ~HttpClient();
    void deliver(unsigned id, const HttpResponse& response);

    std::chrono::milliseconds connectTimeout_{std::chrono::seconds(10)};
    std::chrono::milliseconds wholeTimeout_{std::chrono::seconds(20)};
    unsigned lastId_ = 0;
    // Stays on the main thread: the worker never touches what the call-backs hold.
    std::map<unsigned, Waiting> waiting_;
    std::unique_ptr<Worker> worker_;
};

}  // namespace engine
