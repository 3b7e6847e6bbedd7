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
constexpr float kRequestBudget = 20;
constexpr float kDownloadBudget = 5000;
constexpr std::chrono::seconds kPatience{30};

/// A long frame shortens the timeout only by this much, since the game couldn't handle messages during that frame.
constexpr float kLongestFrame = 0.1f;

float budgetOf(LoadingDataUnitEnum kind) {
    if (kind == kUnitRequest) return kRequestBudget;
    return kind == kUnitDownload ? kDownloadBudget : kFileBudget;
}

bool isShared(const LoadingDataUnit& unit) {
    return unit.dataType >= kUnitSpriteSheet && unit.dataType <= kUnitTexture;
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
    if (isBusy_ && secondsLeft_ < 0) {
        engine::log("No answer to %s.", units()[current_].description.c_str());
        const bool isRequest = units()[current_].request.has_value();
        if (isRequest && opener_->plan.onGivenUp) return Progress::Refused;
        finish(current_);
        if (isRequest) {
            opener_->isIncomplete = true;
            return Progress::Silent;
        }
    }
    if (isBusy_) return Progress::Loading;
    if (current_ == units().size()) return Progress::Done;

    LoadingDataUnit& unit = units()[current_];
    engine::log("============= Loading %s ===============", unit.description.c_str());
    isBusy_ = true;
    secondsLeft_ = budgetOf(unit.dataType);
    start(unit);
    return Progress::Loading;
}

void UnitLoader::askAgain() {
    // A second call does nothing, since `isIncomplete` is false by then.
    if (std::exchange(opener_->isIncomplete, false)) --current_;
}

void UnitLoader::start(LoadingDataUnit& unit) {
    switch (unit.dataType) {
        case kUnitRequest:
            RZ::sendMsg(*unit.request);
            // After a timeout, later requests don't wait for their answers, which the player's state stores when they
            // come.
            if (opener_->isIncomplete) finish(current_);
            break;
        case kUnitTextureAsync:
            engine::TextureCache::shared().addImageAsync(keyOf(unit), [done = finishLater()](auto*) { done(); });
            break;
        case kUnitDownload:
            download(unit);
            break;
        default:
            unit.resource =
                RZResourceManager::sharedInstance()->loadResourceData(keyOf(unit), unit.dataType, unit.description);
            finish(current_);
    }
}

void UnitLoader::download(const LoadingDataUnit& unit) {
    const std::string target = engine::Files::shared().writablePath() + unit.path;
    if (!isInnerPath(unit.path) || unit.path.find('/') != unit.path.npos) {
        engine::log("Not a name for a download: %s", unit.path.c_str());
        finish(current_);
        return;
    }
    if (engine::Files::shared().exists(target)) {
        finish(current_);
        return;
    }
    engine::HttpClient::shared().send(
        {.url = unit.strUrl + unit.path,
         .tag = "GET PIC",
         .idleTimeout = kPatience,
         .onResponse = [target, done = finishLater()](const engine::HttpResponse& response) {
             engine::log("%s completed, response code: %d", response.tag.c_str(), response.status);
             if (response.succeeded()) {
                 engine::Files::writeSafely(target, response.body);
             } else {
                 engine::log("error buffer: %s", response.error.c_str());
             }
             done();
         }});
}

void UnitLoader::finish(std::size_t unit) {
    if (!isBusy_ || unit != current_) return;
    isBusy_ = false;
    ++current_;
}

std::function<void()> UnitLoader::finishLater() {
    return engine::whileAlive(this, [this, unit = current_] { finish(unit); });
}

void UnitLoader::process(RZ::RZServerResponse* response) {
    hasHeard_ = true;
    if (!isBusy_) return;
    const LoadingDataUnit& unit = units()[current_];
    if (unit.isRefusal.handle(*response)) {
        isRefused_ = true;
        return;
    }
    const auto takes = [&](const RZ::MessageHandler& part) { return part.handle(*response); };
    if (std::ranges::any_of(unit.parts, takes)) secondsLeft_ = budgetOf(unit.dataType);
    if (!unit.reply.handle(*response)) return;
    // The new screen doesn't exist yet, so the player's state must store this message. A unit with `isUsable` is the
    // exception: `isUsable` itself can store what the screen needs.
    if (!unit.isUsable && !RZ::RZUserData::keeps(*response)) {
        engine::log("%s waits for message %d, which nobody keeps.", opener_->plan.name.c_str(), response->msgCode());
    }
    isRefused_ = unit.isUsable && !unit.isUsable.handle(*response);
    if (!isRefused_) finish(current_);
}
