#include "client/foundation/modules/SystemModule.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/files/PlayerFileFlusher.h"
#include "client/foundation/frame/DefaultRoutineCreator.h"
#include "client/foundation/frame/FrameEventNotifierSystem.h"
#include "client/foundation/frame/MainThreadActionRouter.h"
#include "client/foundation/preferences/LocalPrefs.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/foundation/timers/TimeoutUtility.h"
#include "client/foundation/timers/TimerManager.h"
#include "client/foundation/util/GlobalDataTransfer.h"
#include "client/foundation/util/GuidGenerator.h"
#include "client/foundation/util/MemoryManager.h"
#include "client/foundation/util/PlatformProvider.h"
#include "engine/fields/FieldList.h"

namespace Tallow {

// The boot asks for MainThreadActionRouter and TimerManager by their classes, so both are bound under their
// classes, too, and not only under their interfaces.
void SystemModule::Configure() {
    BindInterfaceFromTo<IPlatformProvider, PlatformProvider>();
    BindInterfaceFromTo<ILocalPrefs, LocalPrefs>();
    BindConcreteType<Larkhill::MemoryManager>();
    BindConcreteType<PlayerFileFlusher>(Scope::EAGER_SINGLETON);
    BindInterfaceFromTo<IGuidGenerator, GuidGenerator>();
    BindConcreteType<LocalPrefs>();
    BindInterfaceFromTo<RoutineCreator, DefaultRoutineCreator>();
    BindInterfaceFromTo<ITimeoutUtility, TimeoutUtility>();
    BindConcreteType<GameEventManager>();
    BindInterfaceFromTo<IFrameEventNotifierSystem, FrameEventNotifierSystem>();
    BindConcreteType<ActionDelayer>();
    BindInterfaceFromTo<IGlobalDataTransfer, TallowGlobalDataTransfer>();
    BindInterfaceFromTo<IMainThreadActionRouter, MainThreadActionRouter>()
        .AndShareBindingWith<MainThreadActionRouter>();
    BindInterfaceFromTo<ISystemTimeProvider, SystemTimeProvider>();
    BindInterfaceFromTo<IEngineTimeProvider, EngineTimeProvider>();
    BindConcreteType<LocalTimeProvider>();
    BindConcreteType<MutableTimeProvider>();
    BindInterfaceFromTo<ITimerManager, TimerManager>().AndShareBindingWith<TimerManager>();
}

}  // namespace Tallow
