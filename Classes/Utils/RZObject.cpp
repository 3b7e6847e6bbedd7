#include "Utils/RZObject.h"

#include "engine/base/Log.h"

#include <algorithm>
#include <map>

namespace {

// The map is made when the first RZTypeInfo registers, and never destroyed, so the order in which files initialise
// doesn't matter.
std::map<std::string, const RZTypeInfo*>& typeMap() {
    static auto* types = new std::map<std::string, const RZTypeInfo*>;
    return *types;
}

}  // namespace

const RZObject::Member* RZObject::find(std::string_view name) const {
    const auto found = std::ranges::find(members_, name, &Member::name);
    return found == members_.end() ? nullptr : &*found;
}

RZObject::Scalar RZObject::read(std::string_view name) const {
    const Member* member = find(name);
    return member ? member->read(member->address) : Scalar{};
}

void RZObject::assign(std::string_view name, Scalar value) {
    const Member* member = find(name);
    if (!member || member->write(member->address, std::move(value))) return;
    engine::log("RZObject: %.*s holds another kind of value", static_cast<int>(name.size()), name.data());
}

RZObject* RZObject::CreateObject(const std::string& className) {
    const RZTypeInfo* info = RZTypeInfoByName(className);
    return info ? info->CreateObject() : nullptr;
}

RZTypeInfo::RZTypeInfo(const char* className, const char* baseClassName, Factory factory)
    : className_(className), baseClassName_(baseClassName), factory_(factory) {
    // If a class name is registered twice, the first RZTypeInfo is kept. The second one gets the same type id.
    auto& types = typeMap();
    const int next = static_cast<int>(types.size()) + 1;
    const auto [entry, isNew] = types.try_emplace(className_, this);
    typeId_ = isNew ? next : entry->second->typeId_;
}

const RZTypeInfo* RZTypeInfo::GetBaseClass() const {
    return RZTypeInfoByName(baseClassName_);
}

const RZTypeInfo* RZTypeInfoByName(const std::string& className) {
    const auto found = typeMap().find(className);
    return found == typeMap().end() ? nullptr : found->second;
}
