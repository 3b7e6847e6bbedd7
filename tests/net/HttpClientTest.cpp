/*
 * The shared HTTP client runs here against small servers inside the test process, and the tests
 * check what reaches the response callback. A test registers its handlers first and then starts
 * the server through a RunningServer, which is declared last so that it is destroyed before the
 * data its handlers use. The request goes through the client's queue, and the waiting test updates
 * the scheduler itself until the answer has come. The client outlives each test, so the fixture
 * resets its timeouts before and cancels its requests after each one.
 */
#include "engine/net/HttpClient.h"
#include "engine/scene/Director.h"
#include "tests/support/NoThreads.h"
#include "tests/support/RunningServer.h"
#include "tests/support/TemporaryFiles.h"
#include "tests/support/Wait.h"

#include <gtest/gtest.h>
#include <openssl/evp.h>
#include <openssl/pem.h>
#include <openssl/x509.h>
#include <unistd.h>

#include <atomic>
#include <chrono>
#include <filesystem>
#include <fstream>
#include <memory>
#include <mutex>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <thread>

using engine::HttpClient;
using engine::HttpRequest;
using engine::HttpResponse;
using namespace std::chrono_literals;

namespace {

// Updates the scheduler before it asks `until`, so that the condition sees what this very update
// delivered. The 30 s are longer than the fixture's 20 s timeouts, so a request that times out can
// still report its error before the wait ends.
void passFrames(const std::function<bool()>& until) {
    waitUntil([&] { return engine::Director::shared().scheduler().update(0), until(); }, 30s);
}

// Sends one request and blocks until its answer is there. It replaces the `onResponse` of the
// request, so a test that needs its own callback has to call `send` itself.
HttpResponse answerTo(HttpRequest request) {
    std::optional<HttpResponse> answer;
    request.onResponse = [&answer](const HttpResponse& response) { answer = response; };
    HttpClient::shared().send(std::move(request));
    passFrames([&answer] { return answer.has_value(); });
    // Without an answer the caller gets a response that has only an error text, so the test fails
    // at its own expectation instead of through an exception.
    return answer.value_or(HttpResponse{.error = "no answer"});
}

class HttpClientTest : public testing::Test {
protected:
    // Some tests shorten these timeouts on the shared client, and the short values would otherwise
    // stay in force for the next test.
    void SetUp() override { HttpClient::shared().setTimeouts(20s, 20s); }
    void TearDown() override { HttpClient::shared().cancelAll(); }
};

TEST_F(HttpClientTest, EachResponseTellsWhetherTheRequestSucceeded) {
    httplib::Server server;
    server.Get("/good", [](const auto&, auto& out) { out.set_content("good", "text/plain"); });
    server.Get("/missing", [](const auto&, auto& out) {
        out.status = 404;
        out.set_content("sorry", "text/plain");
    });
    server.Get("/to-good", [](const auto&, auto& out) { out.set_redirect("/good"); });
    server.Get("/to-missing", [](const auto&, auto& out) { out.set_redirect("/missing"); });
    server.Get("/in-circles", [](const auto&, auto& out) { out.set_redirect("/in-circles"); });
    server.Get("/cut", [](const auto&, auto& out) {
        // The answer promises 100 bytes. The first call has `sent` 0 and writes ten of them, the
        // second has `sent` 10 and returns false, which ends the answer early. The client must
        // then report status 0 but keep the ten bytes in the body.
        out.set_content_provider(100, "text/plain", [](std::size_t sent, std::size_t, httplib::DataSink& sink) {
            return sent == 0 && sink.write("0123456789", 10);
        });
    });
    const RunningServer running(server);

    // A 404 is a complete answer, so it keeps its status and body although it counts as failed.
    // Redirects are followed, and the status is that of the last page. Where no complete answer
    // arrives, as with the endless redirect, the status is 0.
    const struct {
        std::string url;
        bool succeeds;
        int status;
        std::string body;
    } cases[] = {
        {running.address("/good"), true, 200, "good"},
        {running.address("/missing"), false, 404, "sorry"},
        {running.address("/to-good"), true, 200, "good"},
        {running.address("/to-missing"), false, 404, "sorry"},
        {running.address("/in-circles"), false, 0, ""},
        {running.address("/cut"), false, 0, "0123456789"},
        {"http://127.0.0.1:1/", false, 0, ""},
        {"file:///etc/hostname", false, 0, ""},
        {"", false, 0, ""},
    };
    for (const auto& expected : cases) {
        // The tag has to come back even if no connection was made, since a caller may need it to
        // tell which request failed.
        const HttpResponse response = answerTo({.url = expected.url, .tag = "the tag"});
        EXPECT_EQ(response.succeeded(), expected.succeeds) << expected.url << ": " << response.error;
        EXPECT_EQ(response.status, expected.status) << expected.url;
        EXPECT_EQ(response.body, expected.body) << expected.url;
        EXPECT_EQ(response.tag, "the tag") << expected.url;
    }
}

TEST_F(HttpClientTest, RequestsWorkAgainAfterTheSystemHasRefusedAThread) {
    httplib::Server server;
    server.Get("/", [](const auto&, auto& out) { out.set_content("good", "text/plain"); });
    const RunningServer running(server);
    const std::string url = running.address("/");
    // This first answer proves that the server works, so that the failure below can be put down to
    // the refused thread.
    EXPECT_EQ(answerTo({.url = url}).body, "good") << "the server didn't answer, though no thread was refused yet";
    // The refusal shows only if the next request needs a new thread. A worker left over from the
    // first request could serve it and hide the case.
    HttpClient::shared().cancelAll();
    // Held by pointer so that `reset` can lift the refusal in the middle of the test.
    auto refused = std::make_unique<NoThreads>();
    const HttpResponse response = answerTo({.url = url, .tag = "the tag"});
    EXPECT_FALSE(response.succeeded());
    EXPECT_EQ(response.tag, "the tag");
    refused.reset();
    EXPECT_EQ(answerTo({.url = url}).body, "good");
}

/// How often the other threads of this process have gone to sleep so far.
int countPauses() {
    int pauses = 0;
    for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
        // On Linux the main thread has the process id as its thread id. It is left out because the
        // sleeps of the test itself would be counted too.
        if (thread.path().filename() == std::to_string(::getpid())) continue;
        // A thread can end between the listing and this line. Then the file can't be read, the
        // loop below doesn't run and the thread adds nothing.
        std::ifstream status(thread.path() / "status");
        for (std::string line; std::getline(status, line);) {
            // The name has to stand at the start of the line, which keeps out
            // "nonvoluntary_ctxt_switches:". `std::stoi` skips the blank space before the number.
            if (constexpr std::string_view kName = "voluntary_ctxt_switches:"; line.starts_with(kName)) {
                pauses += std::stoi(line.substr(kName.size()));
            }
        }
    }
    return pauses;
}

