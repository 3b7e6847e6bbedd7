#include "Views/framework/UnitLoader.h"

#include "Socket/SocketHub.h"
#include "Utils/Resources.h"
#include "Views/framework/RZResourceManager.h"
#include "engine/base/Log.h"
#include "engine/drawing/TextureCache.h"
#include "engine/files/Files.h"
#include "engine/net/HttpClient.h"

#include <algorithm>

namespace {

// How many frames a unit may take.
constexpr int kFileBudget = 30;
constexpr int kRequestBudget = 3000;
constexpr int kDownloadBudget = 300000;
constexpr std::chrono::seconds kPatience{30};

int budgetOf(LoadingDataUnitEnum kind) {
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
    // What the screen before has loaded as well must not go with it.
    for (LoadingDataUnit& unit : units()) {
        if (isShared(unit)) unit.resource = RZResourceManager::sharedInstance()->getResourceObjectByKey(keyOf(unit));
    }
    RZ::registDelegate(this);
}

UnitLoader::~UnitLoader() {
    RZ::unregistDelegate(this);
}

bool UnitLoader::step() {
    if (isBusy_ && --framesLeft_ < 0) {
        if (opener_->plan.givenUp) {
            framesLeft_ = budgetOf(units()[current_].dataType);
            opener_->plan.givenUp();
            return false;
        }
        engine::log("Not Access! Next. 临时处理，以后跳到登录！");
        finish(current_);
    }
    if (isBusy_) return false;
    if (current_ == units().size()) return true;

    LoadingDataUnit& unit = units()[current_];
    engine::log("============= Loading %s ===============", unit.description.c_str());
    isBusy_ = true;
    framesLeft_ = budgetOf(unit.dataType);
    start(unit);
    return false;
}

void UnitLoader::start(LoadingDataUnit& unit) {
    switch (unit.dataType) {
        case kUnitRequest:
            RZ::sendMsg(*unit.request);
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
         .patience = kPatience,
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
    const engine::Ref<UnitLoader> keeper(this);
    const LoadingDataUnit* awaited = isBusy_ ? &units()[current_] : nullptr;
    if (awaited && awaited->reply.handle(*response)) {
        finish(current_);
        return;
    }
    const bool isFiled =
        std::ranges::any_of(opener_->plan.alsoFiled, [&](const auto& reply) { return reply.handle(*response); }) ||
        std::ranges::any_of(units(),
                            [&](const auto& unit) { return &unit != awaited && unit.reply.handle(*response); });
    // The server is at work on the answer: it gets its time anew.
    if (isFiled && awaited) framesLeft_ = budgetOf(awaited->dataType);
}
