#pragma once

#include <vector>

#include "client/boot/lifecycle/DevelopmentInitializations.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

// Starts the managers, each at its point of every boot, in the order in which the modules name them.
class DebugInitializations final : public DevelopmentInitializations {
  public:
    using Getter = IInitializable* (*)();

    void Clear() { _managers.clear(); }
    void Add(BootPoint point, Getter manager);  // once, however often it is named
    void Reach(BootPoint point) override;

  private:
    std::vector<std::pair<BootPoint, Getter>> _managers;
};

// A module of the development program, in which one line binds a manager and has it started.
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

// Pages and tools.
class DebugModule final : public DevelopmentModule {
    using DevelopmentModule::DevelopmentModule;
    void Configure() override;
};

// What changes the game, or breaks it on purpose.
class CheatModule final : public DevelopmentModule {
    using DevelopmentModule::DevelopmentModule;
    void Configure() override;
};

}  // namespace Tallow
