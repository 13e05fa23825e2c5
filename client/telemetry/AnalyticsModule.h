#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// All that ends in the backend's analytics, and the attribution.
class AnalyticsModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
