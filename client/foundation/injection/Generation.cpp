#include "client/foundation/injection/Generation.h"

#include <algorithm>
#include <atomic>
#include <ranges>

#include "client/foundation/log/TallowLog.h"
#include "engine/core/Component.h"

namespace Larkhill {

using Tallow::LogCategory;
namespace TallowLog = Tallow::TallowLog;

namespace {

std::unique_ptr<Generation> current, previous;
std::atomic<uint32_t> number = 1;

}  // namespace

Generation::Generation() : _injector(*this, _binder) { Register(_injector); }

Generation::~Generation() {
    while (!_objects.empty())
        _objects.pop_back();
}

Generation* Generation::Current() { return current.get(); }

uint32_t Generation::Number() { return number; }

Injector& Generation::Begin(const std::vector<Module*>& modules) {
    if (current) {
        if (!current->_isResetting) current->Reset();
        Engine::Lifecycle::RunDestroys();  // so that nothing new is put on an object that is about to go
        current->_memory.reset();
    }
    previous = std::move(current);
    current.reset(new Generation);
    current->_binder.Configure(modules);
    current->MakeEagerSingletons();
    return current->_injector;
}

void Generation::MakeEagerSingletons() {
    for (Binding* binding : _binder.EagerSingletons()) {
        try {
            _injector.Get(*binding);
        } catch (...) {
            TallowLog::Error(LogCategory::System, "Exception constructing eager singleton '" +
                                                      NameOf(binding->implementation) +
                                                      "': " + TallowLog::CurrentException());
        }
    }
}

bool Generation::AskForReset() { return !std::atomic_ref(_isAskedForReset).exchange(true); }

void Generation::Reset() {
    _memory = std::make_unique<Engine::Lifecycle::Scope>();
    _isAskedForReset = _isResetting = true;
    for (const ResetEntry& entry : std::views::reverse(_ordered))
        Reset(entry);
    for (const ResetEntry& entry : _unordered)
        Reset(entry);
    _ordered.clear();
    _unordered.clear();
    ++number;
}

void Generation::Reset(const ResetEntry& entry) {
    Object* object = entry.object.Get();
    if (!object) return;
    try {
        entry.service->OnAppReset();
    } catch (...) {
        TallowLog::Error(LogCategory::Assets, "Exception in Reset() on '" + object->TypeName() +
                                                  "': " + TallowLog::CurrentException());
    }
}

void Generation::Adopt(Object& object) {
    if (!dynamic_cast<Engine::Component*>(&object))
        _objects.emplace_back(&object);  // those belong to the scene
    Register(object);
}

void Generation::Register(Object& object) {
    auto* service = dynamic_cast<ILifecycleAware*>(&object);
    if (service && !_isResetting) _unordered.push_back({object.Handle(), service});
}

void Generation::Unregister(Object& object) {
    std::erase_if(_unordered, [&](const ResetEntry& entry) { return entry.object == object.Handle(); });
}

void Generation::RegisterForOrderedReset(Object& object) {
    auto* service = dynamic_cast<ILifecycleAware*>(&object);
    if (!service || _isResetting) return;
    auto isSame = [&](const ResetEntry& entry) { return entry.service == service; };
    std::erase_if(_unordered, isSame);
    if (std::ranges::none_of(_ordered, isSame)) _ordered.push_back({object.Handle(), service});
}

}  // namespace Larkhill
