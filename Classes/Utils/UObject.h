#pragma once

#include <string>
#include <string_view>
#include <type_traits>

class UObject;

/// The registry's record of one class: its name and how to make one. Constructing it registers the class.
/// Records are static members of their classes and outlive every look-up.
class ClassInfo {
public:
    using Factory = UObject* (*)();

    ClassInfo(std::string name, Factory factory);

    const std::string& name() const { return name_; }
    /// A new object, owned by the caller; null when the record has no factory.
    UObject* CreateObject() const { return factory_ ? factory_() : nullptr; }

private:
    std::string name_;
    Factory factory_;
};

/// Root of the classes that are made from a name held in data: the rows of the static tables and the server's messages.
/// The registry is filled while the library loads, and only read after that.
class UObject {
public:
    virtual ~UObject() = default;
    virtual const ClassInfo& GetClassInfo() const;

    /// If a name is registered twice, the first ClassInfo is kept.
    static bool Register(const ClassInfo* info);
    /// A new object of the named class, owned by the caller; null for an unknown name.
    static UObject* CreateObject(const std::string& name);
};

/// The name of T without its namespaces, as the registry knows it.
template <class T>
constexpr std::string_view bareClassName() {
    std::string_view name = __PRETTY_FUNCTION__;
    name.remove_prefix(name.find("T = ") + 4);
    name = name.substr(0, name.find_first_of(";]"));
    if (const auto colon = name.rfind("::"); colon != name.npos) name.remove_prefix(colon + 2);
    return name;
}

/// Base of a class that can be made by name: `class X : public Registered<X, Base>`. Including the
/// header of X in one source file is all that its registration takes.
template <class Self, class Base = UObject>
class Registered : public Base {
public:
    using Base::Base;
    const ClassInfo& GetClassInfo() const override { return ms_classinfo; }

private:
    static UObject* create() { return new Self; }
    inline static const ClassInfo ms_classinfo{std::string(bareClassName<Self>()), &Registered::create};
    // Without this, the compiler would leave out the record of a class that no code constructs directly.
    using KeepRecord = std::integral_constant<const ClassInfo*, &ms_classinfo>;
};
