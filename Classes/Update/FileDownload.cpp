#include "Update/FileDownload.h"

#include "Utils/WebAddress.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/SafeFile.h"

#include <algorithm>
#include <filesystem>
#include <utility>

/// The file that is being downloaded. The worker writes, the main thread looks on.
class FileDownload::Target {
public:
    explicit Target(const DataRes& file)
        : size_(static_cast<std::size_t>(file.size)), file_(makeFolder(file.fullName())) {}

    bool write(std::string_view piece) {
        received_ += piece.size();
        return received_ <= size_ && file_.write(piece);
    }
    std::size_t received() const { return received_; }
    bool hasRightSize() const { return received_ == size_; }
    bool isTooLarge() const { return received_ > size_; }
    bool isWritten() { return file_.write({}); }
    bool finish() { return file_.finish(); }

private:
    static std::string makeFolder(const std::string& name) {
        const std::string path = engine::Files::shared().writablePath() + name;
        std::error_code ignored;  // the file can't be made then
        std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
        return path;
    }

    std::size_t size_;
    std::atomic<std::size_t> received_ = 0;
    engine::SafeFile file_;
};

FileDownload::FileDownload(std::string address, std::vector<DataRes> files)
    : address_(std::move(address)), files_(std::move(files)), target_(std::make_shared<Target>(files_.front())) {}

FileDownload::~FileDownload() = default;

void FileDownload::start(std::function<void()> ended) {
    engine::HttpRequest first = request();
    first.onResponse = [ended = std::move(ended)](const engine::HttpResponse&) { ended(); };
    engine::HttpClient::shared().send(std::move(first));
}

engine::HttpRequest FileDownload::request() {
    return {.url = address_ + percentEncoded(files_[index_].fullName(), "/"),
            .patience = UpdateRes::kPatience,
            .sink = [target = target_](std::string_view piece) { return target->write(piece); },
            .next = [self = shared_from_this()](const engine::HttpResponse& response) { return self->goOn(response); }};
}

std::optional<engine::HttpRequest> FileDownload::goOn(const engine::HttpResponse& response) {
    const DataRes& file = files_[index_];
    engine::log("rs.name=%s size=%d 下载的size=%zu", file.name.c_str(), file.size, target_->received());
    error_ = store(response);
    if (error_ != UpdateRes::kNoError) return {};

    const std::lock_guard guard(lock_);
    done_[file.getNamekey()] = file.version;
    done_[file.getVkey()] = file.size;
    if (isStopped_ || index_ + 1 == files_.size()) return {};
    target_ = std::make_shared<Target>(files_[++index_]);
    return request();
}

UpdateRes::ErrorCode FileDownload::store(const engine::HttpResponse& response) {
    const bool isWhole = response.status == 200;
    if (target_->isTooLarge() || (isWhole && !target_->hasRightSize())) return UpdateRes::kWrongSize;
    if (!target_->isWritten() || (isWhole && !target_->finish())) return UpdateRes::kFileNotWritten;
    return isWhole ? UpdateRes::kNoError : UpdateRes::kNoAnswer;
}

FileDownload::Progress FileDownload::progress() const {
    const std::lock_guard guard(lock_);
    // A file that turns out too large is given up, but its first surplus bytes have been counted.
    const auto expected = static_cast<unsigned long>(files_[index_].size);
    return {static_cast<int>(index_), std::min<unsigned long>(target_->received(), expected), expected};
}

engine::Dictionary FileDownload::takeDone() {
    const std::lock_guard guard(lock_);
    return std::exchange(done_, {});
}
