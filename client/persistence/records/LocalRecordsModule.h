#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds everything that stores data on the device: the file system, the persisters, and the services that
// hold records in memory.
class LocalRecordsModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
