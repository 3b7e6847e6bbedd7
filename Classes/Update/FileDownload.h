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

/// Downloads the files of an update into the writable directory, one after the other. The HTTP client's worker thread
/// starts the next download itself. If the main thread did that, each of thousands of small files would have to wait
/// for the next step of the main loop. The main thread only reads the progress.
class FileDownload : public std::enable_shared_from_this<FileDownload> {
public:
    /// `files` must not be empty.
    FileDownload(std::string address, std::vector<DataRes> files);
    ~FileDownload();

    /// Whether the file is completely stored, in this version. Looks only at the file itself: the settings may lack an
    /// entry, since they can't be written while the storage is full.
    static bool isComplete(const DataRes& file);

    /// Starts the download. `onEnd` runs in a later frame, when the last file is complete or a file has failed.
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

    /// After the end: `error` is the reason why the download has failed, or `kNoError`. `lastFile` is the last file
    /// that was requested.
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
    /// the result of the latest finished file; `kNoAnswer` before the first one has finished
    UpdateRes::ErrorCode error_ = UpdateRes::kNoAnswer;
    mutable std::mutex lock_;  ///< guards the fields below; only the worker thread changes `index_` and `target_`
    std::size_t index_ = 0;
    std::shared_ptr<Target> target_;
    engine::Dictionary done_;
};
