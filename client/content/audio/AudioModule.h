#pragma once

#include "client/foundation/injection/Module.h"
#include "client/foundation/steps/IInitializable.h"

namespace Tallow {

class GameSoundManager;
class IAssetManager;

// The boot's step that loads the table of sounds and starts the sound manager. It runs once the asset system
// has started.
class AudioInitialization final : public Larkhill::Object, public IInitializable {
    INJECTABLE();

  public:
    void Initialize(Larkhill::Callback<> onInitialized) override;

  private:
    IAssetManager* _assetManager = nullptr;
    GameSoundManager* _gameSoundManager = nullptr;
};

class AudioModule final : public Larkhill::Module {
  protected:
    void Configure() override;
};

}  // namespace Tallow