TEST_F(HttpClientTest, LetsThePhoneSleepBetweenRequests) {
    // The failing request gets the client's threads going, and the 200 ms after it let them come
    // to rest before the first count.
    answerTo({.url = "http://127.0.0.1:1/"});
    std::this_thread::sleep_for(200ms);
    const int before = countPauses();
    std::this_thread::sleep_for(1500ms);
    // A thread that polled with a timeout would wake and go back to sleep within the 1.5 s, and
    // each time would raise the count.
    EXPECT_EQ(countPauses(), before);
}

TEST_F(HttpClientTest, GivesUpOnASilentServer) {
    httplib::Server server;
    server.Get("/", [](const auto&, auto&) { std::this_thread::sleep_for(1s); });
    const RunningServer running(server);
    // The handler stays silent for 1 s, five times as long as the client may now wait.
    HttpClient::shared().setTimeouts(20s, 200ms);
    EXPECT_NE(answerTo({.url = running.address("/")}).error, "");
}

TEST_F(HttpClientTest, APageThatIsTooSlowGetsMoreTimeUntilItIsQuick) {
    httplib::Server server;
    server.Get("/", [](const httplib::Request& request, auto& out) {
        // Requests 0 to 3 and 5 take 700 ms, only number 4 is quick. The query differs each time,
        // so the client can't tie its patience to the full address.
        if (request.get_param_value("i") != "4") std::this_thread::sleep_for(700ms);
        out.set_content("good", "text/plain");
    });
    const RunningServer running(server);
    HttpClient::shared().setTimeouts(20s, 300ms);
    std::string answers;
    for (int i = 0; i < 6; ++i) answers += answerTo({.url = running.address("/?i=" + std::to_string(i))}).body + ",";
    // Requests 0 and 1 fail, and after these two the client waits long enough for 2 and 3. The
    // quick answer to 4 brings back the 300 ms, so 5 fails again. A failed request adds only its
    // comma.
    EXPECT_EQ(answers, ",,good,good,good,,");
}

