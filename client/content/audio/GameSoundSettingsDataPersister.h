#pragma once

#include "client/persistence/files/Persister.h"
#include "client/UserAudioSettings.proto.h"

namespace Tallow {

// Unlike the names of other records, this one has no "/", so the file lies beside their folder. It has to
// stay there, because players already have it there.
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
