#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// The error router with its dialogs and alerts. It needs the CrashReportModule, and ErrorServices.h filled.
class ErrorHandlerModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
