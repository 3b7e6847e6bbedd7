#pragma once

#include "Login/LoginRecords.h"
#include "engine/controls/TableView.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

/// The list from which the player chooses a game server: over the start screen until he taps an open server, or beside
/// the list. The servers that he has played on stand on top.
class ServerList : public engine::ColorLayer, engine::TableViewDataSource, engine::TableViewDelegate {
public:
    using Servers = std::vector<RZ::RZServiceListData>;
    /// Nothing is chosen when the player only wants the list away.
    using Closed = std::function<void(const std::optional<RZ::RZServiceListData>& chosen)>;

    /// Both from the bottom up.
    static ServerList* create(const Servers& all, const Servers& recent, Closed closed);
    bool init(const Servers& all, const Servers& recent, Closed closed);

    bool onTouchBegan(engine::Touch& touch) override;

private:
    struct Row {
        RZ::RZServiceListData server;
        std::string header;  ///< above the topmost server of its kind
    };
    void addRows(const Servers& servers, int headerTip);
    void close(const std::optional<RZ::RZServiceListData>& chosen);

    int numberOfCells(engine::TableView* table) override;
    engine::Size cellSizeForIndex(engine::TableView* table, int index) override;
    engine::TableViewCell* cellAtIndex(engine::TableView* table, int index) override;
    void cellTouched(engine::TableView* table, engine::TableViewCell* cell) override;

    std::vector<Row> rows_;
    engine::Size rowSize_;
    engine::Ref<engine::TableView> table_;
    Closed closed_;
};
