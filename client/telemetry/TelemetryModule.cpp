// One row a line.
#include "client/telemetry/TelemetryModule.h"

#include "client/telemetry/beacon/SmallDispatchers.h"

namespace Tallow {

void TelemetryModule::Configure() {
    BindConcreteType<SettingsTelemetryDispatcher>();
    BindConcreteType<DeeplinkTelemetryDispatcher>();
    BindConcreteType<HyperlinkTelemetryDispatcher>();
    BindConcreteType<FunnelTelemetryDispatcher>();
}

}  // namespace Tallow
