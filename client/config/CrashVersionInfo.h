#pragma once

#include <string>

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class GameDataModelProvider;
class GameEventManager;
class IConfigModel;

// The assets stand above the configuration, and bind this.
class IAssetVersion {
  public:
    virtual std::string ManifestFileName() const = 0;
};

// Lets crash reports tell which overrides, assets and game data the client had.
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
