#pragma once

#include "client/network/http/IHttpRequestCoordinator.h"

namespace Tallow {

class ActionDelayer;
class HttpKitRequestCoordinator;

// Stands before the real coordinator, and can answer one request itself. Another answer replaces one that
// waits.
class DebugHttpRequestCoordinatorProxy final : public Larkhill::Object, public IHttpRequestCoordinator {
    INJECTABLE();

  public:
    void SetOverrideForNextNetworkResponse(NetworkResponse response);
    void SetNetworkResponseOverrideForUri(NetworkResponse response,
                                          const Uri& uri);  // for the next with its path

    int32_t Process(std::shared_ptr<NetworkRequest> request) override;
    bool Cancel(int32_t requestId) override;

  private:
    HttpKitRequestCoordinator* _coordinator = nullptr;
    ActionDelayer* _actionDelayer = nullptr;
    std::optional<NetworkResponse> _response;
    std::optional<std::string> _path;
};

}  // namespace Tallow
