#pragma once

#include <map>

#include "client/content/assets/AssetDownloadTelemetryInfo.h"
#include "client/content/assets/AssetRequest.h"
#include "client/content/gameassets/DownloadObservers.h"
#include "client/telemetry/beacon/BaseTelemetryDispatcher.h"

namespace Tallow {

class CheckpointStateDataSource;
class IGuidGenerator;
class IPlatformProvider;
class IServerClock;

// Reports the start and end of each asset request that has something to download. Each event also names the
// player's current checkpoint.
class AssetDownloadTelemetryDispatcher final : public BaseTelemetryDispatcher, public IAssetRequestTelemetry {
    INJECTABLE();

  public:
    std::shared_ptr<Vantor::LocatablesAssets::IActiveAssetRequestObserver> MakeObserver() override;
    void SendDownloadTelemetry(const Larkhill::AssetDownloadTelemetryInfo& info);

  private:
    friend class AssetRequestTelemetryObserver;

    std::string CheckpointAlias() const;

    const IServerClock* _serverClock = nullptr;
    const IPlatformProvider* _platformProvider = nullptr;
    IGuidGenerator* _guidGenerator = nullptr;
    Larkhill::Provider<CheckpointStateDataSource> _checkpointState;
};

class AssetRequestTelemetryObserver final : public Vantor::LocatablesAssets::IActiveAssetRequestObserver {
    using Request = Vantor::LocatablesAssets::ActiveAssetRequest;

  public:
    explicit AssetRequestTelemetryObserver(AssetDownloadTelemetryDispatcher& dispatcher)
        : _dispatcher(dispatcher) {}

    void NotifyAssetRequestCreated(Request& request) override;
    void NotifyAssetRequestCompleted(Request& request) override;

  private:
    struct TelemetryData {
        std::string RequestGuid;
        DateTime RequestStartTime;
        uint32_t CachedAssetsOnDiskCount = 0;
    };

    void Send(const Request& request, const TelemetryData& data, bool isStart);

    AssetDownloadTelemetryDispatcher& _dispatcher;
    std::map<uint32_t, TelemetryData> _requestToTelemetryData;
};

}  // namespace Tallow
