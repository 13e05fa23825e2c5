#pragma once

#include "client/foundation/frame/IFrameEventNotifierSystem.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/ILifecycleAware.h"

namespace Tallow {

class FrameEventNotifierSystem final : public Larkhill::GameComponent,
                                       public IFrameEventNotifierSystem,
                                       public Larkhill::ILifecycleAware {
  public:
    void OnFrame(float dt) override;
    void OnLateFrame() override;
    void OnAppReset() override;
};

}  // namespace Tallow
