#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <typeindex>

#include "sdk/kestrel/Control.h"
#include "sdk/kestrel_api.h"

// What all services of the SDK's stand-in share: its lock, its worker thread and its settings. The stand-in
// takes the place of the mobile SDK, and answers the client's calls on this device.
namespace Kestrel {

// Declares all entries, which are the functions of the SDK's C interface. Entries that no service defines
// answer with kNotImplemented, or with an empty value if they cannot pass an error.
#define KESTREL_ENTRY(library, result, name, arguments) \
    extern "C" KESTREL_EXPORT result KestrelBridge_##name arguments;
#include "sdk/kestrel_api.h"
#undef KESTREL_ENTRY

// Locks the whole stand-in. The worker thread also holds this lock while it runs a task.
[[nodiscard]] std::unique_lock<std::recursive_mutex> Lock();

// What the client passed to the last Kestrel_Start. Before the first start, all values are empty, and nothing
// is saved to the disk.
struct Settings {
    std::string folder, contentFolder;
    std::string bundleId, applicationName, applicationVersion;
    std::string contentServerUrl, deviceUserId;
    int64_t (*unixMicroseconds)() = [] { return int64_t{0}; };
    void (*endProcess)() = [] {};
    void (*replaceDeviceUserId)(const char* userId) = nullptr;
};
const Settings& Started();  // call it only while you hold Lock()

// The state of a service. While this object exists, it holds the stand-in's lock.
template <class State>
struct Locked {
    std::unique_lock<std::recursive_mutex> lock;
    State& state;

    State* operator->() const { return &state; }
};

std::shared_ptr<void>& StateSlot(std::type_index type);

// Locks the stand-in and returns a service's state, as in Use<AgeState>()->birthdate. The first call after
// each start creates the state, so the constructor of State has to load what was saved.
template <class State>
Locked<State> Use() {
    std::unique_lock lock = Lock();
    std::shared_ptr<void>& slot = StateSlot(typeid(State));
    if (!slot) slot = std::make_shared<State>();
    return {std::move(lock), *static_cast<State*>(slot.get())};
}

// Runs the task on the worker thread when its delay has passed and all earlier tasks have run. A delay is
// measured in steps of Control::PassTime.
void Later(std::function<void()> task, int delay = 0);
// Runs the task on the worker thread when its delay has passed, even if earlier tasks still wait.
void LaterInAnyOrder(std::function<void()> task, int delay);
Control::Journey BeginJourney(const char* entry);  // returns what the network does to this call
// Calls `deed`. If `deed` throws, the tasks that it has added with Later are dropped.
void DoOrForget(const std::function<void()>& deed);

// Call one of these functions, with the callback's data, when a callback is no longer needed. Call
// DisposeAfterLastReply after the last reply of an operation: the client's bridge still delivers the replies
// that have been sent. Call DisposeRemovedListener when a listener is removed: the bridge drops such
// replies.
void DisposeAfterLastReply(void* data);
void DisposeRemovedListener(void* data);

void Log(int32_t level, const char* title, const std::string& message);
inline constexpr int32_t kLogWarning = 400, kLogError = 500;

void PostNotice(std::string name, std::string userDataJson = "{}");

}  // namespace Kestrel
