#include "client/foundation/modules/SystemModule.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/frame/DefaultRoutineCreator.h"
#include "client/foundation/frame/FrameEventNotifierSystem.h"
#include "client/foundation/frame/MainThreadActionRouter.h"
#include "client/foundation/preferences/LocalPrefs.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/foundation/timers/TimeoutUtility.h"
#include "client/foundation/timers/TimerManager.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

// What the boot initializes is bound as itself as well.
void SystemModule::Configure() {
    BindInterfaceFromTo<ILocalPrefs, LocalPrefs>();
    BindInterfaceFromTo<RoutineCreator, DefaultRoutineCreator>();
    BindInterfaceFromTo<ITimeoutUtility, TimeoutUtility>();
    BindConcreteType<GameEventManager>();
    BindInterfaceFromTo<IFrameEventNotifierSystem, FrameEventNotifierSystem>();
    BindConcreteType<ActionDelayer>();
    BindInterfaceFromTo<IMainThreadActionRouter, MainThreadActionRouter>()
        .AndShareBindingWith<MainThreadActionRouter>();
    BindInterfaceFromTo<ISystemTimeProvider, SystemTimeProvider>();
    BindInterfaceFromTo<IEngineTimeProvider, EngineTimeProvider>();
    BindConcreteType<LocalTimeProvider>();
    BindConcreteType<MutableTimeProvider>();
    BindInterfaceFromTo<ITimerManager, TimerManager>().AndShareBindingWith<TimerManager>();
}

}  // namespace Tallow
