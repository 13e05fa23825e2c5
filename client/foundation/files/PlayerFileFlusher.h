#pragma once

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/injection/Object.h"

namespace Tallow {

// Hands over to the disk what each frame has stored. When the client goes to the background, ends or is
// reset, it sees to it that the player's files and preferences are there.
class PlayerFileFlusher final : public Larkhill::Object, public Larkhill::ILifecycleAware {
  public:
    static void SaveEverything();

    void OnAppReset() override;
};

}  // namespace Tallow
