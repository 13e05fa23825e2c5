#include "client/gameflow/landing/LandingMusic.h"

#include "client/content/audio/GameSoundManager.h"
#include "client/ui/database/UIDatabaseProvider.h"

namespace Tallow {

void LandingMusic::Start() {
    const GameLandingMetaData& sound = Larkhill::Service<UIDatabaseProvider>().GetGameLandingMetaData();
    _soundBank.LoadAsset(sound.SoundBank, [music = sound.PlayMusicId](ResourceHandle) {
        Larkhill::Service<GameSoundManager>().PlayOptionalTallowAudioEvent(music.IdOrDefault());
    });
}

void LandingMusic::Stop() {
    if (!_soundBank.IsLoadingAsset())
        Larkhill::Service<GameSoundManager>().PlayOptionalTallowAudioEvent(
            Larkhill::Service<UIDatabaseProvider>().GetGameLandingMetaData().StopMusicId.IdOrDefault());
    _soundBank.CancelAndReleaseAll();
}

}  // namespace Tallow
