#pragma once

class RZRankListLayer;

/// One tab of the arena. Owned by the page, which calls `show` whenever the tab opens.
class ArenaTab {
public:
    explicit ArenaTab(RZRankListLayer& page) : page_(page) {}
    virtual ~ArenaTab() = default;
    /// Registers the message handlers; called once, when the page is built.
    virtual void listen() = 0;
    virtual void show() = 0;

protected:
    RZRankListLayer& page_;
};
