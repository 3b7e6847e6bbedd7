#pragma once

#include "Socket/RZMessageDelegate.h"
#include "Views/framework/LoadingData.h"

/// Loads the units of an opener. Most files take one frame each. Requests are sent without waiting for the answers to
/// earlier ones, which may come in any order. Only a request that may be refused waits alone, so that a screen that
/// can't open leaves no answers behind. Owned by LoadingLayer, which may repeat requests.
class UnitLoader : public engine::Object, public RZ::RZMessageDelegate {
public:
    explicit UnitLoader(LoadingData* opener);
    ~UnitLoader() override;

    enum class Progress { Loading, Done, Refused, Silent };
    /// To be called in each frame.
    Progress step(float elapsed);
    /// Repeats the requests that got no answer; to be called after `Silent`. Without this call, loading goes on without
    /// these answers, and doesn't wait for the answers to later requests either.
    void askAgain();

    /// Accepts all codes, since `process` looks at the message's class.
    bool isProcesssMsgCode(int) override { return true; }
    void process(RZ::RZServerResponse* response) override;

private:
    std::vector<LoadingDataUnit>& units() { return opener_->plan.units; }
    bool isWaiting();
    bool canStartNext();
    /// Loads a file, or begins what takes longer and adds it to `open_`.
    void start(std::size_t index);
    void download(const LoadingDataUnit& unit, std::function<void()> done);
    Progress endWait();

    engine::Ref<LoadingData> opener_;
    std::size_t next_ = 0;           ///< the first unit that hasn't been started
    std::vector<std::size_t> open_;  ///< the units that have been started and haven't ended
    bool isRefused_ = false;
    bool hasHeard_ = false;  ///< a message has come since the last step
    double secondsLeft_ = 0;
};
