#pragma once

#include <functional>
#include <memory>

// Brings the SDK's callbacks from its threads to the beginning of the next frame, in their order. Callback
// data is a number for an object of ours, which the SDK hands back; the SDK also says when it is done with
// it.
namespace Tallow::KestrelBridge_CallbackHelper {

enum class Lifetime {
    Generation,  // a soft reboot ends it as well: not all listeners are ever removed
    Process,
};

void* MakeCallbackData(std::shared_ptr<void> object,
                       Lifetime lifetime = Lifetime::Generation);  // main thread

// ---- For any thread

std::shared_ptr<void> GetData(void* data);  // null unless it is valid
// The action gets the object, if the data is still valid by then.
void RunOnMainThread(void* data, std::function<void(void* object)> action);
void InvalidateCallback(void* data);
void DisposeCallbackOnMainThread(void* data);  // after the actions that wait

}  // namespace Tallow::KestrelBridge_CallbackHelper
