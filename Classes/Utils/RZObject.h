#pragma once

#include "engine/base/Object.h"

#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

/// An object whose members can be read and set by their names: the server sends changes of a record as names and
/// values. Numbers, flags and enumerations are converted into each other; a text member accepts only texts, and a
/// member for an engine object only objects. Setting an unknown name does nothing, and reading it gives 0, an empty
/// text or null.
class RZObject {
public:
    using EngineObject = engine::Ref<engine::Object>;

    RZObject() = default;
    RZObject(const RZObject&) = delete;  // `members_` holds addresses within the object
    RZObject& operator=(const RZObject&) = delete;
    virtual ~RZObject() = default;

    virtual bool IsKindOf(const class RZTypeInfo&) const { return false; }

    template <class T>
    requires std::is_arithmetic_v<T>
    void setValue(T value, std::string_view name) {
        if constexpr (std::is_floating_point_v<T>) {
            assign(name, double{value});
        } else {
            assign(name, static_cast<long long>(value));
        }
    }
    void setValue(std::string value, std::string_view name) { assign(name, std::move(value)); }
    /// No record has a member for an engine object yet.
    void setValue(EngineObject value, std::string_view name) { assign(name, std::move(value)); }

    int getIntValue(std::string_view name) const { return convert<int>(read(name)); }
    unsigned getUintValue(std::string_view name) const { return convert<unsigned>(read(name)); }
    long getLongValue(std::string_view name) const { return convert<long>(read(name)); }
    long long getLLongValue(std::string_view name) const { return convert<long long>(read(name)); }
    float getFloatValue(std::string_view name) const { return convert<float>(read(name)); }
    double getDoubleValue(std::string_view name) const { return convert<double>(read(name)); }
    bool getBoolValue(std::string_view name) const { return convert<bool>(read(name)); }
    std::string getStringValue(std::string_view name) const { return convert<std::string>(read(name)); }
    EngineObject getEngineObjectValue(std::string_view name) const { return convert<EngineObject>(read(name)); }

    /// A new object of a class in the type registry, owned by the caller; null for an unknown name.
    static RZObject* CreateObject(const std::string& className);

protected:
    /// Registers `member` under `name`, and sets it to its start value. `name` must be a string literal, since it isn't
    /// copied.
    template <class T>
    void bind(std::string_view name, T& member, std::type_identity_t<T> start = {}) {
        member = std::move(start);
        members_.push_back({name, &member, &readMember<T>, &writeMember<T>});
    }
    void unbindAll() { members_.clear(); }
    bool isBound(std::string_view name) const { return find(name) != nullptr; }

private:
    using Scalar = std::variant<long long, double, std::string, EngineObject>;

    struct Member {
        std::string_view name;
        void* address;
        Scalar (*read)(const void* address);
        bool (*write)(void* address, Scalar&& value);
    };

    /// Whether values of this type are only copied. All other types are converted from and to numbers.
    template <class T>
    static constexpr bool kIsCopied = std::is_same_v<T, std::string> || std::is_same_v<T, EngineObject>;

    template <class T>
    static T convert(const Scalar& value) {
        if constexpr (kIsCopied<T>) {
            if (const T* same = std::get_if<T>(&value)) return *same;
        } else {
            if (const auto* whole = std::get_if<long long>(&value)) return static_cast<T>(*whole);
            if (const auto* real = std::get_if<double>(&value)) return static_cast<T>(*real);
        }
        return T{};
    }

    template <class T>
    static Scalar readMember(const void* address) {
        const T& member = *static_cast<const T*>(address);
        if constexpr (kIsCopied<T>) {
            return member;
        } else if constexpr (std::is_floating_point_v<T>) {
            return double{member};
        } else {
            return static_cast<long long>(member);
        }
    }

    template <class T>
    static bool writeMember(void* address, Scalar&& value) {
        if (std::holds_alternative<std::string>(value) != std::is_same_v<T, std::string>) return false;
        if (std::holds_alternative<EngineObject>(value) != std::is_same_v<T, EngineObject>) return false;
        *static_cast<T*>(address) = convert<T>(value);
        return true;
    }

    const Member* find(std::string_view name) const;
    Scalar read(std::string_view name) const;
    void assign(std::string_view name, Scalar value);

    std::vector<Member> members_;
};

/// An entry of the type registry. Its constructor registers the class and gives it a type id. Nothing asks the registry
/// yet: `dynamic_cast` tells the records apart, and `create` makes them.
class RZTypeInfo {
public:
    using Factory = RZObject* (*)();

    RZTypeInfo(const char* className, const char* baseClassName, Factory factory);

    const std::string& className() const { return className_; }
    int typeId() const { return typeId_; }
    /// Null when the base class isn't registered.
    const RZTypeInfo* GetBaseClass() const;
    /// A new object, owned by the caller; null without a factory.
    RZObject* CreateObject() const { return factory_ ? factory_() : nullptr; }

private:
    std::string className_;
    std::string baseClassName_;
    Factory factory_;
    int typeId_;
};

/// Null for an unknown name.
const RZTypeInfo* RZTypeInfoByName(const std::string& className);
