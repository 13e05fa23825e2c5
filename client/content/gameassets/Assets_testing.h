#pragma once

#include "client/content/gameassets/AssetInitialization.h"
#include "client/content/gameassets/GameResourcesModule.h"
#include "client/diagnostics/errors/ErrorRouter_testing.h"
#include "client/namedvalues/NamedValueModule.h"
#include "client/persistence/files/Persistence_testing.h"
#include "engine/content/Installation.h"

namespace Tallow {

// The base of tests that use the real asset manager, as on a new device. The asset manager serves the game's
// assets, and those that the test adds with Engine::Assets::AddJson.
class AssetsTest : public PersistenceTest {
  protected:
    AssetsTest() { Engine::Content::OpenShipped(); }
    ~AssetsTest() override {
        Stop();
        Settle();
    }

    // Starts the services. A second call is a soft reboot. `configure` can add services by binding them. To
    // replace a service of the game, `configure` must install a module that binds the replacement: installed
    // modules are configured later, and the last binding wins.
    Larkhill::Injector& Start(const Larkhill::TestModule::Configuration& configure = {}) {
        Larkhill::Injector& injector = PersistenceTest::Start([&](Larkhill::TestModule& module) {
            module.Install<NamedValueModule>();
            module.Install<GameResourcesModule>();
            module.BindInterfaceToInstance<IErrorRouter>(errorRouter);
            if (configure) configure(module);
        });
        Initialize<AssetInitialization>();
        return injector;
    }

    // Runs a step of the boot to its end.
    template <class Step>
    static void Initialize() {
        auto isDone = std::make_shared<bool>();
        Get<Step>().Initialize([isDone] { *isDone = true; });
        for (int frames = 0; !*isDone && frames < 20; ++frames)
            Engine::Step(kFrame);
        EXPECT_TRUE(*isDone) << Get<Step>().TypeName();
    }

    // Steps enough frames for all loads, downloads and releases that are in progress.
    static void Settle(int frames = 6) {
        while (frames-- > 0)
            Engine::Step(kFrame);
    }

    static constexpr float kFrame = 1 / 30.0f;
    RecordingErrorRouter errorRouter;
};

}  // namespace Tallow
