#pragma once

#include "engine/base/Object.h"
#include "engine/files/Value.h"

#include <json/value.h>

#include <chrono>
#include <deque>
#include <memory>
#include <string>
#include <vector>

class FileDownload;

/// Receives the progress of the update, its end and its errors.
class UpdateResDelegate {
public:
    virtual ~UpdateResDelegate() = default;
    /// `received` and `expected` are bytes of the file at `index`, which starts at 0.
    virtual void curentResProcess(int index, int count, unsigned long received, unsigned long expected) = 0;
    virtual void updateResEnd() = 0;
    virtual void updateErrorInfo(const std::string& text) = 0;
    /// The update has failed, for the reason that the last `updateErrorInfo` gave.
    virtual void updateError() = 0;
};

/// A file of the update, or a list of such files. The service sends these data.
struct DataRes {
    std::string name;
    int version = 0;
    std::string path;  ///< the folder, with a "/" at its end; empty for the top folder
    int size = 0;

    /// The file's name below the folder that it is written to: "ui/a.png", even if the service writes "/ui/" or
    /// "./ui/".
    std::string fullName() const;
    /// Some services also list the folders themselves. There is nothing to download then.
    bool isFolder() const { return fullName().empty() || fullName().ends_with('/'); }
    // The keys under which the settings store the version and the size of the downloaded file.
    std::string getNamekey() const { return fullName() + "_n"; }
    std::string getVkey() const { return fullName() + "_v"; }
    void recordIn(engine::Dictionary& stored) const {
        stored[getNamekey()] = version;
        stored[getVkey()] = size;
    }
};

/// One run of the update: asks the service which files are newer than the game's, and downloads them into the writable
/// directory. The game looks for a file there first, and then among the files that came with the game.
///
///     address of the service ─▶ updateconfig.json ─▶ the lists that it names ─▶ the files, one after the other
///
/// Every second, the complete files are recorded in the settings. So after a failure, or if the game was closed, the
/// next run downloads only the missing files. The screen that shows the update owns this object and ends it.
class UpdateRes : public engine::Object {
public:
    enum ErrorCode {
        kNoError = 0,
        kFileNotWritten = 1,
        kNoAnswer = 2,  ///< no answer, or one that makes no sense
        kWrongSize = 4,
        kStorageFull = 8,
    };

    /// How long a list or a file may take without receiving any data. The whole download may take longer.
    static constexpr std::chrono::seconds kPatience{20};

    /// The delegate must outlive this object. `otherUrl` is asked when `url` gives no usable answer; it may be empty.
    static UpdateRes* create(const std::string& url, UpdateResDelegate* delegate, const std::string& otherUrl = "");
    bool init(const std::string& url, UpdateResDelegate* delegate, const std::string& otherUrl);
    ~UpdateRes() override;

    void verifyUpdate();
    /// Records files in the settings that are already in the writable directory, so that they aren't downloaded, and
    /// then goes on with the lists. Checks one file in each frame. Nothing calls it yet: `onGetFinished` recognises
    /// complete files by itself.
    void startThreadSaveLoacl(std::deque<DataRes> files);
    /// Whether the service has answered.
    bool hasFoundService() const { return !mainUrl_.empty(); }
    /// Whether the service has newer files than the game had.
    bool hasNewerFiles() const { return !manifests_.empty(); }
    ErrorCode getErrorCode() const { return errorCode_; }
    /// Whether this address gave no usable answer, so that `otherUrl` was asked.
    bool hasFailedAt(const std::string& url) const;

private:
    /// Reads an answer of the service; false when it makes no sense.
    using Reader = bool (UpdateRes::*)(const Json::Value& answer);

    void ask(const std::string& url, Reader read, std::chrono::seconds patience = {});
    bool verifyUpdateCallback(const Json::Value& answer);
    bool sendConfigCallback(const Json::Value& answer);
    bool onGetFinished(const Json::Value& answer);
    void removeRes();
    void forgetRes();
    void localTickTime();
    void getJsonItem();
    void check();
    void doDownFile();
    void onDownloadEnd();
    void recordDone();
    void tickTime();
    void finish();
    void fail(ErrorCode code, const std::string& text);

    std::string url_, otherUrl_, failedUrl_;
    UpdateResDelegate* delegate_ = nullptr;
    ErrorCode errorCode_ = kNoError;
    std::string mainUrl_;  ///< the address of the folder that contains the files
    std::vector<DataRes> manifests_;
    std::size_t manifestIndex_ = 0;
    std::vector<DataRes> files_;
    std::deque<DataRes> localFiles_;  ///< what `localTickTime` still has to check
    engine::Dictionary unrecorded_;   ///< entries for the settings: complete files that the settings don't list yet
    std::shared_ptr<FileDownload> download_;
    using Clock = std::chrono::steady_clock;
    Clock::time_point lastRecorded_;  ///< when complete files were last recorded in the settings
};
