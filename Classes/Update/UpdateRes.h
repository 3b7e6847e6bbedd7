#pragma once

#include "engine/base/Object.h"
#include "engine/files/Value.h"

#include <json/value.h>

#include <chrono>
#include <memory>
#include <string>
#include <vector>

class FileDownload;

/// Hears how the update goes.
class UpdateResDelegate {
public:
    virtual ~UpdateResDelegate() = default;
    /// The first file has the index 0. Bytes are those of this file.
    virtual void curentResProcess(int index, int count, unsigned long received, unsigned long expected) = 0;
    virtual void updateResEnd() = 0;
    virtual void updateErrorInfo(const std::string& text) = 0;
    /// The update has failed, for the reason told last.
    virtual void updateError() = 0;
};

/// A file of the update, or a list of such files, as the service describes it.
struct DataRes {
    std::string name;
    int version = 0;
    std::string path;  ///< the folder, with its "/"; empty for the top one
    int size = 0;

    std::string fullName() const { return path + name; }
    // What is stored of the file that lies in the writable directory.
    std::string getNamekey() const { return fullName() + "_n"; }
    std::string getVkey() const { return fullName() + "_v"; }
    void noteIn(engine::Dictionary& stored) const {
        stored[getNamekey()] = version;
        stored[getVkey()] = size;
    }
};

/// One run of the hot update: asks the service which files are newer than those that the game has, and puts them into
/// the writable directory, where they are found before the game's own.
///
///     service address ─▶ lists of files ─▶ the lists ─▶ one file after the other
///
/// What is whole is remembered every second, so that a run that fails or is killed is taken up by the next one. Belongs
/// to the screen that shows it, and ends with it.
class UpdateRes : public engine::Object {
public:
    enum ErrorCode {
        kNoError = 0,
        kFileNotWritten = 1,
        kNoAnswer = 2,  ///< or none that makes sense
        kWrongSize = 4,
        kNoRoom = 8,
    };

    /// Without a byte of a list or a file, however long the whole takes.
    static constexpr std::chrono::seconds kPatience{20};

    /// The delegate outlives the run. The service at the other address, if there is one, is asked when the first gives
    /// no answer.
    static UpdateRes* create(const std::string& url, UpdateResDelegate* delegate, const std::string& otherUrl = "");
    bool init(const std::string& url, UpdateResDelegate* delegate, const std::string& otherUrl);
    ~UpdateRes() override;

    void verifyUpdate();
    ErrorCode getErrorCode() const { return errorCode_; }

private:
    /// Reads an answer of the service; false when it makes no sense.
    using Reader = bool (UpdateRes::*)(const Json::Value& answer);

    void ask(const std::string& url, Reader read, std::chrono::seconds patience = {});
    bool verifyUpdateCallback(const Json::Value& answer);
    bool sendConfigCallback(const Json::Value& answer);
    bool onGetFinished(const Json::Value& answer);
    void removeRes();
    void check();
    void doDownFile();
    void onDownloadEnd();
    void noteDone();
    void tickTime();
    void finish();
    void fail(ErrorCode code, const std::string& text);

    std::string url_, otherUrl_;
    UpdateResDelegate* delegate_ = nullptr;
    ErrorCode errorCode_ = kNoError;
    std::string mainUrl_;  ///< of the files
    std::vector<DataRes> manifests_;
    std::size_t manifestIndex_ = 0;
    std::vector<DataRes> files_;
    engine::Dictionary unnoted_;  ///< what the settings are to remember of whole files that they don't know
    std::shared_ptr<FileDownload> download_;
    using Clock = std::chrono::steady_clock;
    Clock::time_point noted_;  ///< when the settings last learned what is whole
};
