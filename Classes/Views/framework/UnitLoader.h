#pragma once

#include "Socket/RZMessageDelegate.h"
#include "Views/framework/LoadingData.h"

/// Loads the units of an opener, one after the other: a file in a frame, a request for as long as its reply takes.
/// What takes too long is left out, unless the opener can't do without it; whoever steps the loader may ask the server
/// again.
class UnitLoader : public engine::Object, public RZ::RZMessageDelegate {
public:
    explicit UnitLoader(LoadingData* opener);
    ~UnitLoader() override;

    enum class Progress { Loading, Done, Refused, Silent };
    /// One frame's work.
    Progress step(float elapsed);
    /// After Silent: asks for the same again. Otherwise it is left out, and nothing else is waited for.
    void askAgain();

    /// The replies are told apart by their classes.
    bool isProcesssMsgCode(int) override { return true; }
    void process(RZ::RZServerResponse* response) override;

private:
    std::vector<LoadingDataUnit>& units() { return opener_->plan.units; }
    void start(LoadingDataUnit& unit);
    void download(const LoadingDataUnit& unit);
    /// Ends the unit, if it is the one under way.
    void finish(std::size_t unit);
    /// For what ends the current unit in a later frame, when this may be gone.
    std::function<void()> finishLater();

    engine::Ref<LoadingData> opener_;
    std::size_t current_ = 0;
    bool isBusy_ = false;  ///< the current unit has started
    bool isRefused_ = false;
    bool hasHeard_ = false;  ///< from the server, since the last step
    double secondsLeft_ = 0;
};
