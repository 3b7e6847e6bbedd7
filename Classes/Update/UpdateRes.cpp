#include "Update/UpdateRes.h"

#include "Data/Tips.h"
#include "Login/Secrets.h"
#include "Update/FileDownload.h"
#include "Utils/Json.h"
#include "Utils/RZDirector.h"
#include "Utils/Resources.h"
#include "Utils/SettingNames.h"
#include "Utils/Text.h"
#include "Utils/WebAddress.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"
#include "engine/files/SafeFile.h"
#include "engine/files/Settings.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <chrono>
#include <climits>
#include <filesystem>
#include <optional>
#include <utility>

using engine::Settings;
namespace fs = std::filesystem;

namespace {

constexpr auto kSystem = "&t=iphone";  ///< ends the address that is asked first

constexpr int kComplete = 10;  ///< value of the setting `IsComplete`

/// How often complete files are recorded in the settings.
constexpr std::chrono::seconds kRecordInterval{1};

/// Whether this is the name of a setting. No list of files may have such a name, since the settings store the version
/// of each list under the list's name.
bool isSetting(const std::string& name) {
    return name == Setting::Version || name == Setting::IsComplete || std::ranges::count(Setting::OfPlayer, name) > 0;
}

std::optional<int> readInt(const Json::Value& entry, const char* key) {
    const std::int64_t number = jsonNumber(entry, key);
    if (number < INT_MIN || number > INT_MAX) return {};
    return static_cast<int>(number);
}

/// Whether an update may write a file of this name: not outside the writable directory, and not over the settings or a
/// secret.
bool isAllowed(const std::string& name) {
    return isInnerPath(name) && *fs::path(name).begin() != fs::path(Settings::path()).filename() &&
           std::ranges::none_of(fs::path(name), isSecret);
}

std::optional<DataRes> readResource(const Json::Value& entry) {
    const auto version = readInt(entry, "v"), size = readInt(entry, "s");
    if (!version || !size || *size < 0) return {};
    DataRes file{.name = jsonText(entry, "n"), .version = *version, .path = jsonText(entry, "p"), .size = *size};
    if (!file.isFolder() && !isAllowed(file.fullName())) return {};
    return file;
}

/// Whether this is a list. Some services write an empty one as `null` or `{}`.
bool isList(const Json::Value& answer) {
    return answer.isArray() || answer.empty();
}

/// Whether a file that the settings list has gone, as after a cleaner, or in a restored backup. If a later update has
/// made a folder of the file, or a file of its folder, it isn't lost.
bool hasLostFiles() {
    const Settings& settings = Settings::shared();
    return std::ranges::any_of(settings.keys(), [&](const std::string& key) {
        const DataRes file{.name = key.substr(0, key.rfind("_n"))};
        if (key != file.getNamekey() || !settings.has(file.getVkey())) return false;
        std::error_code failure;
        const fs::file_status found = fs::status(engine::Files::shared().writablePath() + file.name, failure);
        return found.type() == fs::file_type::not_found && failure != std::errc::not_a_directory;
    });
}

/// Deletes whatever prevents the file from being written: a file that has the name of its folder, or a folder that has
/// the file's own name. An earlier update may have created it.
void clearPathFor(const DataRes& file) {
    const fs::path name = file.fullName();
    fs::path path = engine::Files::shared().writablePath();
    std::error_code ignored;  // if something can't be deleted, the file can't be written, which the download reports
    for (const fs::path& folder : name.parent_path()) {
        path /= folder;
        if (!fs::is_directory(path, ignored)) fs::remove(path, ignored);
    }
    path /= name.filename();
    if (fs::is_directory(path, ignored)) fs::remove_all(path, ignored);
}

}  // namespace

std::string DataRes::fullName() const {
    fs::path inner;
    for (const fs::path& part : fs::path(path + name).relative_path()) inner /= part == "." ? fs::path() : part;
    return inner;
}

UpdateRes* UpdateRes::create(const std::string& url, UpdateResDelegate* delegate, const std::string& otherUrl) {
    return engine::createObject<UpdateRes>(url, delegate, otherUrl);
}

bool UpdateRes::init(const std::string& url, UpdateResDelegate* delegate, const std::string& otherUrl) {
    url_ = url + kSystem;
    if (!otherUrl.empty()) otherUrl_ = otherUrl + kSystem;
    delegate_ = delegate;
    return true;
}

UpdateRes::~UpdateRes() {
    engine::Director::shared().scheduler().unscheduleAll(this);
    if (!download_) return;
    download_->stop();
    recordDone();
}

