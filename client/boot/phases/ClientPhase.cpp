// Keep each include and each step on a line of its own, so that branches merge without conflicts.
// clang-format off
#include "client/boot/identity/BackendInitializers.h"
#include "client/boot/lifecycle/DevelopmentInitializations.h"
#include "client/boot/phases/BootSteps.h"
#include "client/combat/presentation/cameras/CameraManager.h"
#include "client/combat/presentation/cutscenes/CutSceneService.h"
#include "client/config/overrides/GlobalNamedValueOverridesInitialization.h"
#include "client/config/overrides/VolatileOverridesService.h"
#include "client/content/audio/AudioModule.h"
#include "client/content/binders/DownloadQuestions.h"
#include "client/content/gameassets/AssetInitialization.h"
#include "client/content/localization/LocalizationSteps.h"
#include "client/diagnostics/crash/CrashReportInitialization.h"
#include "client/diagnostics/routing/dialogs/ErrorDialogManager.h"
#include "client/diagnostics/routing/UnhandledExceptionRouter.h"
#include "client/foundation/frame/MainThreadActionRouter.h"
#include "client/foundation/steps/DynamicParallelizer.h"
#include "client/foundation/steps/Initializer.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/foundation/timers/TimerManager.h"
#include "client/gameflow/loading/LoadingScreenController.h"
#include "client/meta/liveops/placements/UIInterstitialService.h"
#include "client/meta/liveops/toasts/ToastController.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/persistence/records/LogStoreCache.h"
#include "client/sdkbridge/identity/KestrelTagsCache.h"
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"
#include "client/telemetry/attribution/AttributionSdkWrapper.h"
#include "client/telemetry/beacon/IKestrelTracking.h"
#include "client/telemetry/performance/PerformanceRecorders.h"
#include "client/ui/overlays/CanvasLayersController.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/popups/PopupProvider.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "engine/pointer/Pointers.h"

namespace Tallow {

// Runs the client phase as a graph: each entry of the table is a step, followed by the steps that
// it waits for. A step that others wait for is looked up first, so that all its mentions use one
// pointer. The lookups, also those inside the table, are done before RunAll is called, so a step
// that is not bound throws before any step of this phase has run.
void ClientSystemsInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    auto* client = Get<ClientInitialization>();
    auto* builtinTexts = Get<BuiltinTranslationInitializer>();
    auto* prefetch = Get<GlobalNamedValueOverridesPrefetch>();
    auto* backend = Get<BackendAppInitializer>();
    auto* analytics = Get<IBackendAnalyticsWrapper>();
    auto* assets = Get<AssetInitialization>();
    auto* connection = Get<ConnectionTypeChangeHandler>();
    auto* bundledTexts = Get<BundledLocalizationInitializer>();
    auto* ui = Get<UiSystemInitialization>();
    auto* audio = Get<AudioInitialization>();
    auto* errorDialog = Get<EnableGameUiErrorDialogStep>();
    auto* overrides = Get<GlobalNamedValueOverridesInitialization>();

    // Client, backend and VolatileOverridesService wait for nothing. The longest path has ten
    // steps: client, builtinTexts, connection, assets, bundledTexts, ui, audio, errorDialog,
    // overrides and the attribution SDK. The prefetch needs only client, so it can overlap with
    // this path until overrides needs its result. A step may stand above one that it waits for, as
    // errorDialog stands above audio. Do not add a wait that closes a circle, such as ui on audio,
    // or neither could start.
    DynamicParallelizer::RunAll({
        {client},
        {builtinTexts, {client}},
        {prefetch, {client}},
        {backend},
        {Get<BackendAuthInitializer>(), {backend}},
        {Get<CrashReportInitialization>(), {backend}},
        {analytics, {backend}},
        {Get<Brindle::PerformanceMetricsWrapper>(), {analytics}},
        {connection, {client, builtinTexts}},
        {assets, {connection}},
        {bundledTexts, {assets}},
        {ui, {assets, bundledTexts}},
        {errorDialog, {ui, bundledTexts, audio, assets}},
        {overrides, {prefetch, errorDialog}},
        {audio, {assets, ui}},
        {Get<VolatileOverridesService>()},
        {Get<AttributionSdkInitialization>(), {overrides}},
        {Get<OTALocalizationInitializer>(), {assets}},
    }, std::move(onInitialized));
}

void ClientInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    // The router may have been started before, so it is started here only if needed. It is outside
    // the chain and gets an empty callback, so the chain does not wait for it.
    if (auto* router = Get<MainThreadActionRouter>(); !router->WasInitialized()) router->Initialize({});
    // The steps run one after another. The two exception steps come first, so that they are in
    // place before the others run.
    Initializer::Chain({
        Get<UnhandledExceptionCallbackManager>(),
        Get<UnhandledExceptionRouter>(),
        Get<AppSettingsNamedValueLayer>(),
        Get<KestrelTagsCache>(),
        Get<BootLoadTimePerformanceMetricRecorder>(),
        Get<HttpKitPerformanceMetricRecorder>(),
        Get<TimerManager>(),
        Get<IKestrelTracking>(),
        Get<LogStoreCache>(),
        Get<ActionDelayer>(),
    }, [onInitialized = std::move(onInitialized)]() mutable {
        // This point is reached before builtinTexts and prefetch start, since they wait for the
        // callback below. The backend does not wait for it and may already be running.
        Get<DevelopmentInitializations>()->Reach(BootPoint::EarlyClient);
        onInitialized();
    });
}

// Sets the UI up one step at a time, from navigation to cameras and cutscenes. NavigationRoot and
// TallowNavigationBehaviour are components of the boot scene, which BootSceneModule binds, so that
// scene must be there before this step looks them up.
void UiSystemInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Engine::Pointers::SetMultiTouch(false);
    Initializer::Chain({
        Get<NavigationRoot>(),
        Get<TallowNavigationBehaviour>(),
        Get<LoadingScreenController>(),
        Get<CanvasLayersController>(),
        Get<InputBlockerController>(),
        Get<WaitForNetworkScreenController>(),
        Get<PopupProvider>(),
        Get<ToastController>(),
        Get<UIInterstitialService>(),
        Get<InterstitialPlacementEventListener>(),
        Get<CameraManager>(),
        Get<CutSceneService>(),
    }, std::move(onInitialized));
}

}  // namespace Tallow
