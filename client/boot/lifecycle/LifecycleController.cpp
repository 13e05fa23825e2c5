#include "client/boot/lifecycle/LifecycleController.h"

#include "client/boot/lifecycle/BootController.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/events/Action.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/Generation.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/ExitUtil.h"
#include "client/foundation/lifecycle/LifecycleDataTracker.h"
#include "client/foundation/lifecycle/Scenes.h"
#include "client/foundation/lifecycle/SceneTrampoline.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/foundation/util/StackTrace.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"
#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/fields/Assets.h"

namespace Tallow {

INJECT_FIELDS(LifecycleController, Larkhill::Object, _bootController, _gameEvents, _serverClock,
              _soundManager, _gameStateMachine)

void LifecycleController::Initialize(Larkhill::Callback<> onBootComplete) {
    _bootController->Boot([this, onBootComplete = std::move(onBootComplete)]() mutable {
        StartSession();
        onBootComplete();
    });
}

void LifecycleController::StartSession() {
    _clientInitializing = false;
    SetClientStartupTimestamp(_serverClock->ToTimestampSeconds());
    _gameEvents->Broadcast(GameEvents::Application::SessionStart);
}

void LifecycleController::Quit() {
    OnExit();
    ExitUtil::CleanExit();
}

void LifecycleController::SoftReboot(SoftRebootReason reason, const std::string& context) {
    if (ResetInProgress()) {
        TallowLog::Error(
            LogCategory::System,
            "Tried to soft reset during a soft reset. Reason: " + Larkhill::EnumUtil::ToString(reason) +
                " Stack trace: " + Larkhill::StackTrace::Current().ToString());
        return;
    }
    if (!Larkhill::Generation::AskForReset()) return;  // a reset has already been requested
    Engine::Post(Larkhill::Action<>([this, reason, context] { Reboot(reason, context); }));
    Scenes::Load(SceneTrampoline::StartupScene);  // in the same frame as Reboot, so that no frame is black
}

void LifecycleController::Reboot(SoftRebootReason reason, const std::string& context) {
    ++LifecycleDataTracker::NumSoftResets;
    TallowLog::Super(LogCategory::System, "Soft reboot reason: " + Larkhill::EnumUtil::ToString(reason) +
                                              " (context: " + context + ")");

    if (auto* analytics = Larkhill::FindService<IBackendAnalyticsWrapper>())
        analytics->LogEvent("soft_reboot",
                            {{"reason", Larkhill::EnumUtil::ToString(reason)}, {"context", context}});
    ResetClient();

    // Unload unused assets only in the next frame, when the destroyed objects have released their assets.
    Engine::Post(Engine::Assets::UnloadUnused);
}

void LifecycleController::ResetClient() {
    _resetInProgress = true;
    // The player must be able to reboot after a fatal error, so an exception in these calls must not stop the
    // reboot.
    try {
        _gameStateMachine->TriggerTransition(TallowGameStateId::SoftReboot);
        _soundManager->KillSoundEngine();
    } catch (...) {
        TallowLog::Exception(LogCategory::System, std::current_exception(), this);
    }
    OnReset.RaiseForEach();
    Larkhill::Generation::Current()->Reset();
    Engine::Lifecycle::RunDestroys();  // or else input in this frame could reach objects without services
}

}  // namespace Tallow
