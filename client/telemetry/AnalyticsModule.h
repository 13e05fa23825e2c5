#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the classes that send events to the backend's analytics and to the attribution SDK.
class AnalyticsModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
