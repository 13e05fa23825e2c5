#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the file system, the persisters, and services that hold records in memory.
class LocalRecordsModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
