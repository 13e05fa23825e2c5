#pragma once

#include "client/network/http/HttpKitRequestCoordinator.h"

namespace Tallow {

// Lets a developer choose the response to a later request. That request is not sent. If the developer chooses
// twice before it, only the later response is used.
class DebugHttpRequestCoordinatorProxy final : public HttpKitRequestCoordinator {
    INJECTABLE();

  public:
    void SetOverrideForNextNetworkResponse(NetworkResponse response);
    // Chooses the response to the next request that has the same path as `uri`.
    void SetNetworkResponseOverrideForUri(NetworkResponse response, const Uri& uri);

    int32_t Process(std::shared_ptr<NetworkRequest> request) override;

  private:
    ActionDelayer* _answerDelayer = nullptr;
    std::optional<NetworkResponse> _response;
    std::optional<std::string> _path;
};

}  // namespace Tallow
