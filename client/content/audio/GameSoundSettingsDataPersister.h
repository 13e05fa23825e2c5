#pragma once

#include "client/persistence/files/Persister.h"
#include "client/UserAudioSettings.proto.h"

namespace Tallow {

// Stores the player's audio settings in a file. The file's path should begin with "/" (see
// GenericProtobufPersister). Because it does not, the file is beside the records folder instead of inside it.
// Do not change the path: the files of existing players are there.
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
