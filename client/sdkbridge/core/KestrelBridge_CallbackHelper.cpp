#include "client/sdkbridge/core/KestrelBridge_CallbackHelper.h"

#include <fmt/core.h>

#include <limits>
#include <mutex>
#include <unordered_map>
#include <utility>
#include <vector>

#include "client/foundation/injection/Generation.h"
#include "client/sdkbridge/core/Entries.h"
#include "client/sdkbridge/log/KestrelBridge_Log.h"
#include "engine/core/Frame.h"

namespace Tallow::KestrelBridge_CallbackHelper {

namespace {

// Stores the objects that callback data stands for. Never holds _mutex while it destroys an object, because that
// code may call the SDK, which may call back into this table.
class CallbackTable {
  public:
    static CallbackTable& Get() {
        // Never destroyed, because the SDK may call it until the very end.
        static CallbackTable& table = *new CallbackTable;
        return table;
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

    void Free(void* data) {
        std::unique_lock lock(_mutex);
        const auto slot = _table.extract(data);
        lock.unlock();
        if (slot.empty())
            KestrelBridge_Log::LOGWS("KestrelBridge_CallbackHelper",
                                     fmt::format("Update > {} is no callback data", data));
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
};

}  // namespace

void* MakeCallbackData(std::shared_ptr<void> object, Lifetime lifetime) {
    static std::once_flag introduced;
    std::call_once(introduced, [] {
        sdk.setInvalidateCallback(InvalidateCallback);
        sdk.setDisposeCallbackOnMainThread(DisposeCallbackOnMainThread);
    });
    return CallbackTable::Get().Add(std::move(object), lifetime);
}

std::shared_ptr<void> GetData(void* data) { return CallbackTable::Get().Find(data); }

void RunOnMainThread(void* data, std::function<void(void*)> action) {
    Engine::Post([data, action = std::move(action)] {
        if (const std::shared_ptr<void> object = GetData(data)) action(object.get());
    });
}

void InvalidateCallback(void* data) { CallbackTable::Get().Invalidate(data); }

void DisposeCallbackOnMainThread(void* data) {
    // Runs after the actions of the same frame, because they may still need the data.
    Engine::Post([data] { CallbackTable::Get().Free(data); }, std::numeric_limits<uint64_t>::max());
}

}  // namespace Tallow::KestrelBridge_CallbackHelper
