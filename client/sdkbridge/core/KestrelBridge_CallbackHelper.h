#pragma once

#include <functional>
#include <memory>

// Runs the SDK's callbacks on the main thread, at the beginning of the next frame and in their order. The
// callback data that the SDK gets is a number, which stands for an object of the bridge. The SDK passes the
// number to each callback, and tells the bridge when the number is no longer needed.
namespace Tallow::KestrelBridge_CallbackHelper {

// How long callback data stays valid if the SDK does not dispose of it earlier.
enum class Lifetime {
    Generation,  // until the next soft reboot, even if a listener was never removed
    Process,
};

// Stores the object, and returns the callback data that stands for it. Call this on the main thread.
void* MakeCallbackData(std::shared_ptr<void> object, Lifetime lifetime = Lifetime::Generation);

// ---- For any thread

// Returns the object that the callback data stands for, or null if the data is no longer valid.
std::shared_ptr<void> GetData(void* data);
// On the main thread, calls `action` with the object that the callback data stands for. Does nothing if the
// data has become invalid by then.
void RunOnMainThread(void* data, std::function<void(void* object)> action);
void InvalidateCallback(void* data);
// Frees the callback data on the main thread, after all actions that already wait on that thread.
void DisposeCallbackOnMainThread(void* data);

}  // namespace Tallow::KestrelBridge_CallbackHelper
