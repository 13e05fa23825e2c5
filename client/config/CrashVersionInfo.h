#pragma once

#include <string>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class GameDataModelProvider;
class GameEventManager;
class IConfigModel;

// Provides the version of the assets. CrashKeysModule binds the implementation, because the folder
// client/config must not depend on the assets.
class IAssetVersion {
  public:
    virtual std::string ManifestFileName() const = 0;
};

// Adds the versions of the overrides, the assets and the game data to crash reports.
class CrashVersionInfo final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    void OnGameDataVersionUpdated();

    const IConfigModel* _configModel = nullptr;
    const GameDataModelProvider* _gameData = nullptr;
    GameEventManager* _gameEvents = nullptr;
};

}  // namespace Tallow
