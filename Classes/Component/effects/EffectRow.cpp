/*
 * Finds an effect's table row by the number in its name and splits the parameter text into fields,
 * which are converted only when they are asked for.
 */
#include "Component/effects/EffectRow.h"

#include "Data/CardTables.h"
#include "Data/RZDataCache.h"
#include "Utils/Text.h"

#include <cstdlib>

EffectRow::EffectRow(const std::string& effectName) {
    std::string number = effectName;
    replaceAll(number, "effect", "");
    number_ = std::atoi(number.c_str());
    const auto* row = RZDataCache::sharedRZDataCache()->row<RZEffectInfoData>(number_);
    // An unknown number leaves the fields empty, so hasParameters() is false.
    if (!row) return;
    resName_ = row->getResName();
    fields_ = splitToVector(row->getResParam(), ';');
}

const std::string& EffectRow::text(std::size_t field, const std::string& otherwise) const {
    return field < fields_.size() && !fields_[field].empty() ? fields_[field] : otherwise;
}

int EffectRow::whole(std::size_t field, int otherwise) const {
    // text() may return a reference to the temporary default, which lives until this statement
    // ends.
    return std::atoi(text(field, std::to_string(otherwise)).c_str());
}

float EffectRow::fraction(std::size_t field, float otherwise) const {
    return std::strtof(text(field, std::to_string(otherwise)).c_str(), nullptr);
}
