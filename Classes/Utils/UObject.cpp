#include "Utils/UObject.h"

#include <map>

namespace {

UObject* createPlain() {
    return new UObject;
}

// The map is made when the first ClassInfo registers, and never destroyed, so the order in which files initialise
// doesn't matter.
std::map<std::string, const ClassInfo*>& classMap() {
    static auto* classes = new std::map<std::string, const ClassInfo*>;
    return *classes;
}

const ClassInfo plainInfo{"UObject", &createPlain};

}  // namespace

ClassInfo::ClassInfo(std::string name, Factory factory) : name_(std::move(name)), factory_(factory) {
    UObject::Register(this);
}

const ClassInfo& UObject::GetClassInfo() const {
    return plainInfo;
}

bool UObject::Register(const ClassInfo* info) {
    if (info) classMap().try_emplace(info->name(), info);
    return true;
}

UObject* UObject::CreateObject(const std::string& name) {
    const auto found = classMap().find(name);
    return found == classMap().end() ? nullptr : found->second->CreateObject();
}
