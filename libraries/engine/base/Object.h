#pragma once

#include <memory>
#include <utility>

namespace engine {

/// Base class of objects that can have several owners. It counts their references: a new object has one, each owner
/// retains it, and the last release deletes it. Main thread only.
class Object {
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object() = default;

    void retain() const { ++references_; }
    void release() const;

    /// Hands one reference over to the AutoreleasePool, which releases it at the end of the frame, or earlier if the
    /// scene changes.
    Object* autorelease();

    unsigned referenceCount() const { return references_; }

private:
    template <class T>
    friend class WeakRef;

    mutable unsigned references_ = 1;
    std::shared_ptr<Object*> watch_;  ///< made for the first WeakRef; holds null once the object is destroyed
};

/// Releases the autoreleased objects at the end of each frame, and after each change of the scene.
class AutoreleasePool {
public:
    static void add(Object* object);
    /// Also releases objects that are autoreleased during the call.
    static void drain();
};

/// Keeps an engine object alive for as long as the handle holds it. Use it for members that own an object.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) { retain(); }
    Ref(const Ref& other) : object_(other.object_) { retain(); }
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template <class U>
    Ref(const Ref<U>& other) : object_(other.get()) {
        retain();
    }
    ~Ref() { reset(); }

    Ref& operator=(Ref other) noexcept {
        std::swap(object_, other.object_);
        return *this;
    }

    /// Takes over one of the caller's references, without retaining the object again. Used for new objects, which start
    /// with one reference.
    static Ref adopt(T* object) {
        Ref result;
        result.object_ = object;
        return result;
    }

    void reset() {
        // Sets the handle to null first, because the object's destructor may use this handle.
        if (T* object = std::exchange(object_, nullptr)) object->release();
    }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    explicit operator bool() const { return object_ != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.object_ == b.object_; }
    friend bool operator==(const Ref& a, const T* b) { return a.object_ == b; }

private:
    void retain() const {
        if (object_) object_->retain();
    }

    T* object_ = nullptr;
};

/// Refers to an engine object without keeping it alive, and is null once the object is destroyed.
template <class T>
class WeakRef {
public:
    WeakRef() = default;
    WeakRef(T* object) {
        if (!object) return;
        auto& watch = static_cast<Object*>(object)->watch_;
        if (!watch) watch = std::make_shared<Object*>(object);
        watch_ = watch;
    }

    T* get() const { return watch_ ? static_cast<T*>(*watch_) : nullptr; }

private:
    std::shared_ptr<Object*> watch_;
};

/// A callback that does nothing once its owner is gone, and keeps the owner alive while it runs:
///
///     opener->closeFunc = whileAlive(this, [this](int result) { ... });
template <class Owner, class Function>
auto whileAlive(Owner* owner, Function function) {
    return [watch = WeakRef<Owner>(owner), function = std::move(function)](auto&&... arguments) mutable {
        if (const Ref<Owner> keeper = watch.get()) function(std::forward<decltype(arguments)>(arguments)...);
    };
}

/// Hands a new object to the release pool. For classes without an `init`.
template <class T>
T* autoreleased(T* object) {
    object->autorelease();
    return object;
}

/// The body of `create()` for classes with an `init`: makes a T, calls its `init(arguments...)` and autoreleases it.
/// Returns null if `init` returns false.
template <class T, class... Arguments>
T* createObject(Arguments&&... arguments) {
    auto object = Ref<T>::adopt(new T);
    if (!object->init(std::forward<Arguments>(arguments)...)) return nullptr;
    object->retain();
    object->autorelease();
    return object.get();
}

}  // namespace engine
