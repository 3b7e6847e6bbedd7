#pragma once

#include <httplib.h>

#include <chrono>
#include <string>
#include <thread>

/// Runs a server on a free port of this machine for the length of a test.
class RunningServer {
public:
    explicit RunningServer(httplib::Server& server)
        : server_(server),
          port_(server.bind_to_any_port("127.0.0.1")),
          thread_([&server] { server.listen_after_bind(); }) {
        server.set_keep_alive_max_count(1);
        while (!server.is_running()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    ~RunningServer() {
        server_.stop();
        thread_.join();
    }
    std::string address(const std::string& path, const std::string& scheme = "http") const {
        return scheme + "://127.0.0.1:" + std::to_string(port_) + path;
    }

private:
    httplib::Server& server_;
    int port_;
    std::thread thread_;
};
