#include "client/network/calls/GameServerNetworkRequestPersister.h"

#include <stdexcept>
#include "client/foundation/files/PlayerFiles.h"
#include "client/foundation/log/TallowLog.h"
#include "client/GameServerNetworkRequest.proto.h"
#include "client/persistence/files/IFilePaths.h"
#include "client/persistence/files/IFileSystem.h"

namespace Tallow {

INJECT_FIELDS(GameServerNetworkRequestPersister, Larkhill::Object, _playerDataStoreLocator, _fileSystem)

std::string GameServerNetworkRequestPersister::Folder() const {
    return _playerDataStoreLocator->GetBasePath() + "/GameServerNetworkRequests";
}

void GameServerNetworkRequestPersister::Save(const GameServerNetworkRequest& request) {
    PlayerFiles::Write(Folder() + "/" + request.Id(), request.SerializeAsString());
}

void GameServerNetworkRequestPersister::Delete(const std::string& fileName) {
    PlayerFiles::Delete(Folder() + "/" + fileName);
}

std::vector<std::pair<std::string, GameServerNetworkRequest>> GameServerNetworkRequestPersister::FindAll()
    const {
    std::vector<std::pair<std::string, GameServerNetworkRequest>> requests;
    if (!_fileSystem->DirectoryExists(Folder())) return requests;
    for (const std::string& path : _fileSystem->EnumerateFiles(Folder())) {
        try {
            GameServerNetworkRequest request;
            if (!request.ParseFromString(_fileSystem->LoadFileBinary(path)))
                throw std::runtime_error("It is no such message");
            requests.emplace_back(path.substr(path.rfind('/') + 1), std::move(request));
        } catch (const std::exception& failure) {
            TallowLog::Error(LogCategory::Network,
                             "Unable to load GameServerNetworkRequest: " + path + "\n" + failure.what());
        }
    }
    return requests;
}

}  // namespace Tallow
