// Components that make a sound when something happens to their object, or in the game.

#include "client/content/audio/GameSoundManager.h"
#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/injection/Injector.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

class SoundTrigger : public Larkhill::GameComponent {
    INJECTABLE(Larkhill::GameComponent, _gameSoundManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_tallowAudioEvent", &T::_tallowAudioEvent)("_playOnce", &T::_playOnce);
    }

  protected:
    void TryToPlay() {
        if (!_tallowAudioEvent.PlaySound || !_gameSoundManager || !Larkhill::Injector::Instance()) return;
        _gameSoundManager->PlayTallowAudioEvent(_tallowAudioEvent.Id);
        _tallowAudioEvent.PlaySound = !_playOnce;
    }

    GameSoundManager* _gameSoundManager = nullptr;
    TallowAudioEvent _tallowAudioEvent;
    bool _playOnce = false;
    bool _hasStarted = false;
};

class PlaySoundOnEnable final : public SoundTrigger {
  public:
    void OnStart() override {
        _hasStarted = true;
        TryToPlay();
    }
    void OnEnabled() override {
        if (_hasStarted) TryToPlay();
    }
};

class PlaySoundOnDisable final : public SoundTrigger {
  public:
    void OnStart() override { _hasStarted = true; }
    void OnDisabled() override {
        if (_hasStarted) TryToPlay();
    }
};

class PlaySoundOnEvent final : public SoundTrigger {
    INJECTABLE(SoundTrigger, _gameEventManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SoundTrigger::Fields(f);
        f("_gameEventName", &T::_gameEventName);
    }

    void OnCreated() override {
        if (const auto* event =
                _gameEventManager ? _gameEventManager->GetGameEventByName(_gameEventName) : nullptr)
            Subscribe<&PlaySoundOnEvent::TryToPlay>(_gameEventManager, *event, this);
    }

  private:
    GameEventManager* _gameEventManager = nullptr;
    std::string _gameEventName;
};

AUTHORED(PlaySoundOnEnable);
AUTHORED(PlaySoundOnDisable);
AUTHORED(PlaySoundOnEvent);

}  // namespace Tallow
