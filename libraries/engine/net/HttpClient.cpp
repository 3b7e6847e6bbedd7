#include "engine/net/HttpClient.h"

#include "engine/base/Clock.h"
#include "engine/base/Threads.h"
#include "engine/scene/Director.h"

#include <curl/curl.h>
#include <signal.h>

#include <algorithm>
#include <atomic>
#include <climits>

namespace engine {

namespace {
/// The largest answer that is kept in memory, far more than any answer should need. An answer that goes to a `sink` may
/// be larger.
constexpr std::size_t kLargestBody = 8 * 1024 * 1024;
/// Timeouts don't grow beyond this.
constexpr std::chrono::milliseconds kLongestTimeout = std::chrono::minutes(2);

/// The address without its parameters.
std::string pageOf(const std::string& url) {
    return url.substr(0, url.find('?'));
}
}  // namespace

/// The timeout of one request, by the game's clock. The main thread and the worker thread both use it.
class HttpClient::Timeout {
public:
    /// With `isForSilence`, the time counts from the last byte that was received, not from the start.
    Timeout(std::string url, Clock::duration longest, bool isForSilence)
        : url_(std::move(url)), longest_(longest), isForSilence_(isForSilence) {}

    void noteByte() {
        if (isForSilence_) begin_ = Clock::timeAwake();
    }
    /// Restarts the timeout for a follow-up request.
    void beginAnew(std::string url) {
        std::lock_guard guard(lock_);
        url_ = std::move(url);
        begin_ = Clock::timeAwake();
    }
    std::string url() const {
        std::lock_guard guard(lock_);
        return url_;
    }
    Clock::duration elapsed() const { return Clock::timeAwake() - begin_.load(); }
    bool isOver() const { return elapsed() > longest_; }
    bool isForSilence() const { return isForSilence_; }

    std::atomic<bool> isAnswered = false;

private:
    mutable std::mutex lock_;  // guards the address
    std::string url_;
    const Clock::duration longest_;
    const bool isForSilence_;
    std::atomic<Clock::duration> begin_ = Clock::timeAwake();
};

/// One request that is being sent or answered, with everything that libcurl reads or writes during that time.
class HttpClient::Transfer {
public:
    Transfer(unsigned id, const HttpRequest& request, std::chrono::milliseconds connecting,
             std::shared_ptr<Timeout> timeout, bool followsAnother = false)
        : timeout(std::move(timeout)),
          id_(id),
          isPost_(request.method == HttpRequest::Method::Post),
          body_(request.body),
          sink_(request.sink),
          next_(request.next),
          connecting_(connecting) {
        response_.tag = request.tag;
        for (const auto& header : request.headers) headers_ = curl_slist_append(headers_, header.c_str());

        const bool secure = request.url.starts_with("https:");
        set(CURLOPT_URL, request.url.c_str());
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 5L);
        // A request over https must not be redirected to http.
        set(CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
        set(CURLOPT_HTTPHEADER, headers_);
        if (isPost_) {
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body_.size()));
            set(CURLOPT_POSTFIELDS, body_.data());
        }
        set(CURLOPT_CONNECTTIMEOUT_MS, static_cast<long>(connecting.count()));
        // A phone that leaves its Wi-Fi doesn't notice that its old connections are dead. So a connection is reused
        // only by a request that directly follows another one.
        set(CURLOPT_FRESH_CONNECT, followsAnother ? 0L : 1L);
        set(CURLOPT_FORBID_REUSE, next_ ? 0L : 1L);
        set(CURLOPT_MAXAGE_CONN, 1L);
        // With HTTP/2, libcurl would go on using the connection of a request that was given up.
        set(CURLOPT_HTTP_VERSION, long{CURL_HTTP_VERSION_1_1});
        set(CURLOPT_NOSIGNAL, 1L);
        // A name look-up that hangs must not hold up the end of the program.
        set(CURLOPT_QUICK_EXIT, 1L);
        set(CURLOPT_ERRORBUFFER, reason_);
        set(CURLOPT_WRITEDATA, this);
        set(
            CURLOPT_WRITEFUNCTION, +[](char* data, std::size_t size, std::size_t count, Transfer* transfer) {
                return transfer->receive({data, size * count}) ? size * count : std::size_t{CURL_WRITEFUNC_ERROR};
            });
    }
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;
    ~Transfer() {
        curl_easy_cleanup(easy_);
        curl_slist_free_all(headers_);
    }

    const std::shared_ptr<Timeout> timeout;

    unsigned id() const { return id_; }
    CURL* easy() const { return easy_; }

    HttpResponse finish(CURLcode outcome) {
        if (outcome != CURLE_OK) {
            response_.error = reason_[0] ? reason_ : curl_easy_strerror(outcome);
            return std::move(response_);
        }
        if (isPost_ && !wasPosted()) {
            response_.error = "led elsewhere without what was posted";
            return std::move(response_);
        }
        response_.status = status();
        if (!isGood(response_.status)) response_.error = "HTTP status " + std::to_string(response_.status);
        return std::move(response_);
    }
    /// The request that follows this one, as `HttpRequest::next` decides; null for none.
    std::unique_ptr<Transfer> follow(const HttpResponse& response) const {
        const auto request = next_ ? next_(response) : std::nullopt;
        if (!request) return nullptr;
        timeout->beginAnew(request->url);
        return std::make_unique<Transfer>(id_, *request, connecting_, timeout, true);
    }

