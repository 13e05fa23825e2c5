#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <string>
#include <typeindex>

#include "sdk/kestrel_api.h"

// What all services of the stand-in share.
namespace Kestrel {

// Declares all entries. One that a service defines is found by its name; the others answer NOT_IMPLEMENTED.
#define KESTREL_ENTRY(library, result, name, arguments) \
    extern "C" KESTREL_EXPORT result KestrelBridge_##name arguments;
#include "sdk/kestrel_api.h"
#undef KESTREL_ENTRY

// One lock for all of the stand-in; the worker holds it while it runs a task.
[[nodiscard]] std::unique_lock<std::recursive_mutex> Lock();

// What the last start was told. Before the first, all is empty and nothing is kept on the disk.
struct Settings {
    std::string folder, contentFolder;
    std::string bundleId, applicationName, applicationVersion;
    std::string contentServerUrl, deviceUserId;
    int64_t (*unixMicroseconds)() = [] { return int64_t{0}; };
    void (*endProcess)() = [] {};
    void (*replaceDeviceUserId)(const char* userId) = nullptr;
};
const Settings& Started();  // with the lock

// Holds the lock for as long as it exists.
template <class State>
struct Locked {
    std::unique_lock<std::recursive_mutex> lock;
    State& state;

    State* operator->() const { return &state; }
};

std::shared_ptr<void>& StateSlot(std::type_index type);

// A service's state. It is made when it is first used after each start, so its constructor reads its file:
//
//     Use<AgeState>()->birthdate
template <class State>
Locked<State> Use() {
    std::unique_lock lock = Lock();
    std::shared_ptr<void>& slot = StateSlot(typeid(State));
    if (!slot) slot = std::make_shared<State>();
    return {std::move(lock), *static_cast<State*>(slot.get())};
}

// On the worker, after all that was asked of it before.
void Later(std::function<void()> task);
// If the deed throws, what it has asked for Later never happens.
void DoOrForget(const std::function<void()>& deed);

// Callback data ends in one of two ways: behind its last reply, which is still to be delivered; or at once,
// for a listener that is removed.
void DisposeAfterLastReply(void* data);
void DisposeRemovedListener(void* data);

void Log(int32_t level, const char* title, const std::string& message);
inline constexpr int32_t kLogWarning = 400, kLogError = 500;

void PostNotice(std::string name, std::string userDataJson = "{}");

}  // namespace Kestrel
