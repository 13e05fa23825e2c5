#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the classes that create telemetry events (Beacon events), for example about settings, links and
// checkpoints. A feature with a module of its own binds its dispatchers there.
class TelemetryModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
