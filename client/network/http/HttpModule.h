#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the request factory and the coordinator, which need the system module and the named values.
class HttpModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