private:
    static bool isGood(int status) { return status >= 200 && status <= 299; }

    int status() const {
        long status = 0;
        curl_easy_getinfo(easy_, CURLINFO_RESPONSE_CODE, &status);
        return static_cast<int>(status);
    }

    /// Whether the last page was still requested by POST. Most redirections turn a POST into a GET of another page,
    /// such as a Wi-Fi's login page.
    bool wasPosted() const {
        const char* method = nullptr;
        curl_easy_getinfo(easy_, CURLINFO_EFFECTIVE_METHOD, &method);
        return method && std::string_view(method) == "POST";
    }

    bool receive(std::string_view piece) {
        timeout->noteByte();
        if (sink_ && isGood(status())) return sink_(piece);
        response_.body += piece;
        return response_.body.size() <= kLargestBody;
    }

    template <class T>
    void set(CURLoption option, T value) {
        curl_easy_setopt(easy_, option, value);
    }

    unsigned id_;
    bool isPost_;
    std::string body_;
    std::function<bool(std::string_view)> sink_;
    std::function<std::optional<HttpRequest>(const HttpResponse&)> next_;
    std::chrono::milliseconds connecting_;
    CURL* easy_ = curl_easy_init();
    curl_slist* headers_ = nullptr;
    HttpResponse response_;
    char reason_[CURL_ERROR_SIZE] = {};
};

/// The thread that runs the transfers. Its destructor gives up the transfers that haven't ended.
class HttpClient::Worker {
public:
    using Done = std::function<void(unsigned id, HttpResponse response)>;
    /// Poll timeouts in milliseconds. New work wakes the thread.
    static constexpr int kIdlePoll = INT_MAX, kBusyPoll = 100;

    explicit Worker(Done done) : done_(std::move(done)), thread_(startThread([this] { run(); })) {}
    ~Worker() {
        stopping_ = true;
        curl_multi_wakeup(multi_);
        if (thread_.joinable()) thread_.join();
        underWay_.clear();
        curl_multi_cleanup(multi_);
    }

    /// Whether the system has granted the thread.
    bool isRunning() const { return thread_.joinable(); }
    void add(std::unique_ptr<Transfer> transfer) {
        {
            std::lock_guard guard(lock_);
            added_.push_back(std::move(transfer));
        }
        wake();
    }
    void wake() { curl_multi_wakeup(multi_); }

private:
    void run() {
        // Without this, a server that closes the connection during a write would end the whole process.
        sigset_t brokenPipe;
        sigemptyset(&brokenPipe);
        sigaddset(&brokenPipe, SIGPIPE);
        pthread_sigmask(SIG_BLOCK, &brokenPipe, nullptr);

        while (!stopping_) {
            startAdded();
            int running = 0;
            curl_multi_perform(multi_, &running);
            finishDone();
            giveUpLate();
            curl_multi_poll(multi_, nullptr, 0, underWay_.empty() ? kIdlePoll : kBusyPoll, nullptr);
        }
        for (const auto& transfer : underWay_) curl_multi_remove_handle(multi_, transfer->easy());
    }

    void startAdded() {
        std::lock_guard guard(lock_);
        for (auto& transfer : added_) start(std::move(transfer));
        added_.clear();
    }

    void start(std::unique_ptr<Transfer> transfer) {
        curl_multi_add_handle(multi_, transfer->easy());
        underWay_.push_back(std::move(transfer));
    }

