#pragma once

#include <string>
#include <vector>
#include "client/foundation/injection/Object.h"

class GameServerNetworkRequest;

namespace Tallow {

class IFileSystem;
class IPlayerDataStoreLocator;

// Keeps the calls that change the player's state, a file for each, until the server has answered them.
class GameServerNetworkRequestPersister final : public Larkhill::Object {
    INJECTABLE();

  public:
    void Save(const GameServerNetworkRequest& request);  // in a file that is named like the request's id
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
