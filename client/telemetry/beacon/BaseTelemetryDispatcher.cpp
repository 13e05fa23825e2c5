#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

#include <algorithm>

#include "client/config/gamedata/GameDataModelProvider.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/IIdentityProvider.h"
#include "client/foundation/log/TallowLog.h"
#include "client/foundation/text/StringUtils.h"
#include "client/meta/progression/PlayerProgressionDataManager.h"
#include "client/sdkbridge/identity/IAgeCompliance.h"
#include "client/sdkbridge/identity/KestrelBridge_KeystonePersona.h"
#include "client/telemetry/beacon/IKestrelTracking.h"

namespace Tallow {

// Injects only _kestrelTracking. All other services are looked up whenever an event is created, because each
// of them is optional.
INJECT_FIELDS(BaseTelemetryDispatcher, Larkhill::Object, _kestrelTracking)

Larkhill::Event<const Tracking::BeaconEvent&>& BaseTelemetryDispatcher::EventPrepared() {
    static Larkhill::Event<const Tracking::BeaconEvent&> event;
    return event;
}

void BaseTelemetryDispatcher::SetContextHeader(const std::string& key, const std::string& value) {
    _kestrelTracking->SetContextAttribute(key, value);
}

void BaseTelemetryDispatcher::LogEvent(Tracking::BeaconEvent event) {
    SetHeaders();
    SetCommonContextHeaders();
    SetCoreParameters(event);
    EventPrepared()(event);
}

void BaseTelemetryDispatcher::TryLogEvent(const std::function<Tracking::BeaconEvent()>& makeEvent) {
    try {
        LogEvent(makeEvent());
    } catch (...) {
        TallowLog::Exception(LogCategory::Telemetry, std::current_exception(), this);
    }
}

uint32_t BaseTelemetryDispatcher::ToDuration(double count) {
    return count > 0 ? static_cast<uint32_t>(std::min<double>(count, UINT32_MAX)) : 0;
}

void BaseTelemetryDispatcher::SetCommonContextHeaders() {
    const auto* age = Larkhill::FindService<IAgeCompliance>();
    SetContextHeader("dob", age ? age->GetBirthdayForTracking() : UnknownValue);
    const auto* progression = Larkhill::FindService<PlayerProgressionDataManager>();
    if (progression && progression->PlayerProgressionInfo())
        SetContextHeader(Tracking::ContextParameters::TRACKING_BEACON_KEY_LEVEL,
                         std::to_string(progression->CurrentLevel()));
}

void BaseTelemetryDispatcher::SetCoreParameters(Tracking::BeaconEvent& event) const {
    JsonNode custom = JsonNode::Object();
    const auto setVersion = [&custom](const char* key, const std::string& version) {
        if (!StringExtensions::IsNullOrWhiteSpace(version)) custom.Set(key, version);
    };
    custom.Set("active_guild", UnknownValue);
    if (const auto* identity = Larkhill::FindService<IIdentityProvider>();
        identity && identity->IsIdentityAvailable())
        custom.Set("player_name", identity->CurrentPersona().displayName);
    if (const auto* gameData = Larkhill::FindService<GameDataModelProvider>();
        gameData && gameData->IsReady())
        setVersion("data_version", gameData->GameplayDatabaseVersion());
    if (const auto* server = Larkhill::FindService<IServerVersionProvider>())
        setVersion("server_version", server->ServerVersion());
    event.addCoreParameter("custom", custom);
}

}  // namespace Tallow
