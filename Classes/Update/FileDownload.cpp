#include "Update/FileDownload.h"

#include "Utils/WebAddress.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/SafeFile.h"

#include <fcntl.h>
#include <sys/stat.h>

#include <algorithm>
#include <filesystem>
#include <system_error>
#include <utility>

namespace {

std::string pathOf(const DataRes& file) {
    return engine::Files::shared().writablePath() + file.fullName();
}

/// Marks a file as complete: stores the file's version as its time of modification. This works even if the storage is
/// full; the settings can't be written then.
void markComplete(const DataRes& file) {
    const timespec version{.tv_sec = file.version};
    const timespec times[] = {version, version};
    ::utimensat(AT_FDCWD, pathOf(file).c_str(), times, 0);
}

}  // namespace

/// The file that is being downloaded. The web client's worker thread writes it, the main thread reads the progress.
class FileDownload::Target {
public:
    explicit Target(const DataRes& file)
        : size_(static_cast<std::size_t>(file.size)), file_(makeFolder(file, folderFailure_)) {}

    bool write(std::string_view piece) {
        received_ += piece.size();
        return received_ <= size_ && file_.write(piece);
    }
    std::size_t received() const { return received_; }
    bool hasRightSize() const { return received_ == size_; }
    bool isTooLarge() const { return received_ > size_; }
    bool isWritten() { return file_.write({}); }
    bool finish() { return file_.finish(); }
    bool lacksRoom() const { return folderFailure_ == std::errc::no_space_on_device || file_.lacksRoom(); }

private:
    static std::string makeFolder(const DataRes& file, std::error_code& failure) {
        const std::string path = pathOf(file);
        std::filesystem::create_directories(std::filesystem::path(path).parent_path(), failure);
        return path;
    }

    std::size_t size_;
    /// set if the file's folder couldn't be created; then the file can't be created either
    std::error_code folderFailure_;
    std::atomic<std::size_t> received_ = 0;
    engine::SafeFile file_;
};

FileDownload::FileDownload(std::string address, std::vector<DataRes> files)
    : address_(std::move(address)), files_(std::move(files)), target_(std::make_shared<Target>(files_.front())) {}

FileDownload::~FileDownload() = default;

bool FileDownload::isComplete(const DataRes& file) {
    struct stat found;
    return ::stat(pathOf(file).c_str(), &found) == 0 && S_ISREG(found.st_mode) && found.st_size == file.size &&
           found.st_mtime == file.version;
}

void FileDownload::start(std::function<void()> onEnd) {
    engine::HttpRequest first = request();
    first.onResponse = [onEnd = std::move(onEnd)](const engine::HttpResponse&) { onEnd(); };
    engine::HttpClient::shared().send(std::move(first));
}

engine::HttpRequest FileDownload::request() {
    const DataRes& file = files_[index_];
    // Not `fullName`: the service may know the file only by the name in its list.
    return {.url = address_ + percentEncoded(file.path + file.name, "/"),
            .idleTimeout = UpdateRes::kPatience,
            .sink = [target = target_](std::string_view piece) { return target->write(piece); },
            .next = [self = shared_from_this()](const engine::HttpResponse& response) { return self->goOn(response); }};
}

std::optional<engine::HttpRequest> FileDownload::goOn(const engine::HttpResponse& response) {
    const DataRes& file = files_[index_];
    error_ = store(response);
    if (error_ != UpdateRes::kNoError) {
        engine::log("下载文件 = %s", addressForLog(address_ + file.fullName()).c_str());
        engine::log("rs.name=%s size=%d 下载的size=%zu", file.name.c_str(), file.size, target_->received());
        engine::log("response code: %d %s", response.status, response.error.c_str());
        return {};
    }
    markComplete(file);

    const std::lock_guard guard(lock_);
    file.recordIn(done_);
    if (isStopped_ || index_ + 1 == files_.size()) return {};
    target_ = std::make_shared<Target>(files_[++index_]);
    return request();
}

UpdateRes::ErrorCode FileDownload::store(const engine::HttpResponse& response) {
    const bool isWhole = response.status == 200;
    if (target_->isTooLarge() || (isWhole && !target_->hasRightSize())) return UpdateRes::kWrongSize;
    if (!target_->isWritten() || (isWhole && !target_->finish())) {
        return target_->lacksRoom() ? UpdateRes::kStorageFull : UpdateRes::kFileNotWritten;
    }
    return isWhole ? UpdateRes::kNoError : UpdateRes::kNoAnswer;
}

FileDownload::Progress FileDownload::progress() const {
    const std::lock_guard guard(lock_);
    // If the server sends too many bytes, the file is given up, but these bytes are already counted. The progress
    // doesn't show them.
    const auto expected = static_cast<unsigned long>(files_[index_].size);
    return {static_cast<int>(index_), std::min<unsigned long>(target_->received(), expected), expected};
}

engine::Dictionary FileDownload::takeDone() {
    const std::lock_guard guard(lock_);
    return std::exchange(done_, {});
}