/// After a change from Wi-Fi to mobile data, old connections are dead, and the system doesn't report that. So each new
/// request opens a new connection. Only the follow-ups of a request reuse its connection.
TEST_F(HttpClientTest, OnlyFollowUpsReuseAConnection) {
    httplib::Server server;
    std::atomic<bool> over = false;
    std::mutex lock;
    // The client's port identifies a connection. `lines` collects the ports seen so far, and
    // `dead` those whose connections no longer answer.
    std::set<int> lines, dead;
    server.Get("/.*", [&](const httplib::Request& request, auto& out) {
        std::unique_lock guard(lock);
        lines.insert(request.remote_port);
        const bool isDead = dead.contains(request.remote_port);
        // The lock is released before the wait, or a stalled handler would block the other
        // handlers and the test.
        guard.unlock();
        while (isDead && !over) std::this_thread::sleep_for(1ms);
        out.set_content("good", "text/plain");
    });
    server.set_keep_alive_timeout(1);
    const RunningServer running(server);
    // One connection may carry up to 100 requests, so the server doesn't force a new one between
    // the three files.
    server.set_keep_alive_max_count(100);
    HttpClient::shared().setTimeouts(20s, 2s);

    int files = 3;
    HttpRequest file{.url = running.address("/file")};
    // Each success lowers `files`, from 3 to 2, 1 and 0, so three requests are sent in all. The
    // copy of `file` contains `next` too, which keeps the chain going. A failure ends it at once.
    file.next = [&](const HttpResponse& response) {
        return response.succeeded() && --files > 0 ? std::optional(file) : std::nullopt;
    };
    for (const HttpRequest& request : {HttpRequest{.url = running.address("/list")}, file}) {
        EXPECT_EQ(answerTo(request).error, "");
        const std::lock_guard guard(lock);
        // The list request makes it 1 port against 0 dead ones, the three files together 2 against
        // 1. Had a file used the old connection, its handler would stall and the request would
        // time out.
        EXPECT_EQ(lines.size(), dead.size() + 1);
        dead = lines;
    }
    // Lets stalled handlers return, so that the server can stop.
    over = true;
}

