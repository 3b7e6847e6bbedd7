#pragma once

#include "engine/files/Value.h"
#include "sample/server/world/Player.h"

#include <map>
#include <string>
#include <vector>

namespace practice {

/// Reads wares from a text such as "2,30014401,500;1,12011010,1".
std::vector<Ware> waresIn(const std::string& text);

/// The tables of the sample world, in the files that the game reads. Each table is read when it is first needed.
class Tables {
public:
    /// Throws when there is no world in the folder.
    explicit Tables(std::string world);

    /// Returns the row with this id, whose values are found by column. A null value if there is no such row.
    const engine::Value& row(const std::string& table, int id);
    int number(const std::string& table, int id, std::string_view column) { return row(table, id)[column].asInt(); }
    /// The ids of all rows, ascending.
    std::vector<int> ids(const std::string& table);
    /// The rewards in a column, such as "2,30014401,500".
    std::vector<Ware> wares(const std::string& table, int id, std::string_view column) {
        return waresIn(row(table, id)[column].asText());
    }
    /// A factor in one of the game's formulas; 1 when the formula has no such parameter.
    double factor(int formula, std::string_view parameter);

private:
    using Records = std::map<int, engine::Value>;
    const Records& records(const std::string& table);

    std::string world_;
    std::map<std::string, Records> tables_;
};

/// The numbers in a text, whatever is between them.
std::vector<int> numbersIn(const std::string& text);

}  // namespace practice
