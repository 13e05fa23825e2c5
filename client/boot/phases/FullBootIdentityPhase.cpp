// Keep each include and each step on a line of its own, so that branches merge without conflicts.
// clang-format off
#include "client/boot/accounts/conflicts/ShowConflictResolution.h"
#include "client/boot/accounts/keystone/KeystoneSteps.h"
#include "client/boot/accounts/linked/LinkedAccountProviders.h"
#include "client/boot/accounts/linked/SilentLogin.h"
#include "client/boot/compliance/agegate/AgeGateSteps.h"
#include "client/boot/compliance/BootModel.h"
#include "client/boot/phases/FullBootSteps.h"
#include "client/content/binders/DownloadDisplays.h"
#include "client/content/binders/DownloadQuestions.h"
#include "client/content/gameassets/ContentVersionUpdater.h"
#include "client/content/gameassets/GameHubAssetPreloader.h"
#include "client/content/localization/LocalizationSteps.h"
#include "client/diagnostics/crash/CrashReportInitialization.h"
#include "client/foundation/lifecycle/TallowGameStateId.h"
#include "client/foundation/steps/DynamicParallelizer.h"
#include "client/foundation/steps/Initializer.h"
#include "client/sdkbridge/log/KestrelLog.h"
#include "client/telemetry/beacon/TrackingSteps.h"

namespace Tallow::FullBoot {

// Runs the identity phase of the full boot, which is nearly a straight line: age, keystone,
// identity, available, session, authenticators, silentLogin, downloadWarning and config. Only
// after config can two steps overlap, the asset download and the preload. A step that never calls
// back therefore holds up all that follow it.
void IdentityInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    auto* age = Get<InitializeAgeCompliance>();
    auto* keystone = Get<KestrelKeystoneInitialization>();
    auto* identity = Get<BlockUntilIdentityIsAvailable>();
    auto* available = Get<IdentityAvailableInitialization>();
    auto* session = Get<PlayerSessionInitialization>();
    auto* config = Get<ConfigInitialization>();
    auto* authenticators = Get<KestrelFacebookIdentityProvider>();  // the other accounts need no Initialize
    auto* silentLogin = Get<AttemptSilentLogin>();
    auto* downloadWarning = Get<DownloadWarningDisplayer>();

    // Config is listed early but runs ninth, because it also waits for downloadWarning. The
    // preload names age as well as config, since it reads whether the age gate was shown, and that
    // must be settled by then.
    DynamicParallelizer::RunAll({
        {age},
        {keystone, {age}},
        {identity, {keystone}},
        {available, {identity}},
        {session, {available}},
        {config, {session, downloadWarning}},
        {authenticators, {session}},
        {silentLogin, {authenticators}},
        {downloadWarning, {silentLogin}},
        {Get<AssetDownloadInitializer>(), {downloadWarning, config}},
        {Get<BootAssetPreloadInitializer>(), {age, config}},
    }, std::move(onInitialized));
}

// The order matters: the gate can be shown only when the environment, the compliance status and
// the data of its UI are there. The gate is not shown in each boot, so its step may also finish
// without it.
void InitializeAgeCompliance::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({
        Get<BlockUntilCorvaneEnvironmentReadyInitializable>(),
        Get<BlockUntilAgeComplianceStatusIsAvailable>(),
        Get<LoadAgeGateUiDataIntializable>(),
        Get<ShowAgeGateInitializable>(),
        Get<ShowAgeNonComplianceErrorInitializable>(),
    }, std::move(onInitialized));
}

// The second step holds the chain until a conflict between identities is resolved. As
// downloadWarning waits for this whole chain, an open conflict also holds up config, the asset
// download and the preload.
void AttemptSilentLogin::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({
        Get<AttemptSilentLoginInitializable>(),
        Get<BlockUntilIdentityConflictIsResolvedInitializable>(),
        Get<ShowConflictResolutionFromUserInitiatedLogin>(),
    }, std::move(onInitialized));
}

// These steps run side by side, so none of them may rely on another. They come after
// BlockUntilIdentityIsAvailable and before the session of the player.
void IdentityAvailableInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Parallel({
        Get<KestrelLogLevelChecker>(),
        Get<CrashPlayerInfo>(),
        Get<LogDeviceHardwareInitializable>(),
    }, std::move(onInitialized));
}

// The content version is updated before the texts are loaded, so the two must not be made
// parallel.
void ConfigInitialization::Initialize(Larkhill::Callback<> onInitialized) {
    Initializer::Chain({
        Get<ContentVersionUpdater>(),
        Get<OTALocalizationInitializer>(),
    }, std::move(onInitialized));
}

// Preloads the assets of the hub, unless this boot has shown the age gate: a new player may see other screens
// before the hub.
void BootAssetPreloadInitializer::Initialize(Larkhill::Callback<> onInitialized) {
    // The age gate has been dealt with by now, because the graph lets this step start only after
    // InitializeAgeCompliance.
    if (!Get<BootModel>()->DidShowAgeGate())
        Get<GameHubAssetPreloader>()->StartOrWaitForExecutingPreload(TallowGameStateId::GameHub);
    // Called in both cases, or else the phase would never complete after an age gate. It does not
    // wait for a sign that the preload is done, so later code must not assume that the assets are
    // loaded.
    onInitialized();
}

}  // namespace Tallow::FullBoot
