#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds crash reporting, and the observer of the engine's log.
class CrashReportModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
