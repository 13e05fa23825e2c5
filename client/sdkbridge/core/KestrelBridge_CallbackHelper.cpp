#include "client/sdkbridge/core/KestrelBridge_CallbackHelper.h"

#include <fmt/core.h>

#include <mutex>
#include <unordered_map>
#include <utility>
#include <vector>

#include "client/foundation/injection/Generation.h"
#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/log/KestrelBridge_Log.h"
#include "engine/core/Frame.h"
#include "engine/core/Log.h"

namespace Tallow::KestrelBridge_CallbackHelper {

namespace {

// Never holds _mutex while it runs an action, or destroys an object or an action: that code may call the SDK,
// which may call back into this queue.
class CallbackQueue {
  public:
    static CallbackQueue& Get() {
        // Never destroyed, because the SDK may call it until the very end.
        static CallbackQueue& queue = *new CallbackQueue;
        return queue;
    }

    void* Add(std::shared_ptr<void> object, Lifetime lifetime) {
        FreeEarlierGenerations();
        const std::lock_guard lock(_mutex);
        void* data = reinterpret_cast<void*>(++_lastNumber);
        _table[data] = {std::move(object), lifetime, _generation};
        return data;
    }

    std::shared_ptr<void> Find(void* data) {
        const std::lock_guard lock(_mutex);
        const auto found = _table.find(data);
        return found != _table.end() && found->second.isValid && !found->second.IsOutlived()
                   ? found->second.object
                   : nullptr;
    }

    void Invalidate(void* data) {
        const std::lock_guard lock(_mutex);
        if (const auto found = _table.find(data); found != _table.end()) found->second.isValid = false;
    }

    void Enqueue(void* data, std::function<void(void*)> action) {
        const std::lock_guard lock(_mutex);
        PostDrainIfFirst();
        _pending.emplace_back(data, std::move(action));
    }

    void EnqueueDisposal(void* data) {
        const std::lock_guard lock(_mutex);
        PostDrainIfFirst();
        _disposed.push_back(data);
    }

  private:
    struct Slot {
        std::shared_ptr<void> object;
        Lifetime lifetime;
        uint32_t generation;
        bool isValid = true;

        bool IsOutlived() const {
            return lifetime == Lifetime::Generation && generation != Larkhill::Generation::Number();
        }
    };

    void PostDrainIfFirst() {
        if (_pending.empty() && _disposed.empty()) Engine::Post([this] { Drain(); });
    }

    void Drain() {
        std::unique_lock lock(_mutex);
        const auto pending = std::exchange(_pending, {});
        const std::vector<void*> disposed = std::exchange(_disposed, {});
        lock.unlock();

        for (const auto& [data, action] : pending) {
            try {
                if (const std::shared_ptr<void> object = Find(data)) action(object.get());
            } catch (...) {
                Engine::Log::CurrentException("Callback of the SDK");
            }
        }
        for (void* data : disposed)
            if (!Free(data))
                KestrelBridge_Log::LOGWS("KestrelBridge_CallbackHelper",
                                         fmt::format("Update > {} is no callback data", data));
    }

    bool Free(void* data) {
        std::unique_lock lock(_mutex);
        const auto slot = _table.extract(data);
        lock.unlock();
        return !slot.empty();
    }

    // Frees the objects of earlier boots, except for those with Lifetime::Process. The slots of the freed
    // objects stay in the table until the SDK disposes of the callback data.
    void FreeEarlierGenerations() {
        std::vector<std::shared_ptr<void>> outlived;
        const std::lock_guard lock(_mutex);
        if (std::exchange(_generation, Larkhill::Generation::Number()) == Larkhill::Generation::Number())
            return;
        for (auto& [data, slot] : _table)
            if (slot.IsOutlived()) outlived.push_back(std::move(slot.object));
    }

    std::mutex _mutex;
    std::unordered_map<void*, Slot> _table;
    uintptr_t _lastNumber = 0;
    uint32_t _generation = 0;
    std::vector<std::pair<void*, std::function<void(void*)>>> _pending;
    std::vector<void*> _disposed;
};

}  // namespace

void* MakeCallbackData(std::shared_ptr<void> object, Lifetime lifetime) {
    static std::once_flag introduced;
    std::call_once(introduced, [] {
        sdk.setInvalidateCallback(InvalidateCallback);
        sdk.setDisposeCallbackOnMainThread(DisposeCallbackOnMainThread);
    });
    return CallbackQueue::Get().Add(std::move(object), lifetime);
}

std::shared_ptr<void> GetData(void* data) { return CallbackQueue::Get().Find(data); }

void RunOnMainThread(void* data, std::function<void(void*)> action) {
    CallbackQueue::Get().Enqueue(data, std::move(action));
}

void InvalidateCallback(void* data) { CallbackQueue::Get().Invalidate(data); }

void DisposeCallbackOnMainThread(void* data) { CallbackQueue::Get().EnqueueDisposal(data); }

}  // namespace Tallow::KestrelBridge_CallbackHelper
