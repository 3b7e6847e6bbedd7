#pragma once

#include "Socket/RZMessageDelegate.h"
#include "Views/framework/LoadingData.h"

/// Loads the units of an opener, one after the other. Most files take one frame. A request lasts until its answer, and
/// a download until its end. After a timeout, a unit is skipped, unless the opener needs it. Owned by LoadingLayer,
/// which may repeat a request.
class UnitLoader : public engine::Object, public RZ::RZMessageDelegate {
public:
    explicit UnitLoader(LoadingData* opener);
    ~UnitLoader() override;

    enum class Progress { Loading, Done, Refused, Silent };
    /// To be called in each frame.
    Progress step(float elapsed);
    /// Repeats the request that got no answer; to be called after `Silent`. Without this call, loading goes on without
    /// the answer, and doesn't wait for the answers to later requests either.
    void askAgain();

    /// Accepts all codes, since `process` looks at the message's class.
    bool isProcesssMsgCode(int) override { return true; }
    void process(RZ::RZServerResponse* response) override;

private:
    std::vector<LoadingDataUnit>& units() { return opener_->plan.units; }
    void start(LoadingDataUnit& unit);
    void download(const LoadingDataUnit& unit);
    /// Ends the unit, if it is still the current one.
    void finish(std::size_t unit);
    /// Returns a callback that ends the current unit in a later frame, if the loader still exists.
    std::function<void()> finishLater();

    engine::Ref<LoadingData> opener_;
    std::size_t current_ = 0;
    bool isBusy_ = false;  ///< the current unit has been started
    bool isRefused_ = false;
    bool hasHeard_ = false;  ///< a message has come since the last step
    double secondsLeft_ = 0;
};
