#pragma once

#include "client/network/http/HttpKitRequestCoordinator.h"

namespace Tallow {

// A coordinator that can answer one request itself. Another answer replaces one that
// waits.
class DebugHttpRequestCoordinatorProxy final : public HttpKitRequestCoordinator {
    INJECTABLE();

  public:
    void SetOverrideForNextNetworkResponse(NetworkResponse response);
    void SetNetworkResponseOverrideForUri(NetworkResponse response,
                                          const Uri& uri);  // for the next with its path

    int32_t Process(std::shared_ptr<NetworkRequest> request) override;

  private:
    ActionDelayer* _answerDelayer = nullptr;
    std::optional<NetworkResponse> _response;
    std::optional<std::string> _path;
};

}  // namespace Tallow
