#pragma once

#include "Component/RowList.h"
#include "Login/LoginRecords.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

/// The list of game servers, over the start screen. Servers that the player has used stand at the top. Closes when he
/// taps an open server, or beside the list.
class ServerList : public engine::ColorLayer {
public:
    using Servers = std::vector<RZ::RZServiceListData>;
    /// `chosen` is empty if the player only closed the list.
    using OnClosed = std::function<void(const std::optional<RZ::RZServiceListData>& chosen)>;

    /// Both lists are in display order, from the top down.
    static ServerList* create(const Servers& all, const Servers& recent, OnClosed onClosed);
    bool init(const Servers& all, const Servers& recent, OnClosed onClosed);
    /// On a server that he hasn't seen, the player would begin with a new hero. So the list ignores taps that were meant
    /// for the screen below.
    bool costs() const override { return true; }

private:
    struct Row {
        std::string header;  ///< heading of the servers below; empty if the row is a server
        RZ::RZServiceListData server;
    };
    void addRows(const Servers& servers, int headerTip);
    void close(const std::optional<RZ::RZServiceListData>& chosen);

    void fillRow(const Layout& row, int index) const;
    void choose(int index);

    std::vector<Row> rows_;
    engine::Ref<RowList> list_;
    OnClosed onClosed_;
};
