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

/// Downloads the files of an update into the writable directory, one after the other. The web client's worker thread
/// starts each next file by itself: if the main thread did, each of thousands of small files would wait for a frame.
/// The main thread only reads the progress.
class FileDownload : public std::enable_shared_from_this<FileDownload> {
public:
    /// There is at least one file.
    FileDownload(std::string address, std::vector<DataRes> files);
    ~FileDownload();

    /// Whether the file is stored, complete and in this version. Doesn't need the settings, which can't be written
    /// while the storage is full.
    static bool isComplete(const DataRes& file);

    /// `onEnd` runs in a later frame, once the last file is whole or one has failed.
    void start(std::function<void()> onEnd);
    /// Finishes the current file, but starts no further one.
    void stop() { isStopped_ = true; }

    struct Progress {
        int index;
        unsigned long received, expected;  ///< bytes of this file
    };
    Progress progress() const;
    /// Entries for the settings: the version and size of each file that was completed since the last call.
    engine::Dictionary takeDone();

    /// How the download has ended, and with which file.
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
    UpdateRes::ErrorCode error_ = UpdateRes::kNoAnswer;  ///< of the last file; kNoAnswer before the first
    mutable std::mutex lock_;  ///< guards the fields below; only the worker thread changes `index_` and `target_`
    std::size_t index_ = 0;
    std::shared_ptr<Target> target_;
    engine::Dictionary done_;
};
