#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <typeindex>

#include "sdk/kestrel_api.h"

// What all services of the SDK's stand-in share.
namespace Kestrel {

// Declares all entries, which are the functions of the SDK's C interface. Entries that no service
// defines answer with kNotImplemented.
#define KESTREL_ENTRY(library, result, name, arguments) \
    extern "C" KESTREL_EXPORT result KestrelBridge_##name arguments;
#include "sdk/kestrel_api.h"
#undef KESTREL_ENTRY

// One lock for all of the stand-in; the worker holds it while it runs a task.
[[nodiscard]] std::unique_lock<std::recursive_mutex> Lock();

// The values of the last Kestrel_Start. Before the first start, all are empty, and nothing is saved to the
// disk.
struct Settings {
    std::string folder, contentFolder;
    std::string bundleId, applicationName, applicationVersion;
    std::string contentServerUrl, deviceUserId;
    int64_t (*unixMicroseconds)() = [] { return int64_t{0}; };
    void (*endProcess)() = [] {};
    void (*replaceDeviceUserId)(const char* userId) = nullptr;
};
const Settings& Started();  // call it only while you hold Lock()

// Holds the lock for as long as it exists.
template <class State>
struct Locked {
    std::unique_lock<std::recursive_mutex> lock;
    State& state;

    State* operator->() const { return &state; }
};

std::shared_ptr<void>& StateSlot(std::type_index type);

// Locks the stand-in and returns a service's state. The state is created at its first use after each start,
// so its constructor has to load its file:
//
//     Use<AgeState>()->birthdate
template <class State>
Locked<State> Use() {
    std::unique_lock lock = Lock();
    std::shared_ptr<void>& slot = StateSlot(typeid(State));
    if (!slot) slot = std::make_shared<State>();
    return {std::move(lock), *static_cast<State*>(slot.get())};
}

// Runs the task on the worker thread, after all earlier tasks.
void Later(std::function<void()> task);
// Calls `deed`. If that throws, the tasks that it has added with Later are dropped.
void DoOrForget(const std::function<void()>& deed);

// Every callback's data must be passed to one of these two functions. After DisposeAfterLastReply, the bridge
// still delivers the replies that have been sent. After DisposeRemovedListener, it drops them.
void DisposeAfterLastReply(void* data);
void DisposeRemovedListener(void* data);

void Log(int32_t level, const char* title, const std::string& message);
inline constexpr int32_t kLogWarning = 400, kLogError = 500;

void PostNotice(std::string name, std::string userDataJson = "{}");

}  // namespace Kestrel
