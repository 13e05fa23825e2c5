/*
 * Guards a handle's native object and its closed flag with one mutex. Use gives a call its own
 * shared reference, so Dispose can close the handle from another thread at once while the object
 * lives on until the last such reference is gone.
 */
#include "client/sdkbridge/core/NativeHandle.h"

#include <stdexcept>

namespace Tallow {

bool NativeHandleBase::IsInvalid() const {
    const std::lock_guard lock(_mutex);
    return !_object;
}

bool NativeHandleBase::IsClosed() const {
    const std::lock_guard lock(_mutex);
    return _isClosed;
}

void NativeHandleBase::Dispose() {
    std::shared_ptr<void> released;  // destroyed after the lock is released
    const std::lock_guard lock(_mutex);
    released.swap(_object);
    _isClosed = true;
}

void NativeHandleBase::Own(std::shared_ptr<void> object) {
    const std::lock_guard lock(_mutex);
    // The parameter now holds the previous object, which is released after the lock.
    _object.swap(object);
}

std::shared_ptr<void> NativeHandleBase::Use() const {
    const std::lock_guard lock(_mutex);
    if (_isClosed) throw std::logic_error("The handle of the SDK's object has been closed");
    // This is null, without an exception, if the handle never got an object.
    return _object;
}

void ThrowNullHandle(const char* parameterName) {
    throw std::invalid_argument(std::string("The handle '") + parameterName + "' is null");
}

}  // namespace Tallow
