#pragma once

#include "Data/RZDataCache.h"
#include "TemporaryFiles.h"

#include <sstream>
#include <string>

/// Replaces the game's static tables with a test's small ones, as long as this object exists. Its destructor deletes
/// the rows, so don't use objects that point to a row afterwards.
class Tables {
public:
    Tables() { RZDataCache::purgeSharedRZDataCache(); }
    ~Tables() { RZDataCache::purgeSharedRZDataCache(); }

    /// Writes a table. The first line of `text` has the names of the columns, beginning with FID. Each further line is
    /// a row. Blanks separate the values.
    void write(const std::string& alias, const std::string& text) const {
        std::istringstream lines(text);
        std::string line, name, value, fields, records;
        std::getline(lines, line);
        const std::string header = line;
        for (std::istringstream names(header); names >> name;) {
            fields += "<key>" + name + "</key><dict><key>DataType</key><integer>12</integer></dict>";
        }
        while (std::getline(lines, line)) {
            std::istringstream names(header), values(line);
            std::string id, record;
            while (names >> name && values >> value) {
                if (id.empty()) id = value;
                record += "<key>" + name + "</key><string>" + value + "</string>";
            }
            records += "<key>" + id + "</key><dict>" + record + "</dict>";
        }
        files_.write("data/" + alias + ".plist", "<plist><dict><key>metadata</key><dict><key>fields</key><dict>" +
                                                     fields + "</dict></dict><key>records</key><dict>" + records +
                                                     "</dict></dict></plist>");
    }

    /// The folder of the tables, for other files that a test needs.
    const TemporaryFiles& files() const { return files_; }

private:
    TemporaryFiles files_;
};
