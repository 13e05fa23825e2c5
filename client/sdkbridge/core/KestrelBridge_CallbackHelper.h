#pragma once

#include <functional>
#include <memory>

// Runs the SDK's callbacks on the main thread, at the beginning of the next frame and in their order. The
// callback data that the SDK gets is a number, which stands for an object of the bridge. The SDK passes the
// number to each callback, and tells the bridge when it no longer needs it.
namespace Tallow::KestrelBridge_CallbackHelper {

enum class Lifetime {
    Generation,  // ends at a soft reboot at the latest, because not all listeners are ever removed
    Process,
};

void* MakeCallbackData(std::shared_ptr<void> object,
                       Lifetime lifetime = Lifetime::Generation);  // call it on the main thread

// ---- For any thread

std::shared_ptr<void> GetData(void* data);  // null unless it is valid
// Calls the action with the object, unless the data has become invalid by then.
void RunOnMainThread(void* data, std::function<void(void* object)> action);
void InvalidateCallback(void* data);
void DisposeCallbackOnMainThread(void* data);  // once the waiting actions have run

}  // namespace Tallow::KestrelBridge_CallbackHelper
