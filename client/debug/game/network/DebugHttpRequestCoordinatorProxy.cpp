#include "client/debug/game/network/DebugHttpRequestCoordinatorProxy.h"

#include "client/foundation/timers/ActionDelayer.h"
#include "client/network/http/HttpKitRequestCoordinator.h"

namespace Tallow {

INJECT_FIELDS(DebugHttpRequestCoordinatorProxy, Larkhill::Object, _coordinator, _actionDelayer)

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
        return _coordinator->Process(std::move(request));
    constexpr float kDelay = 0.2f;
    _actionDelayer->DelayAction(
        [request, response = *std::exchange(_response, {})] { request->OnRequestFinished(response); },
        kDelay);
    return ++_coordinator->TotalRequestsMadeCount;
}

bool DebugHttpRequestCoordinatorProxy::Cancel(int32_t requestId) { return _coordinator->Cancel(requestId); }

}  // namespace Tallow
