#pragma once

#include "client/persistence/files/Persister.h"
#include "client/UserAudioSettings.proto.h"

namespace Tallow {

// Stores the player's audio settings. The path lacks the "/" with which it should begin (see
// GenericProtobufPersister), so the file is beside the records folder. Don't add it, because existing players
// have their files there.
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