TEST_F(HttpClientTest, GivesUpOnAnAnswerThatNeverEnds) {
    httplib::Server server;
    std::atomic<std::size_t> sent = 0;
    server.Get("/flood", [&sent](const auto&, auto& out) {
        out.set_chunked_content_provider("text/plain", [&sent](auto, httplib::DataSink& sink) {
            const std::string piece(100'000, 'x');
            // The handler gives up by itself at 200 million bytes, so the test ends even if the
            // client reads on without limit.
            return (sent += piece.size()) < 200'000'000 && sink.write(piece.data(), piece.size());
        });
    });
    const RunningServer running(server);
    // Bytes arrive all the time, so an idle timeout of 20 s doesn't end this answer. The client
    // has to stop for another reason, and before half of the flood has been sent.
    for (const auto patience : {0s, 20s}) {
        sent = 0;
        EXPECT_FALSE(answerTo({.url = running.address("/flood"), .idleTimeout = patience}).succeeded());
        EXPECT_LT(sent, 100'000'000u);
    }
}

TEST_F(HttpClientTest, PostCarriesHeadersAndEveryByte) {
    httplib::Server server;
    // A client that followed this with a GET would receive the login page with status 200 and take
    // the post for delivered.
    server.Post("/moved", [](const auto&, auto& out) { out.set_redirect("/login"); });
    server.Get("/login", [](const auto&, auto& out) { out.set_content("Who are you?", "text/plain"); });
    server.Post("/echo", [](const auto& in, auto& out) {
        out.set_content(in.get_header_value("X-Kind") + ":" + in.body, "text/plain");
    });
    const RunningServer running(server);
    // The length is given because the constructor would otherwise stop at the zero byte. The last
    // byte is not valid UTF-8, so any treatment as text would show.
    const std::string body("a\0b\xff", 4);
    const auto post = HttpRequest::Method::Post;
    EXPECT_EQ(answerTo({.method = post, .url = running.address("/echo"), .headers = {"X-Kind: k"}, .body = body}).body,
              "k:" + body);
    EXPECT_EQ(answerTo({.method = post, .url = running.address("/echo")}).body, ":");
    EXPECT_FALSE(answerTo({.method = post, .url = running.address("/moved")}).succeeded())
        << "a redirected POST counts as successful, though nobody got its body";
}

TEST_F(HttpClientTest, ASlowDownloadSucceedsButAStalledOneFails) {
    // The whole download takes longer than `kPatience`, but each piece takes far less, so that the test also passes on
    // a busy machine.
    static constexpr std::size_t kSize = 20;
    // 20 pieces with 200 ms each take at least 4 s, against a patience of 3 s.
    static constexpr auto kPause = 200ms;
    static constexpr auto kPatience = 3s;
    httplib::Server server;
    std::atomic<bool> over = false;
    // Makes a handler that sends one byte per call and stalls once `pieces` bytes are out. With 2
    // the third call waits until `over`. With `kSize` it never stalls, because there is no further
    // call after the last byte.
    const auto trickle = [&over](std::size_t pieces) {
        return [&over, pieces](const auto&, auto& out) {
            out.set_content_provider(kSize, "text/plain", [&over, pieces](std::size_t sent, auto, auto& sink) {
                while (sent == pieces && !over) std::this_thread::sleep_for(1ms);
                std::this_thread::sleep_for(kPause);
                return sink.write("x", 1);
            });
        };
    };
    server.Get("/steady", trickle(kSize));
    server.Get("/silent", trickle(2));
    server.Get("/missing", [](const auto&, auto& out) {
        out.status = 404;
        out.set_content("sorry", "text/plain");
    });
    const RunningServer running(server);
    // The second value is what the sink must have received. The bytes before a stall do reach it,
    // but the text of an error page doesn't.
    const std::pair<std::string, std::string> cases[] = {
        {"/steady", std::string(kSize, 'x')}, {"/silent", "xx"}, {"/missing", ""}};
    for (const auto& [page, expected] : cases) {
        std::string received;
        const auto take = [&received](std::string_view piece) { return received += piece, true; };
        const HttpResponse response = answerTo({.url = running.address(page), .idleTimeout = kPatience, .sink = take});
        EXPECT_EQ(response.succeeded(), page == "/steady") << response.error;
        EXPECT_EQ(received, expected);
    }
    over = true;
}

TEST_F(HttpClientTest, RefusesASelfSignedCertificate) {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_RSA_gen(2048), &EVP_PKEY_free);
    const std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), &X509_free);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), 0);
    // The certificate is valid from now on for an hour, so its dates give no reason to refuse it.
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 3600);
    X509_set_pubkey(certificate.get(), key.get());
    // This pointer belongs to the certificate: the entry added through it changes the certificate,
    // and it must not be freed separately.
    X509_NAME* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1,
                               0);
    // Issuer and subject are the same, and the certificate is signed with its own key, which makes
    // it self-signed.
    X509_set_issuer_name(certificate.get(), name);
    X509_sign(certificate.get(), key.get(), EVP_sha256());

    const TemporaryFiles files;
    const std::string both = files.path("both.pem");
    std::unique_ptr<BIO, decltype(&BIO_free)> file(BIO_new_file(both.c_str(), "w"), &BIO_free);
    PEM_write_bio_X509(file.get(), certificate.get());
    PEM_write_bio_PrivateKey(file.get(), key.get(), nullptr, nullptr, 0, nullptr, nullptr);
    // Closes the file, so that its whole content is written before the server reads it.
    file.reset();
    httplib::SSLServer server(both.c_str(), both.c_str());
    ASSERT_TRUE(server.is_valid());
    std::atomic<bool> reached = false;
    server.Get("/", [&reached](const auto&, auto&) { reached = true; });
    const RunningServer running(server);
    const HttpResponse response = answerTo({.url = running.address("/", "https")});
    EXPECT_NE(response.error.find("certificate"), std::string::npos) << response.error;
    // The client has to break off during the handshake, before the request is sent.
    EXPECT_FALSE(reached);
}

// Reports its own destruction through a flag of the test, which must outlive it.
struct Screen : engine::Object {
    explicit Screen(bool& gone) : gone(gone) {}
    ~Screen() override { gone = true; }
    bool& gone;
};

TEST_F(HttpClientTest, ARequestKeepsItsTargetAliveUntilTheAnswerOrACancellation) {
    httplib::Server server;
    // The delay keeps the request open while the test checks that the target is still alive.
    server.Get("/", [](const auto&, auto&) { std::this_thread::sleep_for(100ms); });
    const RunningServer running(server);
    for (const bool cancelled : {false, true}) {
        bool gone = false, answered = false, goneWhenAnswered = false;
        HttpClient::shared().send({.url = running.address("/"),
                                   .onResponse =
                                       [&](const HttpResponse&) {
                                           answered = true;
                                           goneWhenAnswered = gone;
                                       },
                                   .target = engine::Ref<engine::Object>::adopt(new Screen(gone))});
        EXPECT_FALSE(gone);
        if (cancelled) HttpClient::shared().cancelAll();
        // The test keeps no reference of its own, so the target goes as soon as the client lets go
        // of it.
        passFrames([&gone] { return gone; });
        EXPECT_TRUE(gone);
        EXPECT_EQ(answered, !cancelled);
        // In the answered case the target has to be alive during the callback. In the cancelled
        // case the callback doesn't run and the flag stays false.
        EXPECT_FALSE(goneWhenAnswered);
    }
}

}  // namespace
