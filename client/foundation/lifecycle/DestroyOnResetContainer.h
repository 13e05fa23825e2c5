#pragma once

#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/ILifecycleAware.h"

namespace Tallow {

// Keeps its object when the scene changes, and destroys it at the next soft reboot.
class DestroyOnResetContainer final : public Larkhill::GameComponent, public Larkhill::ILifecycleAware {
  public:
    void OnCreated() override;
    void OnAppReset() override;
};

}  // namespace Tallow
