#pragma once

#include "client/namedvalues/NamedValueLayers.h"
#include "client/namedvalues/NamedValueModule.h"
#include "client/persistence/files/Persistence_testing.h"
#include "client/persistence/records/LocalRecordsModule.h"

namespace Tallow {

// A PersistenceTest with the named values, all persisters and the services that hold records.
class RecordsTest : public PersistenceTest {
  protected:
    Larkhill::Injector& Start(const Larkhill::TestModule::Configuration& configure = {}) {
        return PersistenceTest::Start([&](Larkhill::TestModule& module) {
            module.Install<NamedValueModule>();
            module.Install<LocalRecordsModule>();
            if (configure) configure(module);
        });
    }

    static ServerNamedValueLayer& Overrides() { return Get<ServerNamedValueLayer>(); }
};

}  // namespace Tallow
