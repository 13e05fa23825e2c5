/*
 * Holds analytics events back until collection is enabled, then sends them in the order in which
 * they were logged. LogEvent puts each event into _savedEventCalls, and SendSavedEvents empties
 * that list, either right away or when SetAnalyticsEnabled turns collection on. Consent is checked
 * at the moment of sending, not of logging. BackendTelemetryErrorReporter uses the same path, so
 * errors wait and are dropped like other events.
 */
#include "client/telemetry/analytics/BackendAnalyticsWrapper.h"

#include "client/diagnostics/errors/TallowError.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/files/StandInFor.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IBackendAppProvider.h"
#include "client/foundation/util/BuildInfo.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/gameflow/machine/TallowGameStateMachine.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/network/calls/PlayerStanding.h"
#include "client/sdkbridge/identity/KestrelTagsCache.h"
#include "engine/platform/DataPath.h"

namespace Tallow {

// A missing provider counts the same as an unavailable backend.
bool BackendStorageInitializer::IsBackendStorageEnabled() {
    const auto* backend = Larkhill::FindService<IBackendAppProvider>();
    return backend && backend->IsAvailable();
}

std::string BackendStorageInitializer::Folder() { return Engine::DataPath::Get() / "backend"; }

INJECT_FIELDS(BackendAnalyticsWrapper, Larkhill::Object, _namedValues, _kestrelTags, _gameEvents)

Backend::Analytics& BackendAnalyticsWrapper::Sdk() {
    return StandInFor<Backend::Analytics>(BackendStorageInitializer::Folder());
}

void BackendAnalyticsWrapper::Initialize(Larkhill::Callback<> onInitialized) {
    if (_namedValues->IsEnabled(NamedThrottles::ByPassAgeGateCheckForBackendAnalytics))
        SetAnalyticsEnabled(true);
    else if (BuildInfo::IsAutomationBuild && _kestrelTags->IsAgeVerified())
        SetAnalyticsEnabled(true);
    else if (BuildInfo::IsAutomationBuild)
        Subscribe<&BackendAnalyticsWrapper::OnAgeGatePassed>(
            _gameEvents, GameEvents::AgeCompliance::OnAgeGatePassed, this);
    // Runs in every case and without waiting for the age gate, so startup is not held up by a
    // player who has yet to pass it.
    onInitialized();
}

void BackendAnalyticsWrapper::SetAnalyticsEnabled(bool isEnabled) {
    if (!BackendStorageInitializer::IsBackendStorageEnabled()) return;
    Sdk().IsCollectionEnabled = isEnabled;
    // Makes the next send report the server environment again, ahead of its events.
    _isEnvironmentTold = false;
    if (isEnabled) SendSavedEvents();
}

void BackendAnalyticsWrapper::LogEvent(const std::string& name, AnalyticsParameters parameters) {
    // While this throttle is off, the event is discarded at once and not saved for later.
    if (_namedValues->IsDisabled(NamedThrottles::BackendAnalyticsEnabled)) return;
    // Saves the event even if it can be sent now, so that there is one way out and older events go
    // first.
    _savedEventCalls.emplace_back(name, std::move(parameters));
    if (Sdk().IsCollectionEnabled) SendSavedEvents();
}

bool BackendAnalyticsWrapper::IsAllowedToSendEvent() const {
    const auto* consent = Larkhill::FindService<IGDPRConsent>();
    // Without a consent service, the collection setting decides alone.
    return Sdk().IsCollectionEnabled && (!consent || consent->IsEnabled(GDPRKey::UsageSharing));
}

void BackendAnalyticsWrapper::OnAgeGatePassed() {
    SetAnalyticsEnabled(true);
    // Collection needs to be turned on only once, so the object stops listening.
    _gameEvents->Unsubscribe(this);
}

void BackendAnalyticsWrapper::SendSavedEvents() {
    // Empties the list before the consent check, so events are dropped, not kept, when the player
    // has refused. Taking them out first also means that no event is sent twice.
    const auto events = std::exchange(_savedEventCalls, {});
    if (!IsAllowedToSendEvent()) return;
    // The property goes out before the events. For two saved events the SDK gets the environment,
    // the first event and then the second; a later event goes out without the property.
    if (!std::exchange(_isEnvironmentTold, true))
        Sdk().SetUserProperty("Environment", AppSettingsModel::Instance().ServerEnvironment);
    for (const auto& [name, parameters] : events)
        Sdk().LogEvent(name, parameters);
}

INJECT_FIELDS(BackendTelemetryErrorReporter, Larkhill::Object, _analytics, _gameStateMachine)

void BackendTelemetryErrorReporter::Report(const TallowError& error) {
    // The state is read now, so the event names the state in which the error was reported, even if
    // it is sent much later.
    _analytics->LogEvent(
        "game_error", {{"error_code", error.ErrorCode()},
                       {"stately_id", Larkhill::EnumUtil::ToString(_gameStateMachine->ActiveLeafStateId())}});
}

}  // namespace Tallow
