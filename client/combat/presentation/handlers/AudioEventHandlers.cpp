// Components that play the sounds of a unit. Only templates create them, so they have no header.

#include "client/combat/presentation/audio/IPuppetAudioManager.h"
#include "client/combat/presentation/handlers/EventRows.h"
#include "client/combat/presentation/handlers/PuppetStateChangeController.h"
#include "client/content/audio/GameSoundManager.h"
#include "client/content/gameassets/AssetLoaders.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Plays a sound when the unit appears, dies or is removed, and for the audio events of its clips.
class PuppetAudioPlayer final : public Engine::Component,
                                public IPuppetAudioEventHandler,
                                public IPuppetAudioHandler,
                                public IPuppetResourceSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_soundBank", &T::_soundBank)("_additionalSoundBanks", &T::_additionalSoundBanks);
        f("_introAudioId", &T::_introAudioId)("_exitAudioId", &T::_exitAudioId)("_audioEventMaps",
                                                                                &T::_audioEventMaps);
    }

    void StartAudio() override { Play(_introAudioId); }
    void StopAudio() override { Play(_exitAudioId); }
    void TriggerAudioEvent(PuppetEvent event) override {
        for (const AudioEventMap& map : _audioEventMaps)
            if (map.TriggeringEvent == event) Play(map.AudioId);
    }

    void AddResourceIds(std::set<std::string>& resourceIds) const override {
        if (!_soundBank.value.empty()) resourceIds.insert(_soundBank.value);
        for (const Engine::AssetAddress& bank : _additionalSoundBanks)
            if (!bank.value.empty()) resourceIds.insert(bank.value);
    }

  private:
    struct AudioEventMap {
        PuppetEvent TriggeringEvent = PuppetEvent::ResetVisuals;
        TallowAudioEvent AudioId;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("TriggeringEvent", &T::TriggeringEvent)("AudioId", &T::AudioId);
        }
    };

    void Play(const TallowAudioEvent& sound) {
        if (_audioManager) _audioManager->PlayPuppetAudioEvent(sound.IdOrDefault(), *_puppet);
    }

    Engine::AssetAddress _soundBank;
    std::vector<Engine::AssetAddress> _additionalSoundBanks;
    TallowAudioEvent _introAudioId, _exitAudioId;
    EventRows<AudioEventMap, &AudioEventMap::TriggeringEvent> _audioEventMaps;
};
AUTHORED(PuppetAudioPlayer);

// Sets an audio switch for each visual event that has one, so that the unit's sounds fit its new look.
class PuppetAudioSwitchSetter final : public Engine::Component,
                                      public IPuppetVisualEventHandler,
                                      public IPuppetAudioHandler {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_switchMappings", &T::_switchMappings);
    }

    void TriggerVisualEvent(PuppetEvent event, bool) override {
        for (const UnitStateToAudioSwitchMapping& mapping : _switchMappings)
            if (mapping.VisualEvent == event && _audioManager)
                _audioManager->SetSwitch(mapping.Switch.EngineIdOrDefault(), *_puppet);
    }

  private:
    struct UnitStateToAudioSwitchMapping {
        PuppetEvent VisualEvent = PuppetEvent::ResetVisuals;
        TallowAudioSwitchReference Switch;

        template <class T>
        static void Fields(Engine::FieldList<T>& f) {
            f("VisualEvent", &T::VisualEvent)("Switch", &T::Switch);
        }
    };

    std::vector<UnitStateToAudioSwitchMapping> _switchMappings;
};
AUTHORED(PuppetAudioSwitchSetter);

// Plays the sound that a clip's event names directly.
class PlaySoundOnAnimatorEvent final : public Larkhill::GameComponent {
    INJECTABLE(Larkhill::GameComponent, _gameSoundManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("PlaySound", &T::PlaySound);
    }

    void PlaySound(int32_t eventId) { _gameSoundManager->PlayTallowAudioEvent(eventId); }

  private:
    GameSoundManager* _gameSoundManager = nullptr;
};
AUTHORED(PlaySoundOnAnimatorEvent);

}  // namespace Tallow
