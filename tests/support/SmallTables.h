/*
 * Writes small static tables as property lists into a temporary folder, the game's only search
 * path, and purges the shared data cache before and after, so that no cached rows pass from one
 * test to the next.
 */
#pragma once

#include "Data/RZDataCache.h"
#include "tests/support/TemporaryFiles.h"

#include <string>
#include <vector>

/// Static tables with just the columns and rows that a test needs.
class SmallTables {
public:
    SmallTables() { RZDataCache::purgeSharedRZDataCache(); }
    ~SmallTables() { RZDataCache::purgeSharedRZDataCache(); }

    /// Each row starts with its id.
    void write(const std::string& alias, const std::vector<std::string>& columns,
               const std::vector<std::vector<std::string>>& rows) const {
        std::string fields, records;
        for (const auto& column : columns) fields += key(column) + "<dict/>";
        for (const auto& row : rows) {
            // The id is both the record's key and its FID, so `columns` leaves FID out and each
            // row has one value more: {"Name"} with {"7", "Lamp"} gives record 7 with FID 7 and
            // Name Lamp.
            records += key(row[0]) + "<dict>" + key("FID") + text(row[0]);
            for (std::size_t i = 0; i < columns.size(); ++i) records += key(columns[i]) + text(row[i + 1]);
            records += "</dict>";
        }
        files_.write("data/" + alias + ".plist", "<plist><dict><key>metadata</key><dict><key>fields</key><dict>" +
                                                     fields + "</dict></dict><key>records</key><dict>" + records +
                                                     "</dict></dict></plist>");
    }

private:
    static std::string key(const std::string& name) { return "<key>" + name + "</key>"; }
    static std::string text(const std::string& value) { return "<string>" + value + "</string>"; }

    TemporaryFiles files_;
};
