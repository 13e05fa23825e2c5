#include "app/Program.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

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
#include "engine/platform/DataPath.h"
#include "sdk/backend/auth/Auth.h"
#include "server/LocalServer.h"

namespace Tallow {

// Two programs on one folder would overwrite each other's records. The system frees it however we end. What
// lies in it is for this user alone, such as a birth date.
class Program::FolderLock {
  public:
    explicit FolderLock(const std::string& folder) {
        umask(077);
        std::filesystem::create_directories(folder);
        std::error_code ignored;  // earlier versions made this one readable for all
        std::filesystem::permissions(folder + "/personae", std::filesystem::perms::owner_all, ignored);
        // A game that can't save would only find out once it is played.
        const bool isWritable = faccessat(AT_FDCWD, folder.c_str(), W_OK, AT_EACCESS) == 0;
        _file = isWritable ? open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC) : -1;
        if (_file < 0)
            throw std::filesystem::filesystem_error("Can't use the data folder", folder,
                                                    std::error_code(errno, std::generic_category()));
        if (flock(_file, LOCK_EX | LOCK_NB) == 0) return;
        close(_file);
        throw RunsAlready("The game is running already with the data folder " + folder);
    }
    FolderLock(const FolderLock&) = delete;
    ~FolderLock() { close(_file); }

  private:
    int _file;
};

bool Program::IsRunningWith(const std::string& dataFolder) {
    const int folder = open(dataFolder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (folder < 0) return false;
    const bool isFree = flock(folder, LOCK_SH | LOCK_NB) == 0;
    close(folder);
    return !isFree;
}

Program::Program(Options options) : _lock(std::make_unique<FolderLock>(options.dataFolder)) {
    StoredProgress::RequireReadable(options.dataFolder);
    Engine::DataPath::Set(options.dataFolder);
    PlayerFiles::Recover();
    Preferences::Reload();
    Engine::Content::OpenShipped();

    _server = std::make_unique<GameServer::LocalServer>(
        GameServer::LocalServer::Options{.dataFolder = options.dataFolder + "/server",
                                         .content = std::move(options.content),
                                         .hasDevelopmentCalls = Tools != nullptr,
                                         .recordsRequests = options.recordsRequests});
    _auth = std::make_unique<Backend::Auth>(
        options.dataFolder + "/backend", _server->SignInKey(), [this] { return _server->Now(); },
        StoredProgress::LastPlayer(options.dataFolder));
    AppSettingsModel::Instance().GameServerBaseUrl = _server->GameServerBaseUrl();
    AppSettingsModel::Instance().CdnServerBaseUrl = _server->CdnServerBaseUrl();

    if (Tools) {
        const std::vector<Larkhill::Module*> modules = Tools->Begin();
        options.modules.insert(options.modules.begin(), modules.begin(), modules.end());
    }
    EntryPoint::ProgramModules = std::move(options.modules);
    EntryPoint::UsesOlderBoot = options.usesOlderBoot;
    Scenes::Load(SceneTrampoline::StartupScene);
}

Program::~Program() {
    // A frame takes away what the reset has destroyed; it also begins a boot that was on its way.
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
