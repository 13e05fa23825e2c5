#pragma once

#include "client/network/http/HttpKitRequestCoordinator.h"

namespace Tallow {

// An HTTP request coordinator that can answer one request itself instead of sending it. A new response
// replaces one that has not been used.
class DebugHttpRequestCoordinatorProxy final : public HttpKitRequestCoordinator {
    INJECTABLE();

  public:
    void SetOverrideForNextNetworkResponse(NetworkResponse response);
    // Answers the next request whose path is that of `uri`.
    void SetNetworkResponseOverrideForUri(NetworkResponse response, const Uri& uri);

    int32_t Process(std::shared_ptr<NetworkRequest> request) override;

  private:
    ActionDelayer* _answerDelayer = nullptr;
    std::optional<NetworkResponse> _response;
    std::optional<std::string> _path;
};

}  // namespace Tallow
