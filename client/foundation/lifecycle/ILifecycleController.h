#pragma once

#include <string>

#include "client/foundation/util/EnumNames.h"

namespace Tallow {

enum class SoftRebootReason {
    Invalid,
    Debugging,
    FatalError,
    LanguageChanged,
    IdentityChanged,
    PlayerBanned,
    ContentUpdate,
};
ENUM_NAMES(SoftRebootReason, Invalid, Debugging, FatalError, LanguageChanged, IdentityChanged, PlayerBanned,
           ContentUpdate)

// Ends the client, or restarts it in the same process.
class ILifecycleController {
  public:
    virtual void Quit() = 0;
    // Can be called on any thread.
    virtual void SoftReboot(SoftRebootReason reason, const std::string& context = {}) = 0;
};

}  // namespace Tallow
