#pragma once

#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the error router with its dialogs and alerts. It needs the CrashReportModule, and implementations of
// the interfaces in ErrorServices.h.
class ErrorHandlerModule final : public Larkhill::Module {
    void Configure() override;
};

}  // namespace Tallow
