#pragma once

#include "Component/RowList.h"
#include "Login/LoginRecords.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

/// The list from which the player chooses a game server: over the start screen until he taps an open server, or beside
/// the list. The servers that he has played on stand on top.
class ServerList : public engine::ColorLayer {
public:
    using Servers = std::vector<RZ::RZServiceListData>;
    /// Nothing is chosen when the player only wants the list away.
    using Closed = std::function<void(const std::optional<RZ::RZServiceListData>& chosen)>;

    /// Both from the top down.
    static ServerList* create(const Servers& all, const Servers& recent, Closed closed);
    bool init(const Servers& all, const Servers& recent, Closed closed);

private:
    struct Row {
        std::string header;  ///< of the servers that follow; empty for a server
        RZ::RZServiceListData server;
    };
    void addRows(const Servers& servers, int headerTip);
    void close(const std::optional<RZ::RZServiceListData>& chosen);

    void fillRow(const Layout& row, int index) const;
    void choose(int index);

    std::vector<Row> rows_;
    engine::Ref<RowList> list_;
    Closed closed_;
};