    void finishDone() {
        int left = 0;
        while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
            const CURLcode outcome = message->data.result;
            const auto found = std::ranges::find(underWay_, message->easy_handle, &Transfer::easy);
            const std::unique_ptr<Transfer> done = std::move(*found);
            underWay_.erase(found);
            finish(*done, outcome);
        }
    }

    void giveUpLate() {
        const auto late =
            std::ranges::partition(underWay_, [](const auto& transfer) { return !transfer->timeout->isOver(); });
        // Taken out first: `finish` may add follow-up requests to `underWay_`.
        std::vector<std::unique_ptr<Transfer>> ended(std::move_iterator(late.begin()), std::move_iterator(late.end()));
        underWay_.erase(late.begin(), late.end());
        for (const auto& transfer : ended) finish(*transfer, CURLE_OPERATION_TIMEDOUT);
    }

    void finish(Transfer& transfer, CURLcode outcome) {
        curl_multi_remove_handle(multi_, transfer.easy());
        HttpResponse response = transfer.finish(outcome);
        if (auto next = transfer.follow(response)) {
            start(std::move(next));
            return wake();
        }
        done_(transfer.id(), std::move(response));
        transfer.timeout->isAnswered = true;
    }

    Done done_;
    CURLM* multi_ = curl_multi_init();
    std::atomic<bool> stopping_ = false;
    std::mutex lock_;
    std::vector<std::unique_ptr<Transfer>> added_;
    std::vector<std::unique_ptr<Transfer>> underWay_;
    std::thread thread_;
};

HttpClient::HttpClient() {
    setTimeouts();
    curl_global_init(CURL_GLOBAL_DEFAULT);
}

HttpClient::~HttpClient() = default;

HttpClient& HttpClient::shared() {
    static auto* instance = new HttpClient;
    return *instance;
}

void HttpClient::send(HttpRequest request) {
    if (!worker_) {
        worker_ = std::make_unique<Worker>([this](unsigned id, HttpResponse response) {
            Director::shared().scheduler().performOnMainThread(
                [this, id, response = std::move(response)] { deliver(id, response); });
        });
    }
    const unsigned id = ++lastId_;
    const bool isForSilence = request.idleTimeout > std::chrono::seconds();
    const auto longer = longerTimeouts_.find(pageOf(request.url));
    const auto whole = longer == longerTimeouts_.end() ? wholeTimeout_ : longer->second;
    const auto timeout =
        std::make_shared<Timeout>(request.url, isForSilence ? request.idleTimeout : whole, isForSilence);
    auto transfer =
        std::make_unique<Transfer>(id, request, isForSilence ? request.idleTimeout : connectTimeout_, timeout);
    waiting_[id] = {std::move(request.onResponse), std::move(request.target), timeout};
    if (worker_->isRunning()) return worker_->add(std::move(transfer));

    // This request fails. The next one tries again to start a thread.
    worker_.reset();
    timeout->isAnswered = true;
    Director::shared().scheduler().performOnMainThread(
        [this, id, tag = std::move(request.tag)] { deliver(id, {.tag = tag, .error = "no thread to send it"}); });
}

void HttpClient::cancelAll() {
    worker_.reset();
    waiting_.clear();
}

std::optional<std::vector<std::string>> HttpClient::unanswered() {
    std::vector<std::string> urls;
    for (const auto& [id, waiting] : waiting_) {
        if (waiting.timeout->isAnswered) continue;
        if (waiting.timeout->isOver()) {
            worker_->wake();
            return {};
        }
        urls.push_back(waiting.timeout->url());
    }
    return urls;
}

void HttpClient::setTimeouts(std::chrono::milliseconds connecting, std::chrono::milliseconds whole) {
    connectTimeout_ = connecting;
    wholeTimeout_ = whole;
    longerTimeouts_.clear();
}

void HttpClient::adjustTimeout(const Timeout& timeout, const HttpResponse& response) {
    const std::string page = pageOf(timeout.url());
    if (response.status != 0) {
        if (timeout.elapsed() < wholeTimeout_) longerTimeouts_.erase(page);
    } else if (timeout.isOver() && !timeout.isForSilence()) {
        auto& longer = longerTimeouts_.try_emplace(page, wholeTimeout_).first->second;
        longer = std::min(2 * longer, kLongestTimeout);
    }
}

void HttpClient::deliver(unsigned id, const HttpResponse& response) {
    // Taken out first: the callback may send, cancel, or drop the last other reference to its target.
    const auto entry = waiting_.extract(id);
    if (entry.empty()) return;
    adjustTimeout(*entry.mapped().timeout, response);
    if (entry.mapped().onResponse) entry.mapped().onResponse(response);
}

}  // namespace engine
