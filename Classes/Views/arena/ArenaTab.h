#pragma once

class RZRankListLayer;

/// One tab of the arena. The page owns it, and makes its content anew whenever it opens.
class ArenaTab {
public:
    explicit ArenaTab(RZRankListLayer& page) : page_(page) {}
    virtual ~ArenaTab() = default;
    /// Once, when the page is built.
    virtual void listen() = 0;
    virtual void show() = 0;

protected:
    RZRankListLayer& page_;
};
