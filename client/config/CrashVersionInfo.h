#pragma once

#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class GameDataModelProvider;
class GameEventManager;
class IConfigModel;

// Lets crash reports tell which overrides and which game data the client had.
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
