#pragma once

#include "client/foundation/files/DataFolder_testing.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/lifecycle/Lifecycle_testing.h"
#include "client/foundation/log/Log_testing.h"
#include "client/foundation/modules/SystemModule.h"
#include "client/persistence/files/FileSystemModule.h"

namespace Tallow {

// Runs the foundation's services and the file system on an empty data folder, with a signed-in player.
class PersistenceTest : public ClientTest {
  protected:
    ~PersistenceTest() override { Stop(); }

    // Starts the services. A second call acts as a soft reboot: it starts new services on the same files.
    Larkhill::Injector& Start(const Larkhill::TestModule::Configuration& configure = {}) {
        Stop();
        return Larkhill::Boot([&](Larkhill::TestModule& module) {
            module.Install<SystemModule>();
            module.Install<FileSystemModule>();
            module.BindInterfaceToInstance<IIdentityProvider>(identity);
            if (configure) configure(module);
        });
    }

    void Stop() {
        if (Larkhill::Injector::Instance()) Larkhill::Generation::Current()->Reset();
    }

    template <class T>
    static T& Get() {
        return *Larkhill::Injector::Instance()->Get<T>();
    }

    TemporaryDataFolder dataFolder;
    const std::string recordsFolder = dataFolder.Path() + "/Persistence";
    const std::string playerFolder = recordsFolder + "/PlayerData/7";
    FakeIdentityProvider identity;
};

}  // namespace Tallow
