#pragma once

#include "Component/Follow.h"
#include "Component/RowList.h"
#include "UserData/RZBaseUserData.h"

#include <algorithm>
#include <memory>
#include <utility>

/// Creates a list with one row for each record that `read` returns. The list is updated when the records change:
///
///     createRecordList<RZShopUserData>(
///         {width, height}, rowHeight, [] { return RZ::shop().shopItems; },
///         [this](const Layout& row, RZShopUserData* offer) { row.text(offer->name, {0.5f, 0.5f}, {}); });
///
/// When records are added, removed or reordered, the rows are created again, and the visible ones keep their position.
/// For changes within a record, the row itself must use `follow`.
template <class Record, class Read>
RowList* createRecordList(engine::Size viewSize, float rowHeight, Read read,
                          std::function<void(const Layout& row, Record* record)> fill) {
    const auto shown = std::make_shared<RZ::Records<Record>>();
    auto* list = RowList::create(viewSize, rowHeight, [shown, fill = std::move(fill)](const Layout& row, int index) {
        fill(row, (*shown)[index].get());
    });
    return follow(list, std::move(read), [shown](RowList* changed, const RZ::Records<Record>& records) {
        const RZ::Records<Record> before = std::exchange(*shown, records);
        changed->show(records.size(), [&](int index) {
            // The server may have sent the same records again, as new objects.
            const auto found = std::ranges::find_if(records, [&, &old = before[index]](const auto& record) {
                return record == old || (!old->guid.empty() && record->guid == old->guid);
            });
            return found == records.end() ? -1 : static_cast<int>(found - records.begin());
        });
    });
}
