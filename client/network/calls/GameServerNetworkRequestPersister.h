#pragma once

#include <string>
#include <vector>
#include "client/foundation/injection/Object.h"

class GameServerNetworkRequest;

namespace Tallow {

class IFileSystem;
class IPlayerDataStoreLocator;

// Stores calls to the game server, each in a file of its own, so that the next boot can send those again that
// have not succeeded.
class GameServerNetworkRequestPersister final : public Larkhill::Object {
    INJECTABLE();

  public:
    // Stores the request in a file that is named after the request's id.
    void Save(const GameServerNetworkRequest& request);
    void Delete(const std::string& fileName);
    // Returns the stored requests with the names of their files. A file that cannot be read is logged, and
    // stays.
    std::vector<std::pair<std::string, GameServerNetworkRequest>> FindAll() const;

  private:
    std::string Folder() const;

    const IPlayerDataStoreLocator* _playerDataStoreLocator = nullptr;
    const IFileSystem* _fileSystem = nullptr;
};

}  // namespace Tallow
