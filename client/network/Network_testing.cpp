#include "client/network/Network_testing.h"

#include "client/foundation/propagation/DataPropagationEventDispatcher.h"
#include "client/foundation/timers/ActionDelayer.h"
#include "client/foundation/timers/TimerManager.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/namedvalues/NamedValueLayers.h"
#include "client/namedvalues/NamedValueModule.h"
#include "client/network/NetworkModule.h"
#include "client/network/session/PlayerSessionManager.h"
#include "client/network/session/SessionInitializeApi.h"
#include "sdk/backend/auth/IdToken.h"

namespace Tallow {

void TestSignIn::SignInAnonymously(Larkhill::Callback<> authenticated) {
    Backend::Auth::Default().SignInAnonymously([](const auto&) {});
    Refresh([this, authenticated = std::move(authenticated)]() mutable {
        authenticated();
        OnAuthenticated();
    });
}

void TestSignIn::Refresh(Larkhill::Callback<> refreshed) {
    Backend::Auth::Default().GetIdToken(Larkhill::Action<const Backend::Auth::Result&>(
        this, [this, asked = DateTime::UtcNow(),
               refreshed = std::move(refreshed)](const Backend::Auth::Result& token) mutable {
            _idToken = token.value;
            _expiry = asked + TimeSpan::FromSeconds(Backend::IdToken::kLifetime);
            refreshed();
        }));
}

NetworkTest::NetworkTest(GameServer::ServerContent content) : _content(std::move(content)) {
    RestartServer();
}

NetworkTest::~NetworkTest() {
    Stop();
    for (const TallowError& error : router.errors)
        ADD_FAILURE() << error.ToString();
    static_cast<IAppSettingsModel&>(AppSettingsModel::Instance()) = {};
}

void NetworkTest::RestartServer() {
    server = std::make_unique<GameServer::LocalServer>(
        GameServer::LocalServer::Options{.dataFolder = dataFolder.Path() + "/server",
                                         .content = _content,
                                         .hasDevelopmentCalls = true,
                                         .recordsRequests = true});
    _auth = std::make_unique<Backend::Auth>(dataFolder.Path() + "/backend", server->SignInKey(),
                                            [this] { return server->Now(); });
    AppSettingsModel::Instance().GameServerBaseUrl = server->GameServerBaseUrl();
    AppSettingsModel::Instance().CdnServerBaseUrl = server->CdnServerBaseUrl();
}

void NetworkTest::StartClient(const Larkhill::TestModule::Configuration& configure) {
    Start([&](Larkhill::TestModule& module) {
        module.Install<NamedValueModule>();
        module.Install<NetworkModule>();
        module.BindInterfaceFromTo<IDataPropagationEventDispatcher, DataPropagationEventDispatcher>()
            .AndShareBindingWith<DataPropagationEventDispatcher>();
        module.BindInterfaceFromTo<IBackendAuthenticationProvider, TestSignIn>();
        module.BindInterfaceToInstance<IErrorRouter>(router);
        module.BindInterfaceToInstance<IKestrelNetwork>(deviceNetwork);
        module.BindInterfaceToInstance<IBattleState>(battleState);
        if (configure) configure(module);
    });
    Run(Get<AppSettingsNamedValueLayer>());
    Run(Get<TimerManager>());
    Run(Get<ActionDelayer>());
    Run(Get<DataPropagationEventDispatcher>());
}

void NetworkTest::OpenSession() {
    const auto isOpen = std::make_shared<bool>();
    Get<IBackendAuthenticationProvider>().SignInAnonymously({});
    Get<SessionInitializeApi>().CreateSessionToken([isOpen] { *isOpen = true; });
    ASSERT_TRUE(StepUntil([&] { return *isOpen; }));
    Run(Get<PlayerSessionManager>());
}

void NetworkTest::Run(IInitializable& step) {
    const auto isDone = std::make_shared<bool>();
    step.Initialize([isDone] { *isDone = true; });
    ASSERT_TRUE(StepUntil([&] { return *isDone; }));
}

}  // namespace Tallow
