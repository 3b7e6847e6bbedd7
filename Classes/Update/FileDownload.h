#pragma once

#include "Update/UpdateRes.h"
#include "engine/files/Value.h"
#include "engine/net/HttpClient.h"

#include <atomic>
#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <vector>

/// Fetches the files of an update into the writable directory, one after the other. It goes from file to file on the
/// web client's worker, since thousands of small ones would wait for a frame each. The update looks on from the main
/// thread.
class FileDownload : public std::enable_shared_from_this<FileDownload> {
public:
    /// There is at least one file.
    FileDownload(std::string address, std::vector<DataRes> files);
    ~FileDownload();

    /// The file is whole and of this version, whether or not the settings had room to remember that.
    static bool hasCome(const DataRes& file);

    /// `ended` runs in a later frame, once the last file is whole or one has failed.
    void start(std::function<void()> ended);
    /// No other file begins.
    void stop() { isStopped_ = true; }

    struct Progress {
        int index;
        unsigned long received, expected;  ///< bytes of this file
    };
    Progress progress() const;
    /// What the settings are to remember of the files that have become whole since the last call.
    engine::Dictionary takeDone();

    /// How it has ended, and with which file.
    UpdateRes::ErrorCode error() const { return error_; }
    const DataRes& lastFile() const { return files_[index_]; }

private:
    class Target;
    engine::HttpRequest request();
    std::optional<engine::HttpRequest> goOn(const engine::HttpResponse& response);
    UpdateRes::ErrorCode store(const engine::HttpResponse& response);

    const std::string address_;
    const std::vector<DataRes> files_;
    std::atomic<bool> isStopped_ = false;
    UpdateRes::ErrorCode error_ = UpdateRes::kNoAnswer;  ///< until a file has come
    mutable std::mutex lock_;                            ///< for what follows; only the worker changes the first two
    std::size_t index_ = 0;
    std::shared_ptr<Target> target_;
    engine::Dictionary done_;
};
