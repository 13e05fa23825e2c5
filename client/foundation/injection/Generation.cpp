#include "client/foundation/injection/Generation.h"

#include <algorithm>
#include <atomic>
#include <ranges>

#include "client/foundation/log/TallowLog.h"
#include "engine/core/Component.h"
#include "engine/core/Log.h"

namespace Larkhill {

using Tallow::LogCategory;
namespace TallowLog = Tallow::TallowLog;

namespace {

// Never freed: the services need not be destroyed when the process ends, and their destructors could use
// statics that are already gone.
std::unique_ptr<Generation>&current = *new std::unique_ptr<Generation>,
    &previous = *new std::unique_ptr<Generation>;

std::atomic<uint32_t> number = 1;
std::atomic<bool> isAskedForReset = false;

}  // namespace

Generation::Generation() : _injector(*this, _binder) { Register(_injector); }

Generation::~Generation() {
    while (!_objects.empty())
        _objects.pop_back();
}

Generation* Generation::Current() { return current.get(); }

uint32_t Generation::Number() { return number; }

Injector& Generation::Begin(const std::vector<Module*>& modules, const std::vector<Module*>& lastModules) {
    if (current) {
        if (!current->_isResetting) current->Reset();
        // Finishes the destruction of the old scene objects. Otherwise, the new boot could add components to
        // them.
        Engine::Lifecycle::RunDestroys();
        current->_memory.reset();
    }
    isAskedForReset = false;
    previous = std::move(current);
    current.reset(new Generation);
    current->_binder.Configure(modules);
    current->_binder.Configure(lastModules);
    current->MakeEagerSingletons();
    return current->_injector;
}

void Generation::MakeEagerSingletons() {
    for (Binding* binding : _binder.EagerSingletons()) {
        try {
            _injector.Get(*binding);
        } catch (...) {
            TallowLog::Error(LogCategory::System, "Exception constructing eager singleton '" +
                                                      NameOf(binding->implementation.type) +
                                                      "': " + Engine::Log::DescribeException());
        }
    }
}

bool Generation::AskForReset() { return !isAskedForReset.exchange(true); }

void Generation::Reset() {
    _memory = std::make_unique<Engine::Lifecycle::Scope>();
    isAskedForReset = _isResetting = true;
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
                                                  "': " + Engine::Log::DescribeException());
    }
}

void Generation::Adopt(Object& object) {
    // Does not own components, because their scene objects own them.
    if (!dynamic_cast<Engine::Component*>(&object)) _objects.emplace_back(&object);
    Register(object);
}

void Generation::Register(Object& object) {
    auto* service = dynamic_cast<ILifecycleAware*>(&object);
    if (!service || _isResetting || IsIn(_ordered, object) || IsIn(_unordered, object)) return;
    std::erase_if(_unordered, [](const ResetEntry& entry) { return !entry.object.Get(); });
    _unordered.push_back({object.Handle(), service});
}

void Generation::RegisterForOrderedReset(Object& object) {
    auto* service = dynamic_cast<ILifecycleAware*>(&object);
    if (!service || _isResetting || IsIn(_ordered, object)) return;
    Unregister(object);
    _ordered.push_back({object.Handle(), service});
}

void Generation::Unregister(const Object& object) {
    std::erase_if(_unordered, [&](const ResetEntry& entry) { return entry.object == object.Handle(); });
}

bool Generation::IsIn(const std::vector<ResetEntry>& entries, const Object& object) {
    return std::ranges::count(entries, object.Handle(), &ResetEntry::object) > 0;
}

}  // namespace Larkhill
