#pragma once

#include <functional>
#include <utility>

#include "client/foundation/injection/Generation.h"

namespace Larkhill {

// A module for tests: the function that the test passes to it creates the bindings.
class TestModule final : public Module {
  public:
    using Configuration = std::function<void(TestModule&)>;

    explicit TestModule(Configuration configure) : _configure(std::move(configure)) {}
    void Configure() override { _configure(*this); }

    using Module::BindConcreteType, Module::BindInterfaceFromTo, Module::BindInterfaceToInstance,
        Module::Install;

  private:
    Configuration _configure;
};

inline Injector& Boot(TestModule::Configuration configure) {
    TestModule module(std::move(configure));
    return Generation::Begin({&module});
}

}  // namespace Larkhill
