#pragma once

#include <string>

#include "client/foundation/injection/Object.h"

namespace Tallow {

class IFilePaths {
  public:
    // The records folder: "Persistence" in the data path, without a separator at its end.
    virtual const std::string& PersistentDataPath() const = 0;
};

// Returns the records folder in Engine::DataPath. Only the constructor reads that path, so a later change of
// it has no effect.
class DefaultFilePaths final : public Larkhill::Object, public IFilePaths {
  public:
    DefaultFilePaths();
    const std::string& PersistentDataPath() const override { return _persistentDataPath; }

  private:
    std::string _persistentDataPath;
};

class IPlayerDataStoreLocator {
  public:
    // The folder of the player who is signed in. Throws if nobody is signed in.
    virtual std::string GetBasePath() const = 0;
};

class IIdentityProvider;

class PlayerDataStoreLocator final : public Larkhill::Object, public IPlayerDataStoreLocator {
    INJECTABLE();

  public:
    std::string GetBasePath() const override;

  private:
    const IFilePaths* _filePaths = nullptr;
    Larkhill::Provider<IIdentityProvider> _identityProvider;
};

}  // namespace Tallow
