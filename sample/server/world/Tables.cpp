/*
 * Reads the sample world's tables and turns their text columns into numbers and wares. Row
 * lookups, id lists and factors all go through `records`, which loads a table on its first use and
 * keeps it in `tables_`. `waresIn` builds on `numbersIn`, which looks at nothing but digits.
 */
#include "sample/server/world/Tables.h"

#include "engine/files/PropertyList.h"

#include <cstdlib>
#include <filesystem>
#include <stdexcept>

namespace practice {

Tables::Tables(std::string world) : world_(std::move(world)) {
    if (!std::filesystem::exists(world_ + "/data/CardPropInfo.plist")) {
        throw std::runtime_error("There is no sample world at \"" + world_ + "\".");
    }
}

const Tables::Records& Tables::records(const std::string& table) {
    // The entry is made before the file is read, so a file without "records" leaves an empty table
    // that isn't read again. References into the map stay valid when other tables join it.
    const auto [found, isNew] = tables_.try_emplace(table);
    if (isNew) {
        const engine::Value file = engine::readPropertyList(world_ + "/data/" + table + ".plist");
        if (const auto records = file["records"].asDictionary()) {
            for (const auto& [id, record] : *records) found->second.emplace(std::atoi(id.c_str()), record);
        }
    }
    return found->second;
}

const engine::Value& Tables::row(const std::string& table, int id) {
    // Static, because the caller gets a reference that must outlive this call.
    static const engine::Value none;
    const Records& all = records(table);
    const auto found = all.find(id);
    return found == all.end() ? none : found->second;
}

std::vector<int> Tables::ids(const std::string& table) {
    std::vector<int> ids;
    for (const auto& [id, record] : records(table)) ids.push_back(id);
    return ids;
}

std::vector<Ware> waresIn(const std::string& text) {
    const std::vector<int> numbers = numbersIn(text);
    std::vector<Ware> wares;
    // "2,30014401,500;1,12011010,1" gives six numbers and so two wares, at `i` 0 and 3. An
    // incomplete group at the end is dropped.
    for (std::size_t i = 0; i + 2 < numbers.size(); i += 3) {
        wares.push_back({numbers[i] == 1 ? Kind::Card : Kind::Item, numbers[i + 1], numbers[i + 2]});
    }
    return wares;
}

double Tables::factor(int formula, std::string_view parameter) {
    for (const auto& [id, row] : records("FormulaParameter")) {
        if (row["BelongTo"].asInt() == formula && row["Parameter"].asText() == parameter) {
            // The table holds ten-thousandths: 15000 becomes 1.5.
            return row["Factor"].asDouble() / 10000;
        }
    }
    return 1;
}

std::vector<int> numbersIn(const std::string& text) {
    constexpr auto digits = "0123456789";
    std::vector<int> numbers;
    for (std::size_t end = 0, start; (start = text.find_first_of(digits, end)) != std::string::npos;) {
        // A minus sign separates like a comma, so "-5" gives 5.
        end = std::min(text.find_first_not_of(digits, start), text.size());
        numbers.push_back(std::atoi(text.substr(start, end - start).c_str()));
    }
    return numbers;
}

}  // namespace practice
