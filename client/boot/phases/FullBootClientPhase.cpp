// Keep each include and each step on a line of its own, so that branches merge without conflicts.
// clang-format off
#include "client/boot/identity/BackendInitializers.h"
#include "client/boot/phases/FullBootSteps.h"
#include "client/config/overrides/GlobalNamedValueOverridesInitialization.h"
#include "client/config/overrides/VolatileOverridesService.h"
#include "client/content/audio/AudioModule.h"
#include "client/content/binders/DownloadQuestions.h"
#include "client/content/gameassets/AssetInitialization.h"
#include "client/content/localization/LocalizationSteps.h"
#include "client/diagnostics/crash/CrashReportInitialization.h"
#include "client/diagnostics/routing/dialogs/ErrorDialogManager.h"
#include "client/foundation/steps/DynamicParallelizer.h"
#include "client/network/connectivity/NetworkInitialization.h"
#include "client/persistence/records/LocalPersistenceReset.h"
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"
#include "client/telemetry/attribution/AttributionSdkWrapper.h"
#include "client/telemetry/performance/PerformanceMetricsWrapper.h"

namespace Tallow::FullBoot {

// Runs the client phase of the full boot on the same plan as the shipped one, and uses its
// ClientInitialization and UiSystemInitialization again. It adds steps for the network, the
// language throttle and the reset of local persistence. OTALocalizationInitializer is not in this
// table, because the full boot runs it in the identity phase, in ConfigInitialization.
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
    auto* errorDialog = Get<EnableGameUiErrorDialogStep>();
    auto* network = Get<NetworkInitialization>();
    auto* overrides = Get<GlobalNamedValueOverridesInitialization>();
    auto* audio = Get<AudioInitialization>();

    // Here network stands between errorDialog and overrides, and analytics waits for overrides as
    // well as backend. The longest path therefore has twelve steps: client, builtinTexts,
    // connection, assets, bundledTexts, ui, audio, errorDialog, network, overrides, analytics and
    // the performance metrics. In the shipped boot, analytics can start as soon as backend is
    // done. LocalPersistenceResetOnBoot waits for overrides, so the steps that lead there, such as
    // audio, have run before the reset and cannot count on it.
    DynamicParallelizer::RunAll({
        {client},
        {builtinTexts, {client}},
        {prefetch, {client}},
        {backend},
        {Get<BackendAuthInitializer>(), {backend}},
        {Get<CrashReportInitialization>(), {backend}},
        {analytics, {overrides, backend}},
        {Get<Brindle::PerformanceMetricsWrapper>(), {overrides, analytics}},
        {connection, {client, builtinTexts}},
        {assets, {connection}},
        {bundledTexts, {assets}},
        {ui, {assets, bundledTexts}},
        {errorDialog, {ui, bundledTexts, audio, assets}},
        {network, {errorDialog}},
        {overrides, {prefetch, network}},
        {Get<LanguageThrottleChangeHandler>(), {ui, bundledTexts, overrides}},
        {audio, {assets, ui}},
        {Get<LocalPersistenceResetOnBoot>(), {overrides}},
        {Get<VolatileOverridesService>(), {network}},
        {Get<AttributionSdkInitialization>(), {overrides}},
    }, std::move(onInitialized));
}

}  // namespace Tallow::FullBoot
