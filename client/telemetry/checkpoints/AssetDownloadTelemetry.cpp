#include "client/telemetry/checkpoints/AssetDownloadTelemetry.h"

#include "client/foundation/time/TimeProviders.h"
#include "client/foundation/util/EnumUtil.h"
#include "client/foundation/util/GuidGenerator.h"
#include "client/foundation/util/PlatformProvider.h"
#include "client/meta/progression/checkpoints/CheckpointStateDataSource.h"
#include "client/telemetry/beacon/BeaconEvents.h"
#include "client/telemetry/checkpoints/CheckpointTelemetry.h"
#include "engine/content/Installation.h"

namespace Tallow {

INJECT_FIELDS(AssetDownloadTelemetryDispatcher, BaseTelemetryDispatcher, _serverClock, _platformProvider,
              _guidGenerator, _checkpointState)

std::shared_ptr<Vantor::LocatablesAssets::IActiveAssetRequestObserver>
AssetDownloadTelemetryDispatcher::MakeObserver() {
    return std::make_shared<AssetRequestTelemetryObserver>(*this);
}

void AssetDownloadTelemetryDispatcher::SendDownloadTelemetry(
    const Larkhill::AssetDownloadTelemetryInfo& info) {
    Tracking::BeaconDownloadEvent event(info.Id, info.DownloadType,
                                        Larkhill::EnumUtil::ToString(_platformProvider->GetPlatform()),
                                        info.Status);
    event.addRequiredParameterAsUInt("size", info.AssetSize);
    event.addParameterAsUInt("asset_count", info.AssetCount);
    event.addParameterAsUInt("cached_asset_count", info.CachedAssets, true);
    event.addParameterAsString("location", info.CheckpointAlias);
    if (info.StartTime)
        event.setDuration(ToDuration((_serverClock->Now() - *info.StartTime).TotalSeconds() + 0.5));
    LogEvent(std::move(event));
}

std::string AssetDownloadTelemetryDispatcher::CheckpointAlias() const {
    if (!_checkpointState->HasLoadedCheckpointData()) return "Checkpoint Data Not Loaded";
    const std::optional<ICheckpointInfo> checkpoint = _checkpointState->MainTrackCheckpoint();
    return CheckpointTelemetryDispatcher::MakeCheckpointStepAlias(checkpoint ? checkpoint->CheckpointId : -1);
}

void AssetRequestTelemetryObserver::NotifyAssetRequestCreated(Request& request) {
    if (request.DownloadSizeBytes < 1) return;
    const auto isCached = [](const auto& location) { return Engine::Content::DownloadSize({location}) == 0; };
    const TelemetryData& data = _requestToTelemetryData[request.Id()] = {
        _dispatcher._guidGenerator->NewGuid(), _dispatcher._serverClock->Now(),
        static_cast<uint32_t>(std::ranges::count_if(request.RequestedLocations(), isCached))};
    Send(request, data, true);
}

void AssetRequestTelemetryObserver::NotifyAssetRequestCompleted(Request& request) {
    if (const auto entry = _requestToTelemetryData.extract(request.Id());
        entry && request.DownloadSizeBytes > 0)
        Send(request, entry.mapped(), false);
}

void AssetRequestTelemetryObserver::Send(const Request& request, const TelemetryData& data, bool isStart) {
    _dispatcher.SendDownloadTelemetry(
        {data.RequestGuid, static_cast<uint32_t>(request.DownloadSizeBytes),
         static_cast<uint32_t>(request.RequestedLocations().size()), data.CachedAssetsOnDiskCount,
         request.Priority == ResourcePriority::VeryHigh, isStart, _dispatcher.CheckpointAlias(),
         isStart ? std::nullopt : std::optional(data.RequestStartTime)});
}

}  // namespace Tallow
