#include "app/Program.h"

#include <utility>

#include "app/StoredProgress.h"
#include "client/boot/lifecycle/EntryPoint.h"
#include "client/boot/lifecycle/LifecycleController.h"
#include "client/foundation/files/PlayerFileFlusher.h"
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/Scenes.h"
#include "client/foundation/lifecycle/SceneTrampoline.h"
#include "client/foundation/preferences/Preferences.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/sdkbridge/core/KestrelSdk.h"
#include "engine/content/Installation.h"
#include "engine/core/Frame.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/Assets.h"
#include "engine/platform/DataPath.h"
#include "sdk/backend/auth/Auth.h"
#include "server/LocalServer.h"

namespace Tallow {

Program::Program(Options options) : _folder(std::move(options.folder)) {
    const std::string& dataFolder = _folder.Path();
    StoredProgress::RequireReadable(dataFolder);
    Engine::DataPath::Set(dataFolder);
    PlayerFiles::Recover();
    Preferences::Reload();
    Engine::Content::OpenShipped();
    Engine::Content::RequireShippedBundles();
    // Throws if the startup scene is damaged. Scenes::Load would only log this, and the window would stay black.
    Engine::Assets::Load(std::string("scene.") + SceneTrampoline::StartupScene);

    _server = std::make_unique<GameServer::LocalServer>(
        GameServer::LocalServer::Options{.dataFolder = dataFolder + "/server",
                                         .content = std::move(options.content),
                                         .hasDevelopmentCalls = Tools != nullptr,
                                         .recordsRequests = options.recordsRequests});
    _auth = std::make_unique<Backend::Auth>(
        dataFolder + "/backend", _server->SignInKey(), [this] { return _server->Now(); },
        StoredProgress::LastPlayer(dataFolder));
    AppSettingsModel::Instance().GameServerBaseUrl = _server->GameServerBaseUrl();
    AppSettingsModel::Instance().CdnServerBaseUrl = _server->CdnServerBaseUrl();

    if (Tools) {
        const std::vector<Larkhill::Module*> modules = Tools->Begin();
        options.modules.insert(options.modules.begin(), modules.begin(), modules.end());
    }
    EntryPoint::ProgramModules = std::move(options.modules);
    EntryPoint::UsesFullBoot = options.usesFullBoot;
    Scenes::Load(SceneTrampoline::StartupScene);
}

Program::~Program() {
    // Engine::Step may start a pending boot. So reset the client until no injector is left.
    do {
        if (auto* lifecycle = Larkhill::FindService<LifecycleController>()) lifecycle->ResetClient();
        Engine::Step(0);
    } while (Larkhill::Injector::Instance());
    while (!Engine::SceneObject::Roots().empty())
        Engine::DestroyNow(*Engine::SceneObject::Roots().front());

    KestrelSdk::NotifyApplicationQuit();
    PlayerFileFlusher::SaveEverything();
    EntryPoint::ProgramModules.clear();
    _auth.reset();
    _server.reset();
    if (Tools) Tools->End();
}

}  // namespace Tallow
