#pragma once

#include <map>

#include "client/foundation/injection/ILifecycleAware.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/network/http/HttpClient.h"
#include "client/network/http/IHttpRequestCoordinator.h"

namespace Tallow {

class ActionDelayer;
class IFrameEventNotifierSystem;

// Sends requests through the HttpClient. Call Initialize if the requests in progress must be aborted when the
// program ends; everything else works without it. Callbacks in this class must capture a request's id and not
// its address, because the request may be cancelled before they run.
class HttpKitRequestCoordinator : public Larkhill::Object,
                                  public IHttpRequestCoordinator,
                                  public INetworkStatsProvider,
                                  public IInitializable,
                                  public Larkhill::ILifecycleAware {
    INJECTABLE();

  public:
    int32_t Process(std::shared_ptr<NetworkRequest> request) override;
    bool Cancel(int32_t requestId) override;

    void Initialize(Larkhill::Callback<> onInitialized) override;
    void OnAppReset() override { CancelAll(); }

  private:
    struct Tracker : HttpKitRequestTracker {
        HttpClient::TransferId Transfer = 0;
        bool IsWaitingForRetry = false;
        bool IsCancelled = false;
    };

    std::shared_ptr<Tracker> Find(int32_t id) const;
    void ProcessWhenReady(const Tracker& tracker);
    void CreateAndSendRequest(int32_t id);
    void OnDownloadProgress(int32_t id, int64_t soFar, int64_t expected);
    void OnRequestFinished(int32_t id, NetworkResponse response);
    static bool ShouldRetry(const Tracker& tracker, const NetworkResponse& response);
    void ScheduleRetry(Tracker& tracker);
    void StartRetry(int32_t id);
    void CancelAll();

    IFrameEventNotifierSystem* _frames = nullptr;
    ActionDelayer* _actionDelayer = nullptr;
    std::map<int32_t, std::shared_ptr<Tracker>> _requests;
};

}  // namespace Tallow
