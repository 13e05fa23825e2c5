#pragma once

#include "client/content/audio/TallowAudioEvent.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/ui/interaction/ITallowSelectable.h"
#include "engine/controls/Button.h"

namespace Tallow {

class GameSoundManager;
class InputGate;

// The game's toggle. Like TallowButton, it obeys the tutorial, ignores input in transitions and plays sounds.
class TallowToggle final : public Larkhill::GameComponentOver<Engine::Toggle>, public ITallowSelectable {
    INJECTABLE();

  public:
    TallowAudioEvent SoundOnPress, SoundOnDeactivatedPress;
    OrderedListeners<> FlippedByPlayer;  // raised after a click or the enter key has changed IsOn()

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        Toggle::Fields(f);
        f("SoundOnPress", &T::SoundOnPress)("SoundOnDeactivatedPress", &T::SoundOnDeactivatedPress);
        f("_ignoreAllowDenyList", &T::_ignoreAllowDenyList);
    }

    // OnPointerClick flips the toggle before it raises OnInteractSucceeded, and OnSubmit flips it after that.
    void OnPointerClick(const Engine::PointerEvent& event) override;
    void OnSubmit(const Engine::PointerEvent& event) override;

  private:
    bool Admits(const Engine::PointerEvent& event, bool isClick);

    GameSoundManager* _soundManager = nullptr;
    InputGate* _gate = nullptr;
    bool _ignoreAllowDenyList = false;
};

}  // namespace Tallow
