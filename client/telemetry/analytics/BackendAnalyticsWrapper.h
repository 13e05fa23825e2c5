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

// The one way to the backend's analytics. Events wait in memory until the player may be
// tracked, and those of a player who doesn't share how they play are dropped.
class IBackendAnalyticsWrapper : public IInitializable {
  public:
    virtual void SetAnalyticsEnabled(bool isEnabled) = 0;  // nothing while there is no backend
    virtual void LogEvent(const std::string& name, AnalyticsParameters parameters = {}) = 0;
    virtual bool IsAllowedToSendEvent() const = 0;  // also after a soft reboot
};

namespace BackendStorageInitializer {
bool IsBackendStorageEnabled();
std::string Folder();  // where the backend's stand-ins keep their files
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
    bool _isEnvironmentTold = false;  // the player may agree only later
};

// Makes the event "game_error" of every error that is routed.
class BackendTelemetryErrorReporter final : public Larkhill::Object, public IErrorTelemetryReporter {
    INJECTABLE();

  public:
    void Report(const TallowError& error) override;

  private:
    IBackendAnalyticsWrapper* _analytics = nullptr;
    const TallowGameStateMachine* _gameStateMachine = nullptr;
};

}  // namespace Tallow
