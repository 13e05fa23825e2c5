#pragma once

#include <functional>
#include <memory>

// Runs the SDK's callbacks on the main thread, at the beginning of the next frame and in their order. The
// callback data that the SDK gets is a number, which stands for an object of the bridge. The SDK passes the
// number to each callback, and tells the bridge when the number is no longer needed.
namespace Tallow::KestrelBridge_CallbackHelper {

enum class Lifetime {
    Generation,  // ends at the next soft reboot at the latest, because some listeners are never removed
    Process,
};

void* MakeCallbackData(std::shared_ptr<void> object,
                       Lifetime lifetime = Lifetime::Generation);  // call it on the main thread

// ---- For any thread

std::shared_ptr<void> GetData(void* data);  // returns null if the data is no longer valid
// Calls the action with the object, unless the data has become invalid by then.
void RunOnMainThread(void* data, std::function<void(void* object)> action);
void InvalidateCallback(void* data);
void DisposeCallbackOnMainThread(void* data);  // disposes of the data after the waiting actions have run

}  // namespace Tallow::KestrelBridge_CallbackHelper
