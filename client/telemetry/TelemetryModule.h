#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The dispatchers of Beacon events, of all features.
class TelemetryModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
