#include "Data/Formulas.h"

#include "Data/CardTables.h"
#include "Data/RZDataCache.h"

float getFormulaParamFactor(int formula, std::string_view parameter) {
    for (const auto* row : RZDataCache::sharedRZDataCache()->rows<RZFormulaParameterData>()) {
        if (row->getBelongTo() != formula || row->getParameter() != parameter) continue;
        return static_cast<float>(row->getFactor() / 10000.0);
    }
    return 1;
}
