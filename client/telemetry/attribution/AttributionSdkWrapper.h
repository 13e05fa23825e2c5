/*
 * Declares the gateway to the attribution SDK and the startup step that feeds it. Other code hands
 * events and revenue to AttributionSdkWrapper, while AttributionSdkInitialization runs once at
 * startup and then reacts to game events. Both get their pointers by injection, so these are null
 * until the injector has filled them.
 */
#pragma once

#include "client/foundation/injection/Object.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/telemetry/attribution/AttributionEvents.h"

namespace Attribution {
// A declaration is enough for the reference that Sdk returns. Code that uses the object itself
// must include the SDK's header.
class Sdk;
}

namespace Tallow {

class GameEventManager;
class IAgeCompliance;
class IGDPRConsent;
class IIdentityProvider;
class INamedValueService;
// The underlying type must match the one in the enum's definition, or the code will not compile.
enum class AgeComplianceStatus : int32_t;

// The only class that calls the attribution SDK. Does nothing while "AttributionSdkEnabled" is off.
class AttributionSdkWrapper final : public Larkhill::Object {
    INJECTABLE();

  public:
    static Attribution::Sdk& Sdk();

    std::string ApiKey() const;
    std::string ApiSecret() const;
    void InitializeSdk(const std::string& apiKey, const std::string& apiSecret);
    void ReportEvent(const AttributionEvent& event);
    void ReportRevenue(const AttributionRevenueParameters& revenue);
    void SetTelemetryOptedOut(bool isOptedOut);
    void SetAge(int32_t years);
    void SetUnderage(bool isUnderage);
    void SetCustomerUserId(const std::string& userId);
    void SetGlobalProperty(const std::string& key, const std::string& value);

  private:
    // Guards every method that takes or returns SDK data; a new method needs the same check. Sdk
    // itself does not make it.
    bool IsEnabled() const;

    const INamedValueService* _namedValues = nullptr;
};

// Starts the SDK, and keeps it informed of the player's id, consent and age.
class AttributionSdkInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void SetCustomerUserId();
    void UpdateGdprSettings();
    // Ignores the status it receives, because UpdateAge reads the current state from _age.
    void OnAgeComplianceStatusChanged(const AgeComplianceStatus&) { UpdateAge(); }
    void UpdateAge();

    const INamedValueService* _namedValues = nullptr;
    AttributionSdkWrapper* _sdk = nullptr;
    const IIdentityProvider* _identity = nullptr;
    GameEventManager* _gameEvents = nullptr;
    const IGDPRConsent* _consent = nullptr;
    const IAgeCompliance* _age = nullptr;
};

}  // namespace Tallow
