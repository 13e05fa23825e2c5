#pragma once

#include <map>

#include "client/content/gameassets/DownloadObservers.h"
#include "client/telemetry/performance/PerformanceMetricsWrapper.h"

// Recorders that measure how long the boot, requests and downloads take.
namespace Tallow {

class INetworkStatsProvider;
class KestrelTagsCache;
struct HttpKitRequestTracker;
struct NetworkResponse;

// Measures how long the boot takes. The two Finish functions return null if their measurement was never
// started.
class BootLoadTimePerformanceMetricRecorder final : public Larkhill::Object,
                                                    public IInitializable,
                                                    public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override { _bootMonitors.clear(); }

    bool WasAgeGatePreviouslyPassed() const { return _wasAgeGatePreviouslyPassed; }
    Brindle::MonitorPointer FinishRecordingFirstBootToAgeGateLoadTime();
    void StartRecordingFirstBootFromAgeGateToTownLoadTime();
    Brindle::MonitorPointer FinishRecordingBootToTownLoadTime();

  private:
    Brindle::MonitorPointer Finish(const std::string& label);

    const KestrelTagsCache* _kestrelTags = nullptr;
    const INamedValueService* _namedValues = nullptr;
    std::map<std::string, Brindle::MonitorPointer> _bootMonitors;
    bool _wasAgeGatePreviouslyPassed = false;
};

// Reports how long requests take. Keeps the reports until PerformanceMetricsWrapper is initialized.
class RequestRecorder : public Larkhill::Object, public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    void OnAppReset() override;

  protected:
    void WaitForMetrics();
    void Send(Brindle::MonitorPointer monitor, Brindle::PerformanceMetricEventParameters parameters);

  private:
    void SendKeptReports();

    Brindle::PerformanceMetricsWrapper* _metrics = nullptr;
    GameEventManager* _gameEvents = nullptr;
    std::vector<std::pair<Brindle::MonitorPointer, Brindle::PerformanceMetricEventParameters>>
        _earlyNetworkRequests;
};

// Reports "network_request" for each attempt of each request, and logs the circumstances of failed attempts.
class HttpKitPerformanceMetricRecorder final : public RequestRecorder, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void CreateNetworkRequestMonitor(const HttpKitRequestTracker& tracker);
    void SendNetworkRequestTelemetry(const HttpKitRequestTracker& tracker, const NetworkResponse& response);

    INetworkStatsProvider* _requests = nullptr;
    std::map<int32_t, Brindle::MonitorPointer> _attempts;  // the running attempts, by request id
};

// Reports "engine_web_request" for each bundle that was downloaded from a remote server.
class EngineWebRequestPerformanceMetricRecorder final : public RequestRecorder,
                                                        public IBundleTransferObserver {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnTransferStarted(const std::string& address) override;
    void OnTransferEnded(const std::string& address, bool hasSucceeded) override;

  private:
    std::map<std::string, Brindle::MonitorPointer> _ongoingAssetRequests;
};

}  // namespace Tallow
