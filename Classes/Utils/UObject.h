#pragma once

#include <string>
#include <string_view>
#include <type_traits>

class UObject;

/// An entry of the class registry: the name of a class, and the function that creates its objects. The constructor
/// registers the class. Each entry is a static member of its class, so it is never destroyed during the game.
class ClassInfo {
public:
    using Factory = UObject* (*)();

    ClassInfo(std::string name, Factory factory);

    const std::string& name() const { return name_; }
    /// A new object, owned by the caller; null if the entry was made without a `factory`.
    UObject* CreateObject() const { return factory_ ? factory_() : nullptr; }

private:
    std::string name_;
    Factory factory_;
};

/// Base of the classes whose objects are created by the class's name: the rows of the static tables and the server's
/// messages. The registry is filled while the library loads, and doesn't change after that.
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

/// Base of a class whose objects can be created by its name: `class X : public Registered<X, Base>`. X is registered if
/// at least one source file includes its header.
template <class Self, class Base = UObject>
class Registered : public Base {
public:
    using Base::Base;
    const ClassInfo& GetClassInfo() const override { return ms_classinfo; }

private:
    static UObject* create() { return new Self; }
    inline static const ClassInfo ms_classinfo{std::string(bareClassName<Self>()), &Registered::create};
    // Without this line, the compiler would leave out `ms_classinfo` for a class whose objects are only created by
    // name.
    using KeepRecord = std::integral_constant<const ClassInfo*, &ms_classinfo>;
};
