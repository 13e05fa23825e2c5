#pragma once

#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

// Dispatchers of telemetry events that any feature can use, because they don't depend on the features.
namespace Tallow {

class IEngineTimeProvider;
class IServerClock;

// Reports a new player's first steps, each with the time since the step before.
class FunnelTelemetryDispatcher final : public BaseTelemetryDispatcher {
    INJECTABLE();

  public:
    void OnInstallComplete() { LogStep("install", "0", nullptr, "complete"); }
    void OnAgeGateCompleted() { LogStep("age_gate", "1", "install", "entered_age"); }
    void OnboardingTutorialStarted() { LogStep("first_interactable", "3", "age_gate", "viewed"); }

  private:
    void LogStep(const char* step, const char* objectId, const char* previousStep, const char* status);

    const IEngineTimeProvider* _engineTime = nullptr;
    float _funnelEnterTime = 0;
};

class HyperlinkTelemetryDispatcher final : public BaseTelemetryDispatcher {
    INJECTABLE();

  public:
    void LogOpenHyperlink(const std::string& link, const std::string& contentType, const std::string& media,
                          const std::string& segmentId);

  private:
    const IServerClock* _serverClock = nullptr;
};

class DeeplinkTelemetryDispatcher final : public BaseTelemetryDispatcher {
  public:
    void LogDeeplinkClicked(const std::string& link, bool isInternal, bool hasSucceeded);
};

class SettingsTelemetryDispatcher final : public BaseTelemetryDispatcher {
  public:
    void DispatchPNSettingsTelemetry(const std::string& pushType, bool isEnabled);
    void DispatchAudioSettingsTelemetry(bool isMuted) {
        DispatchPrivacyTelemetry("audio_settings", !isMuted);
    }
    void DispatchPrivacyTelemetry(const std::string& type, bool isEnabled);
};

}  // namespace Tallow