void UpdateRes::verifyUpdate() {
    engine::SafeFile::removeLeftovers(engine::Files::shared().writablePath());
    delegate_->updateErrorInfo("正在获取资源更新配置,请稍后");
    ask(url_, &UpdateRes::verifyUpdateCallback);
}

bool UpdateRes::hasFailedAt(const std::string& url) const {
    return failedUrl_ == url + kSystem;
}

void UpdateRes::startThreadSaveLoacl(std::deque<DataRes> files) {
    localFiles_ = std::move(files);
    engine::Director::shared().scheduler().schedule(
        this, "localTickTime", [this](float) { localTickTime(); }, 0, engine::Scheduler::kForever, 0, false);
}

void UpdateRes::localTickTime() {
    if (localFiles_.empty()) {
        engine::Director::shared().scheduler().unschedule(this, "localTickTime");
        Settings::shared().set(unrecorded_);
        return getJsonItem();
    }
    const DataRes file = localFiles_.front();
    localFiles_.pop_front();
    delegate_->updateErrorInfo(formatString("%s文件验证", file.name.c_str()));
    // A file that came with the game must not be recorded: `hasLostFiles` would miss it in the writable directory.
    std::error_code missing;
    const auto size = fs::file_size(engine::Files::shared().writablePath() + file.fullName(), missing);
    if (!missing && size == static_cast<std::uintmax_t>(file.size)) file.recordIn(unrecorded_);
}

void UpdateRes::ask(const std::string& url, Reader read, std::chrono::seconds patience) {
    engine::HttpClient::shared().send(
        {.url = url,
         .idleTimeout = patience,
         .onResponse = engine::whileAlive(this, [this, read, url](const engine::HttpResponse& response) {
             engine::log("%s response code: %d", addressForLog(url).c_str(), response.status);
             const auto answer = response.status == 200 ? parseJson(response.body) : std::nullopt;
             if (answer && (this->*read)(*answer)) return;
             engine::log("error buffer: %s", response.succeeded() ? "makes no sense" : response.error.c_str());
             const bool isServiceFound = !mainUrl_.empty();
             if (!isServiceFound && !otherUrl_.empty()) {
                 failedUrl_ = url;
                 return ask(std::exchange(otherUrl_, ""), read);
             }
             fail(kNoAnswer, "资源更新失败:无法连接服务器!");
         })});
}

bool UpdateRes::verifyUpdateCallback(const Json::Value& answer) {
    mainUrl_ = jsonText(answer, "url");
    if (mainUrl_.empty()) return false;
    if (Settings::shared().getString(Setting::Version) != RZDirector::sharedDirector()->getShortVersion()) {
        removeRes();
    } else if (hasLostFiles()) {
        forgetRes();
    }
    ask(mainUrl_ + "updateconfig.json", &UpdateRes::sendConfigCallback);
    return true;
}

/// Deletes all files that another version of the game has downloaded, since they don't fit this one. The settings are
/// replaced last: until then they name the old version, so that an interrupted clean-up starts again next time.
void UpdateRes::removeRes() {
    const fs::path settings = Settings::path();
    std::error_code ignored;
    for (const fs::directory_entry& entry : fs::directory_iterator(settings.parent_path(), ignored)) {
        if (entry.path() == settings || isSecret(entry.path())) continue;
        engine::log("删除文件 %s", entry.path().c_str());
        fs::remove_all(entry.path(), ignored);
    }
    forgetRes();
}

/// Removes the versions of all lists and files from the settings, so that all lists are read again. Files that are
/// still complete aren't downloaded again.
void UpdateRes::forgetRes() {
    engine::Dictionary kept{{Setting::Version, RZDirector::sharedDirector()->getShortVersion()}};
    for (const char* name : Setting::OfPlayer) {
        if (Settings::shared().has(name)) kept[name] = Settings::shared().getString(name);
    }
    Settings::shared().replaceAll(std::move(kept));
}

bool UpdateRes::sendConfigCallback(const Json::Value& answer) {
    if (!isList(answer)) return false;
    for (const Json::Value& entry : answer) {
        const DataRes manifest{.name = jsonText(entry, "n"), .version = readInt(entry, "v").value_or(-1)};
        if (manifest.name == "ipadhd.json" || manifest.name == "newipadhd.json") continue;
        if (!isInnerPath(manifest.fullName()) || isSetting(manifest.name)) return false;

        // The files of a list with version 0 came with the game, so they needn't be downloaded. But they may have been
        // left out to make the game smaller.
        const bool isLeftOut = manifest.version == 0 && Settings::shared().getInt(Setting::IsComplete) == 0 &&
                               engine::Files::shared().read("updateconfig/" + manifest.name).value_or("").empty();
        if (isLeftOut || Settings::shared().getInt(manifest.name) < manifest.version) manifests_.push_back(manifest);
    }
    getJsonItem();
    return true;
}

