/*
 * Gives records their bound members, table row and type information. Both ways of initializing run
 * the virtual `init` first, then set the row and call `putData`, so that values copied from the
 * row aren't reset again.
 */
#include "UserData/RZBaseUserData.h"

#include "Utils/Json.h"

namespace {

const RZTypeInfo typeInfo{"RZBaseUserData", "RZObject", []() -> RZObject* { return new RZBaseUserData; }};

}  // namespace

const RZTypeInfo& RZBaseUserData::GetTypeInfo() {
    return typeInfo;
}

bool RZBaseUserData::IsKindOf(const RZTypeInfo& info) const {
    // Climbs from this class through its bases until there is none left.
    for (const RZTypeInfo* own = &typeInfo; own; own = own->GetBaseClass()) {
        if (own->typeId() == info.typeId()) return true;
    }
    return false;
}

void RZBaseUserData::init() {
    unbindAll();
    // The id is its own reset value, so `init` keeps it, while `guid` is cleared.
    bind("resIDC", resIDC, resIDC);
    bind("guid", guid);
}

void RZBaseUserData::initWithIDC(int id) {
    init();
    resIDC = id;
    // An id of 0 or less is still stored in `resIDC`, although the row stays.
    if (id > 0) row_ = RZDataCache::sharedRZDataCache()->rzDataByName(getAliasName(), id);
    putData();
}

bool RZBaseUserData::initWithData(RZBaseData* row) {
    // Runs before the null check, so the members are reset even on failure.
    init();
    if (!row) return false;
    row_ = row;
    resIDC = row->getFID();
    putData();
    return true;
}

void RZBaseUserData::changeCfgData(int id) {
    if (id == resIDC) return;
    resIDC = id;
    row_ = RZDataCache::sharedRZDataCache()->rzDataByName(getAliasName(), id);
}

RZBaseData* RZBaseUserData::getCfgdata() const {
    return row_ ? row_ : RZDataCache::sharedRZDataCache()->unboundRow(getAliasName());
}

std::string RZBaseUserData::JSONString() const {
    Json::Value members(Json::objectValue);
    if (isBound("resIDC")) {
        members["resIDC"] = resIDC;
        members["guid"] = guid;
    }
    return writeJson(members) + "\n";
}

void RZBaseUserData::objectWithString(const std::string& text) {
    const auto members = parseJsonObject(text);
    // Text that can't be parsed leaves the record unchanged.
    if (!members) return;
    resIDC = jsonInt(*members, "resIDC");
    guid = jsonText(*members, "guid");
}
