#include "Views/framework/UnitLoader.h"

#include "Data/RZResourceManager.h"
#include "Socket/SocketHub.h"
#include "UserData/RZUserData.h"
#include "Utils/Resources.h"
#include "engine/base/Log.h"
#include "engine/drawing/TextureCache.h"
#include "engine/files/Files.h"
#include "engine/net/HttpClient.h"

#include <algorithm>
#include <utility>

namespace {

// Timeouts in seconds.
constexpr float kFileBudget = 0.5f;
constexpr float kDownloadBudget = 5000;
constexpr std::chrono::seconds kPatience{30};

/// A long frame shortens the timeout only by this much, since the game couldn't handle messages during that frame.
constexpr float kLongestFrame = 0.1f;

bool isShared(const LoadingDataUnit& unit) {
    return unit.dataType >= kUnitSpriteSheet && unit.dataType <= kUnitTexture;
}

/// Whether no other unit is loaded until this one has ended.
bool waitsAlone(const LoadingDataUnit& unit) {
    return unit.isUsable || unit.isRefusal || unit.dataType == kUnitTextureAsync || unit.dataType == kUnitDownload;
}

std::string keyOf(const LoadingDataUnit& unit) {
    return unit.dataType == kUnitDataFile ? unit.path : getResourcePath(unit.path);
}

}  // namespace

UnitLoader::UnitLoader(LoadingData* opener) : opener_(opener) {
    // Keeps resources that are already loaded, before the previous screen releases them.
    for (LoadingDataUnit& unit : units()) {
        if (isShared(unit)) unit.resource = RZResourceManager::sharedInstance()->getResourceObjectByKey(keyOf(unit));
    }
    RZ::registDelegate(this);
}

UnitLoader::~UnitLoader() {
    RZ::unregistDelegate(this);
}

UnitLoader::Progress UnitLoader::step(float elapsed) {
    if (isRefused_) return Progress::Refused;
    // The timeout doesn't run while messages arrive: the answer may already wait behind hundreds of them, and the game
    // handles one in a frame.
    if (!std::exchange(hasHeard_, false)) secondsLeft_ -= std::min(elapsed, kLongestFrame);
    if (isWaiting() && secondsLeft_ < 0) return endWait();
    if (next_ < units().size() && canStartNext()) {
        start(next_++);
        return Progress::Loading;
    }
    if (isWaiting()) return Progress::Loading;
    if (!opener_->isIncomplete) opener_->plan.patience->reset();
    return Progress::Done;
}

/// After a timeout, the loader doesn't wait for answers any more. The player's state stores them when they come.
bool UnitLoader::isWaiting() {
    return std::ranges::any_of(open_,
                               [this](std::size_t unit) { return !opener_->isIncomplete || !units()[unit].request; });
}

bool UnitLoader::canStartNext() {
    const auto isAlone = [this](std::size_t unit) { return waitsAlone(units()[unit]); };
    return !isWaiting() || (!isAlone(next_) && std::ranges::none_of(open_, isAlone));
}

/// Skips what has taken too long. Answers may still come while the player is asked whether to repeat the requests.
UnitLoader::Progress UnitLoader::endWait() {
    for (const std::size_t unit : open_) engine::log("No answer to %s.", units()[unit].description.c_str());
    if (std::erase_if(open_, [this](std::size_t unit) { return !units()[unit].request; })) return Progress::Loading;
    opener_->plan.patience->grow();
    if (opener_->plan.onGivenUp) return Progress::Refused;
    opener_->isIncomplete = true;
    return Progress::Silent;
}

void UnitLoader::askAgain() {
    // A second call does nothing, since `isIncomplete` is false by then.
    if (!std::exchange(opener_->isIncomplete, false)) return;
    for (const std::size_t unit : open_) RZ::sendMsg(*units()[unit].request);
    secondsLeft_ = opener_->plan.patience->seconds();
}

void UnitLoader::start(std::size_t index) {
    LoadingDataUnit& unit = units()[index];
    engine::log("============= Loading %s ===============", unit.description.c_str());
    if (!unit.request && !waitsAlone(unit)) {
        unit.resource =
            RZResourceManager::sharedInstance()->loadResourceData(keyOf(unit), unit.dataType, unit.description);
        return;
    }
    open_.push_back(index);
    const std::function<void()> done = engine::whileAlive(this, [this, index] { std::erase(open_, index); });
    if (unit.request) {
        secondsLeft_ = opener_->plan.patience->seconds();
        RZ::sendMsg(*unit.request);
    } else if (unit.dataType == kUnitDownload) {
        secondsLeft_ = kDownloadBudget;
        download(unit, done);
    } else {
        secondsLeft_ = kFileBudget;
        engine::TextureCache::shared().addImageAsync(keyOf(unit), [done](auto*) { done(); });
    }
}

void UnitLoader::download(const LoadingDataUnit& unit, std::function<void()> done) {
    const std::string target = engine::Files::shared().writablePath() + unit.path;
    const bool isName = isInnerPath(unit.path) && unit.path.find('/') == unit.path.npos;
    if (!isName) engine::log("Not a name for a download: %s", unit.path.c_str());
    if (!isName || engine::Files::shared().exists(target)) return done();
    engine::HttpClient::shared().send(
        {.url = unit.strUrl + unit.path,
         .tag = "GET PIC",
         .idleTimeout = kPatience,
         .onResponse = [target, done = std::move(done)](const engine::HttpResponse& response) {
             engine::log("%s completed, response code: %d", response.tag.c_str(), response.status);
             if (response.succeeded()) {
                 engine::Files::writeSafely(target, response.body);
             } else {
                 engine::log("error buffer: %s", response.error.c_str());
             }
             done();
         }});
}

void UnitLoader::process(RZ::RZServerResponse* response) {
    hasHeard_ = true;
    for (const std::size_t index : open_) {
        const LoadingDataUnit& unit = units()[index];
        if (unit.isRefusal.handle(*response)) {
            isRefused_ = true;
            return;
        }
        const auto takes = [&](const RZ::MessageHandler& part) { return part.handle(*response); };
        const bool isAnswer = unit.reply.handle(*response);
        if (isAnswer || std::ranges::any_of(unit.parts, takes)) secondsLeft_ = opener_->plan.patience->seconds();
        if (!isAnswer) continue;
        // The new screen doesn't exist yet, so the player's state must store this message. A unit with `isUsable` is
        // the exception: `isUsable` itself can store what the screen needs.
        if (!unit.isUsable && !RZ::RZUserData::keeps(*response)) {
            engine::log("%s waits for message %d, which nobody keeps.", opener_->plan.name.c_str(),
                        response->msgCode());
        }
        isRefused_ = unit.isUsable && !unit.isUsable.handle(*response);
        std::erase(open_, index);
        if (open_.empty()) opener_->isIncomplete = false;
        return;
    }
}
