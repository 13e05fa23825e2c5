#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/foundation/injection/Binder.h"
#include "client/foundation/injection/Injector.h"
#include "engine/core/Lifecycle.h"

namespace Larkhill {

// All that one boot builds: the injector, and the services in the order in which they were made. A soft
// reboot resets them and begins a new generation in the same process.
//
// Completions of the old generation may be under way then, so its objects stay in memory until the reboot
// after that. What lives for the whole process instead is little: the engine with its inbox, the keys of the
// named events, interned texts, and what only remembers something about earlier generations.
class Generation {
  public:
    // Configures the modules and makes the eager singletons. Modules are only needed while this runs.
    // The last ones come after all that the others install, and so decide.
    static Injector& Begin(const std::vector<Module*>& modules, const std::vector<Module*>& lastModules = {});
    static Generation* Current();  // none before the first boot

    // Tells the time up to one reset from that up to the next. From any thread.
    static uint32_t Number();

    // To be asked before a reset, from any thread: true only for the first who does.
    static bool AskForReset();
    // Calls OnAppReset on the steps of the boot, those that came last first, then on all other services in
    // the order in which they were made. One that throws is logged.
    void Reset();
    bool IsResetting() const { return _isResetting; }

    // Services and steps do not call these; the injector and the initializers do.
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
    bool _isResetting = false;  // until the next generation begins
    // Components are destroyed by the reset, while services may still point to them.
    std::unique_ptr<Engine::Lifecycle::Scope> _memory;
};

}  // namespace Larkhill
