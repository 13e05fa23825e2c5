#pragma once

#include "client/persistence/files/Persister.h"
#include "client/UserAudioSettings.proto.h"

namespace Tallow {

// The name lacks the "/" of other records, so the file lies beside their folder: that is where players have
// it.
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
