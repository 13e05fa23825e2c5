#pragma once

#include <climits>

#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/ILifecycleAware.h"

namespace Tallow {

// Sees to it that the player's files and preferences are on the disk when the client goes to the background,
// ends or is reset.
class PlayerFileFlusher final : public Larkhill::GameComponent, public Larkhill::ILifecycleAware {
  public:
    static constexpr int FrameOrder = INT_MAX;  // after all who may write something in that frame

    static void SaveEverything();

    void OnLateFrame() override;
    void OnAppReset() override;
};

}  // namespace Tallow
