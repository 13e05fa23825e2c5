#include "client/debug/game/network/DebugHttpRequestCoordinatorProxy.h"

#include "client/foundation/timers/ActionDelayer.h"

namespace Tallow {

INJECT_FIELDS(DebugHttpRequestCoordinatorProxy, HttpKitRequestCoordinator, _answerDelayer)

void DebugHttpRequestCoordinatorProxy::SetOverrideForNextNetworkResponse(NetworkResponse response) {
    _response = std::move(response);
    _path.reset();
}

void DebugHttpRequestCoordinatorProxy::SetNetworkResponseOverrideForUri(NetworkResponse response,
                                                                        const Uri& uri) {
    _response = std::move(response);
    _path = uri.AbsolutePath();
}

int32_t DebugHttpRequestCoordinatorProxy::Process(std::shared_ptr<NetworkRequest> request) {
    if (!_response || (_path && *_path != request->Uri.AbsolutePath()))
        return HttpKitRequestCoordinator::Process(std::move(request));
    constexpr float kDelay = 0.2f;
    _answerDelayer->DelayAction(
        [request, response = *std::exchange(_response, {})] { request->OnRequestFinished(response); },
        kDelay);
    return ++TotalRequestsMadeCount;
}

}  // namespace Tallow
