#pragma once

#include "client/content/audio/TallowAudioEvent.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/ui/interaction/ITallowSelectable.h"
#include "engine/controls/Button.h"

namespace Tallow {

class GameSoundManager;
class InputGate;

// The game's toggle: it asks the tutorial, rests during transitions and sounds, as the game's button does.
class TallowToggle final : public Larkhill::GameComponentOver<Engine::Toggle>, public ITallowSelectable {
    INJECTABLE();

  public:
    TallowAudioEvent SoundOnPress, SoundOnDeactivatedPress;
    OrderedListeners<> FlippedByPlayer;  // by a click or by the enter key: it has its new state by then

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        Toggle::Fields(f);
        f("SoundOnPress", &T::SoundOnPress)("SoundOnDeactivatedPress", &T::SoundOnDeactivatedPress);
        f("_ignoreAllowDenyList", &T::_ignoreAllowDenyList);
    }

    void OnPointerClick(const Engine::PointerEvent& event) override;  // flips before OnInteractSucceeded
    void OnSubmit(const Engine::PointerEvent& event) override;        // flips after it

  private:
    bool Admits(const Engine::PointerEvent& event, bool isClick);

    GameSoundManager* _soundManager = nullptr;
    InputGate* _gate = nullptr;
    bool _ignoreAllowDenyList = false;
};

}  // namespace Tallow
