#pragma once

#include <memory>
#include <mutex>
#include <string>

namespace Tallow {

// The base of all objects that own an object of the SDK. Can be used on any thread.
class NativeHandleBase {
  public:
    NativeHandleBase(const NativeHandleBase&) = delete;

    bool IsInvalid() const;  // true if the handle has no native object
    bool IsClosed() const;
    // Releases the native object as soon as no call uses it any more. The handle's destruction does the same.
    void Dispose();

  protected:
    NativeHandleBase() = default;
    ~NativeHandleBase() = default;

    void Own(std::shared_ptr<void> object);
    std::shared_ptr<void> Use() const;  // throws if the handle is closed

  private:
    mutable std::mutex _mutex;
    std::shared_ptr<void> _object;
    bool _isClosed = false;
};

// Passes a native pointer to a call, and keeps the object alive until the call has returned.
template <class Native>
struct HeldPointer {
    operator Native*() const { return static_cast<Native*>(object.get()); }

    std::shared_ptr<void> object;
};

// Owns one reference to a native object, or a null pointer. Handle objects live in a shared_ptr.
template <class Native>
class NativeHandle : public NativeHandleBase {
  public:
    friend HeldPointer<Native> Hold(const NativeHandle& handle) { return {handle.Use()}; }

  protected:
    NativeHandle() = default;
    // `release` is the SDK's function that frees the pointer, for example sdk.Error_Dispose.
    template <class Entry>
    NativeHandle(Native* pointer, const Entry& release) {
        SetHandle(pointer, release);
    }

    template <class Entry>
    void SetHandle(Native* pointer, const Entry& release) {
        if (pointer) Own(std::shared_ptr<Native>(pointer, [&release](Native* object) { release(object); }));
    }
};

[[noreturn]] void ThrowNullHandle(const char* parameterName);

// Calls Hold for the object behind a handle. If the handle is null, throws an error that names the parameter.
template <class Handle>
auto Hold(const std::shared_ptr<Handle>& handle, const char* parameterName) {
    if (!handle) ThrowNullHandle(parameterName);
    return Hold(*handle);
}

}  // namespace Tallow
