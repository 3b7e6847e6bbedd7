#include "Data/Tips.h"

#include "Data/ItemTables.h"
#include "Data/RZDataCache.h"

std::string getLanguageText(int tipId) {
    const auto* tip = RZDataCache::sharedRZDataCache()->row<RZTipsInfoData>(tipId);
    const std::string word = tip ? tip->getWord() : std::string();
    return word.empty() ? "???" : word;
}
