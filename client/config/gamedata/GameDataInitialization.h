#pragma once

#include <deque>
#include <vector>
#include "client/config/gamedata/GameDataModel.h"
#include "client/foundation/steps/IInitializable.h"
#include "client/foundation/util/Uri.h"
#include "client/persistence/files/RecordFile.h"

class DeploymentManifest;

namespace Tallow {

class GameDataModelProvider;
class GameEventManager;
class IErrorRouter;
class IFilePaths;
class IFileSystem;
class INamedValueService;
class LatestGameDataManifestHolder;
struct GameDataPartKind;

// The step of the boot that loads the game data, once the session has begun. It reads the parts that the
// manifest names from the cache, where each version of a part has its own file, and downloads the missing
// parts. Then it publishes all parts. If nothing is to be downloaded, it calls back at once.
class GameDataInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    struct Part {
        const GameDataPartKind* kind;
        Uri location;
        RecordFile cache;
    };

    std::string CacheFolder() const;
    std::vector<Part> PartsOf(const DeploymentManifest& manifest) const;
    bool TryLoadCachedPart(const Part& part);
    void Proceed();
    void OnDownloaded(const Part& part, const std::string& bytes);
    void PurgeUnusedFiles(const DeploymentManifest& manifest);

    const LatestGameDataManifestHolder* _manifestHolder = nullptr;
    GameDataModelProvider* _provider = nullptr;
    GameEventManager* _gameEvents = nullptr;
    const INamedValueService* _namedValues = nullptr;
    IErrorRouter* _errorRouter = nullptr;
    const IFilePaths* _filePaths = nullptr;
    IFileSystem* _fileSystem = nullptr;

    GameDataModel _model;
    std::deque<Part> _queuedDownloads;
    int32_t _inFlightDownloads = 0;  // includes failed downloads, because the player may retry them
    Larkhill::Callback<> _onComplete;
    bool _inProgress = false;
};

}  // namespace Tallow
