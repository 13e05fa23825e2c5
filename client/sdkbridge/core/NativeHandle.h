#pragma once

#include <memory>
#include <mutex>
#include <string>

namespace Tallow {

// What all handle objects have in common. For any thread.
class NativeHandleBase {
  public:
    NativeHandleBase(const NativeHandleBase&) = delete;

    bool IsInvalid() const;  // it has no native object
    bool IsClosed() const;
    // Releases the native object, as the last owner of the handle does, once no call uses it any more.
    void Dispose();

  protected:
    NativeHandleBase() = default;
    ~NativeHandleBase() = default;

    void Own(std::shared_ptr<void> object);
    std::shared_ptr<void> Use() const;  // throws if it is closed

  private:
    mutable std::mutex _mutex;
    std::shared_ptr<void> _object;
    bool _isClosed = false;
};

// Stands for a native pointer in a call, and keeps the object until that has returned.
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
    // With the entry that releases it: NativeHandle(pointer, sdk.Error_Dispose).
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

// For an argument, which must not be null.
template <class Handle>
auto Hold(const std::shared_ptr<Handle>& handle, const char* parameterName) {
    if (!handle) ThrowNullHandle(parameterName);
    return Hold(*handle);
}

}  // namespace Tallow
