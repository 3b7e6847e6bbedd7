#include "engine/base/Object.h"

#include <vector>

namespace engine {

namespace {
// Never destroyed: objects may still be autoreleased while the process destroys its static objects.
std::vector<const Object*>& pending() {
    static auto* objects = new std::vector<const Object*>;
    return *objects;
}
}  // namespace

void Object::release() const {
    if (--references_ != 0) return;
    // Weak references become null first. Otherwise the destructors could reach a half-destroyed object by them.
    if (watch_) *watch_ = nullptr;
    // A destructor may still retain and release the object. With this count, that doesn't delete it again.
    references_ = 1u << 30;
    delete this;
}

Object* Object::autorelease() {
    AutoreleasePool::add(this);
    return this;
}

void AutoreleasePool::add(Object* object) {
    pending().push_back(object);
}

void AutoreleasePool::drain() {
    while (!pending().empty()) {
        std::vector<const Object*> batch;
        batch.swap(pending());
        for (const Object* object : batch) object->release();
    }
}

}  // namespace engine
