// Keep each binding on a line of its own, so that branches merge without conflicts.
#include "client/telemetry/TelemetryModule.h"

#include "client/meta/economy/energyscreen/EnergyAcquisitionTelemetryDispatcher.h"
#include "client/telemetry/AnalyticsModule.h"
#include "client/telemetry/beacon/SmallDispatchers.h"
#include "client/telemetry/checkpoints/AssetDownloadTelemetry.h"
#include "client/telemetry/checkpoints/CheckpointTelemetry.h"
#include "client/telemetry/pageviews/PageViewTelemetry.h"

namespace Tallow {

void TelemetryModule::Configure() {
    // Brings in the analytics and attribution bindings, so whoever installs this module needs no
    // separate Install for them.
    Install<AnalyticsModule>();
    // The dispatcher can be requested by its own type or as IAssetRequestTelemetry. A second,
    // separate binding for the interface would no longer share this one.
    BindConcreteType<AssetDownloadTelemetryDispatcher>().AndShareBindingWith<IAssetRequestTelemetry>();
    BindConcreteType<CheckpointTelemetryProvider>();
    BindConcreteType<CheckpointTelemetryDispatcher>();
    BindConcreteType<PageViewTelemetryProvider>();
    // As above, code that depends on the interface alone gets the binding of the concrete
    // dispatcher.
    BindConcreteType<PageViewTelemetryDispatcher>().AndShareBindingWith<IPageViewTelemetryDispatcher>();
    BindConcreteType<SettingsTelemetryDispatcher>();
    BindConcreteType<DeeplinkTelemetryDispatcher>();
    BindConcreteType<HyperlinkTelemetryDispatcher>();
    BindConcreteType<FunnelTelemetryDispatcher>();
    BindConcreteType<EnergyAcquisitionTelemetryDispatcher>();
}

}  // namespace Tallow
