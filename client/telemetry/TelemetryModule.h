#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the dispatchers of Beacon events that no feature binds itself.
class TelemetryModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