void UpdateRes::getJsonItem() {
    if (!manifests_.empty()) return check();
    delegate_->updateErrorInfo("不需要更新资源文件!");
    delegate_->updateResEnd();
}

void UpdateRes::check() {
    delegate_->updateErrorInfo("正在获取更新资源文件");
    ask(mainUrl_ + percentEncoded(manifests_[manifestIndex_].name, "/"), &UpdateRes::onGetFinished, kPatience);
}

bool UpdateRes::onGetFinished(const Json::Value& answer) {
    if (!isList(answer)) return false;
    const std::string& folder = engine::Files::shared().writablePath();
    std::error_code ignored;
    for (const Json::Value& entry : answer) {
        const std::optional<DataRes> file = readResource(entry);
        if (!file) return false;
        if (file->isFolder()) continue;
        // The settings may still list a file that `clearPathFor` has removed, so the file itself is checked, too.
        const bool isStored = file->size == 0 || fs::is_regular_file(folder + file->fullName(), ignored);
        const bool isThere = Settings::shared().getInt(file->getNamekey()) == file->version &&
                             Settings::shared().getInt(file->getVkey()) == file->size && isStored;
        if (isThere) continue;
        if (FileDownload::isComplete(*file)) {
            file->recordIn(unrecorded_);
        } else {
            files_.push_back(*file);
        }
    }
    if (++manifestIndex_ < manifests_.size()) {
        check();
    } else {
        doDownFile();
    }
    return true;
}

void UpdateRes::doDownFile() {
    // The files in `unrecorded_` are complete, but the settings contain an older version of them, or none. If they
    // weren't recorded now, and the service later returned to the older version, they would wrongly count as up to
    // date.
    if (!unrecorded_.empty()) Settings::shared().set(unrecorded_);
    if (files_.empty()) {
        delegate_->updateErrorInfo("不需要更新资源!");
        finish();
        return;
    }
    engine::log("有%zu个资源文件需要更新", files_.size());
    std::ranges::for_each(files_, clearPathFor);
    engine::Director::shared().scheduler().schedule(
        this, "tickTime", [this](float) { tickTime(); }, 0, engine::Scheduler::kForever, 0, false);
    download_ = std::make_shared<FileDownload>(mainUrl_, files_);
    download_->start(engine::whileAlive(this, [this] { onDownloadEnd(); }));
}

void UpdateRes::tickTime() {
    const auto [index, received, expected] = download_->progress();
    delegate_->curentResProcess(index, static_cast<int>(files_.size()), received, expected);
    if (Clock::now() - lastRecorded_ >= kRecordInterval) recordDone();
}

/// Records in the settings which files are complete. Isn't called after each file: every call rewrites all settings,
/// which for thousands of files would take longer than the downloads.
void UpdateRes::recordDone() {
    const engine::Dictionary done = download_->takeDone();
    if (!done.empty()) Settings::shared().set(done);
    lastRecorded_ = Clock::now();
}

void UpdateRes::onDownloadEnd() {
    recordDone();
    switch (download_->error()) {
        case kNoError:
            return finish();
        case kWrongSize:
        case kNoAnswer:  // the file didn't arrive, or only a part of it
            return fail(kWrongSize, formatString("更新资源失败:%s资源大小错误!", download_->lastFile().name.c_str()));
        case kFileNotWritten:
            return fail(kFileNotWritten, "资源更新失败:路径打开错误!");
        case kStorageFull:
            return fail(kStorageFull, kNoRoomText);
    }
}

void UpdateRes::finish() {
    engine::Director::shared().scheduler().unscheduleAll(this);
    engine::Dictionary complete{{Setting::IsComplete, kComplete}};
    for (const DataRes& manifest : manifests_) complete[manifest.name] = manifest.version;
    Settings::shared().set(complete);
    delegate_->updateResEnd();
}

void UpdateRes::fail(ErrorCode code, const std::string& text) {
    engine::log("%s", text.c_str());
    engine::Director::shared().scheduler().unscheduleAll(this);
    errorCode_ = code;
    delegate_->updateErrorInfo(text);
    delegate_->updateError();
}
