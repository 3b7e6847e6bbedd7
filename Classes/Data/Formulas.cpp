/*
 * Searches one formula's rows for a parameter; the first match counts, and a Factor of 12500 gives
 * 1.25.
 */
#include "Data/Formulas.h"

#include "Data/CardTables.h"
#include "Data/RZDataCache.h"

float getFormulaParamFactor(int formula, std::string_view parameter) {
    for (const auto* row : RZDataCache::sharedRZDataCache()->rowsWhere<&RZFormulaParameterData::getBelongTo>(formula)) {
        if (row->getParameter() == parameter) return static_cast<float>(row->getFactor() / 10000.0);
    }
    return 1;
}
