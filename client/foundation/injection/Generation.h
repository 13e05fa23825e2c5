#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/foundation/injection/Binder.h"
#include "client/foundation/injection/Injector.h"
#include "engine/core/Lifecycle.h"

namespace Larkhill {

// Everything that one boot creates: the injector, and the services in the order of their creation. A soft
// reboot resets them, and begins a new generation in the same process.
//
// Calls to the old services may still be under way after a reboot, so the old objects stay in memory until
// the next reboot. Some things live as long as the process, such as the engine with its posted actions, the
// log, interned strings, and objects that remember something about earlier generations.
class Generation {
  public:
    // Configures the modules and creates the eager singletons. The modules are not needed afterwards.
    // `lastModules` are configured after all others, even those that the others install, so their bindings
    // replace earlier ones.
    static Injector& Begin(const std::vector<Module*>& modules, const std::vector<Module*>& lastModules = {});
    static Generation* Current();  // null before the first boot

    // Returns a number that changes with each reset. Can be called on any thread.
    static uint32_t Number();

    // Call it before a reset, on any thread. Only the first caller gets true, and may reset.
    static bool AskForReset();
    // Calls OnAppReset on all services that have it: first on those that Initializer has started, in reverse
    // order, then on the others, in the order of their creation. Exceptions are logged.
    void Reset();
    bool IsResetting() const { return _isResetting; }

    // These two functions tell Reset about an object. For services, the injector and Initializer call them.
    void Register(Object& object);
    void RegisterForOrderedReset(Object& object);

    ~Generation();

  private:
    friend class Injector;

    struct ResetEntry {
        ObjectHandle object;
        ILifecycleAware* service;
    };

    Generation();
    void Adopt(Object& object);
    void Unregister(const Object& object);
    void MakeEagerSingletons();
    static bool IsIn(const std::vector<ResetEntry>& entries, const Object& object);
    static void Reset(const ResetEntry& entry);

    Binder _binder;
    Injector _injector;
    std::vector<std::unique_ptr<Object>> _objects;
    std::vector<ResetEntry> _ordered, _unordered;
    bool _isResetting = false;  // stays true until the next generation begins
    // Keeps the memory of destroyed components: the reset destroys them while services may still point to
    // them.
    std::unique_ptr<Engine::Lifecycle::Scope> _memory;
};

}  // namespace Larkhill
