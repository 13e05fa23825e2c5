#pragma once

#include <vector>

#include "client/boot/lifecycle/DevelopmentInitializations.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// At each BootPoint of every boot, starts the debug managers that were added for it, in the order of the
// calls of Add.
class DebugInitializations final : public DevelopmentInitializations {
  public:
    using Getter = IInitializable* (*)();

    void Clear() { _managers.clear(); }
    void Add(BootPoint point, Getter manager);  // ignores a pair that was added before
    void Reach(BootPoint point) override;

  private:
    std::vector<std::pair<BootPoint, Getter>> _managers;
};

// A module of the development program. Manage binds a debug manager, and starts it at `point` of each boot.
class DevelopmentModule : public Larkhill::Module {
  public:
    explicit DevelopmentModule(DebugInitializations& initializations) : _initializations(initializations) {}

  protected:
    template <class Manager>
    Larkhill::BindingBuilder<Manager> Manage(BootPoint point) {
        _initializations.Add(point, []() -> IInitializable* { return &Larkhill::Service<Manager>(); });
        return BindConcreteType<Manager>();
    }

    DebugInitializations& _initializations;
};

// Binds the pages and tools of the debug menu.
class DebugModule final : public DevelopmentModule {
    using DevelopmentModule::DevelopmentModule;
    void Configure() override;
};

// Binds the commands that change the game, or break it on purpose.
class CheatModule final : public DevelopmentModule {
    using DevelopmentModule::DevelopmentModule;
    void Configure() override;
};

}  // namespace Tallow
