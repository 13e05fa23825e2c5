#include "client/network/http/HttpModule.h"

#include "client/network/http/HttpKitRequestCoordinator.h"
#include "client/network/http/NetworkRequestFactory.h"

namespace Tallow {

void HttpModule::Configure() {
    BindInterfaceFromTo<IHttpRequestCoordinator, HttpKitRequestCoordinator>()
        .AndShareBindingWith<INetworkStatsProvider>()
        .AndShareBindingWith<HttpKitRequestCoordinator>();
    BindInterfaceFromTo<INetworkRequestFactory, NetworkRequestFactory>();
}

}  // namespace Tallow
