#pragma once

#include "client/diagnostics/routing/ErrorServices.h"
#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/injection/Object.h"
#include "client/foundation/steps/IInitializable.h"
#include "sdk/backend/analytics/Analytics.h"

namespace Tallow {

class GameEventManager;
class INamedValueService;
class KestrelTagsCache;
class TallowGameStateMachine;

using AnalyticsParameters = Backend::Analytics::Parameters;

// Sends all events for the backend's analytics. The events wait in memory until the player may be tracked.
// They are dropped if the player has refused to share usage data.
class IBackendAnalyticsWrapper : public IInitializable {
  public:
    virtual void SetAnalyticsEnabled(bool isEnabled) = 0;  // no effect while the backend is unavailable
    virtual void LogEvent(const std::string& name, AnalyticsParameters parameters = {}) = 0;
    // True if analytics are enabled and the player has not refused to share usage data. Both settings survive
    // a soft reboot.
    virtual bool IsAllowedToSendEvent() const = 0;
};

namespace BackendStorageInitializer {
bool IsBackendStorageEnabled();
std::string Folder();  // the folder in which the local replacement for the backend keeps its files
}  // namespace BackendStorageInitializer

class BackendAnalyticsWrapper final : public Larkhill::Object,
                                      public IBackendAnalyticsWrapper,
                                      public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    static Backend::Analytics& Sdk();

    void Initialize(Larkhill::Callback<> onInitialized) override;
    void SetAnalyticsEnabled(bool isEnabled) override;
    void LogEvent(const std::string& name, AnalyticsParameters parameters) override;
    bool IsAllowedToSendEvent() const override;
    void OnAppReset() override { _savedEventCalls.clear(); }

  private:
    void OnAgeGatePassed();
    void SendSavedEvents();

    const INamedValueService* _namedValues = nullptr;
    Larkhill::Provider<KestrelTagsCache> _kestrelTags;
    GameEventManager* _gameEvents = nullptr;
    std::vector<std::pair<std::string, AnalyticsParameters>> _savedEventCalls;
    bool _isEnvironmentTold = false;  // true once the server environment has been reported
};

// Sends the analytics event "game_error" for every error that is routed.
class BackendTelemetryErrorReporter final : public Larkhill::Object, public IErrorTelemetryReporter {
    INJECTABLE();

  public:
    void Report(const TallowError& error) override;

  private:
    IBackendAnalyticsWrapper* _analytics = nullptr;
    const TallowGameStateMachine* _gameStateMachine = nullptr;
};

}  // namespace Tallow
