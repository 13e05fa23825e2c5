#pragma once

#include "client/foundation/frame/RoutineCreator.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/foundation/injection/ILifecycleAware.h"

namespace Tallow {

class DefaultRoutineCreator final : public Larkhill::GameComponent,
                                    public RoutineCreator,
                                    public Larkhill::ILifecycleAware {
  public:
    Engine::RoutineHandle StartRoutine(Engine::Routine routine) override;
    Engine::RoutineHandle DelayAction(Larkhill::Callback<> onFinish, float seconds) override;
    Engine::RoutineHandle DelayActionOneFrame(Larkhill::Callback<> onFinish) override;
    Engine::RoutineHandle DelayActionEndOfFrame(Larkhill::Callback<> onFinish) override;
    void OnAppReset() override;
};

}  // namespace Tallow
