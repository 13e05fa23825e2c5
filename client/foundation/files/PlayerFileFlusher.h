#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

// Starts writing the changed PlayerFiles at the end of each frame. When the client is paused, quits or is
// reset, it also saves the Preferences, and waits until everything is on the disk.
class PlayerFileFlusher final : public Larkhill::Object, public Larkhill::ILifecycleAware {
  public:
    static void SaveEverything();

    void OnAppReset() override;
};

}  // namespace Tallow
