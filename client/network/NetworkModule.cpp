#include "client/network/NetworkModule.h"

#include "client/network/account/BootPlayerStateApi.h"
#include "client/network/account/ClientVariablesApi.h"
#include "client/network/account/ClientVariablesModel.h"
#include "client/network/account/RegistrationApi.h"
#include "client/network/account/RequirementsApi.h"
#include "client/network/account/ToSApi.h"
#include "client/network/calls/BootGameServerRetryProcessor.h"
#include "client/network/calls/GameServerNetworkRequestPersister.h"
#include "client/network/calls/GameServerRequestHeaderGenerator.h"
#include "client/network/calls/ServerApiUriProvider.h"
#include "client/network/calls/ServerClock.h"
#include "client/network/connectivity/NetworkConnectivityMonitor.h"
#include "client/network/connectivity/NetworkInitialization.h"
#include "client/network/http/HttpModule.h"
#include "client/network/session/CrashReportPlayerSessionAppender.h"
#include "client/network/session/LatestGameDataManifestHolder.h"
#include "client/network/session/NetworkRequestDependencyCoordinator.h"
#include "client/network/session/PlayerSessionDataModel.h"
#include "client/network/session/PlayerSessionManager.h"
#include "client/network/session/SessionInitializeApi.h"

namespace Tallow {

void NetworkModule::Configure() {
    Install<HttpModule>();

    BindInterfaceFromTo<IServerClock, ServerClock>();
    BindInterfaceFromTo<ITimeProvider, MutableTimeProvider>();
    BindConcreteType<ServerApiUriProvider>();
    BindConcreteType<GameServerRequestHeaderGenerator>();
    BindConcreteType<NetworkCallQueuer>();
    BindConcreteType<GameServerNetworkRequestPersister>();
    BindConcreteType<BootGameServerRetryProcessor>();

    BindConcreteType<PlayerSessionDataModel>();
    BindConcreteType<NetworkRequestDependencyCoordinator>();
    BindConcreteType<LatestGameDataManifestHolder>();
    BindConcreteType<SessionInitializeApi>();
    BindConcreteType<PlayerSessionManager>();
    BindInterfaceFromTo<ICrashReportPlayerSessionAppender, CrashReportPlayerSessionAppender>();

    BindConcreteType<GameApiResponseParser>();
    BindInterfaceFromTo<IGameStateParser, ClientVariablesModel>(Scope::SINGLETON, "ClientVariablesGameState")
        .AndShareBindingWith<ClientVariablesModel>();
    BindConcreteType<ClientVariablesApi>();
    BindConcreteType<ClientVariablesManager>();
    BindConcreteType<RegistrationApi>();
    BindConcreteType<SetNameApi>();
    BindConcreteType<ToSApi>();
    BindConcreteType<RequirementsApi>();
    BindConcreteType<BootPlayerStateApi>();
    BindConcreteType<BootPlayerStateInitializer>();

    BindConcreteType<NetworkConnectivityMonitor>();
    BindConcreteType<NetworkStatusCheck>();
    BindConcreteType<NetworkInitialization>();
}

}  // namespace Tallow
