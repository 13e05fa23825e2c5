#pragma once

#include "client/persistence/files/Persister.h"
#include "client/UserAudioSettings.proto.h"

namespace Tallow {

// Stores the player's audio settings. Other paths begin with "/", but don't change this one: existing players
// have files with this name.
class GameSoundSettingsDataPersister final : public GenericProtobufPersister<UserAudioSettings> {
  public:
    GameSoundSettingsDataPersister() : GenericProtobufPersister("game-sound-settings-data.local") {}

  protected:
    UserAudioSettings CreateDefaultInstance() const override {
        UserAudioSettings settings;
        settings.SetSFXVolume(100);
        settings.SetMusicVolume(100);
        return settings;
    }
};

}  // namespace Tallow
