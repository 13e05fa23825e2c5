/*
 * Turns three energy events into telemetry of one common shape. Initialize subscribes a handler to
 * each event, the handler adds the fixed name of the choice, and LogChoice builds the beacon event
 * and passes it to LogEvent. No state is kept between events, so each choice is reported by
 * itself.
 */
#include "client/meta/economy/energyscreen/EnergyAcquisitionTelemetryDispatcher.h"

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/time/TimeConversion.h"

namespace Tallow {

INJECT_FIELDS(EnergyAcquisitionTelemetryDispatcher, BaseTelemetryDispatcher, _gameEventManager)

void EnergyAcquisitionTelemetryDispatcher::Initialize(Larkhill::Callback<> onInitialized) {
    using Self = EnergyAcquisitionTelemetryDispatcher;
    // All three subscriptions are made before onInitialized runs, so no choice made after that
    // callback is missed.
    Subscribe<&Self::OnEnergyPurchased>(_gameEventManager, GameEvents::Energy::EnergyPurchased, this);
    Subscribe<&Self::OnEnergyAdWatch>(_gameEventManager, GameEvents::Energy::EnergyAdWatch, this);
    Subscribe<&Self::OnCancelled>(_gameEventManager, GameEvents::Energy::EnergyAcquisitionCancelled, this);
    onInitialized();
}

void EnergyAcquisitionTelemetryDispatcher::LogChoice(std::string_view energyType, const char* option) {
    // The id comes from the UTC clock, so it needs no stored counter, but two calls at the same
    // clock reading would share it.
    const int64_t messageId = TimeConversion::FromDateTimeToFileTime(DateTime::UtcNow());
    Tracking::BeaconEvent event("soc_message");
    event.addRequiredParameterAsString("type", "out_of_currency_message");
    event.addRequiredParameterAsString("status", "received");
    event.addRequiredParameterAsString("service", "ui_system");
    event.addParameterAsString("content", std::string(energyType));
    event.addParameterAsString("msg_id", std::to_string(messageId));
    event.addParameterAsString("option", option);
    LogEvent(std::move(event));
}

}  // namespace Tallow
