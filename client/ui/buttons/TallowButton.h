#pragma once

#include <functional>

#include "client/content/audio/TallowAudioEvent.h"
#include "client/foundation/events/Action.h"
#include "client/foundation/injection/GameComponent.h"
#include "client/ui/interaction/ITallowSelectable.h"
#include "engine/controls/Button.h"

namespace Engine {
class ClipPlayer;
}

namespace Tallow {

class GameSoundManager;
class InputBlockerController;
class InputGate;

// Every button of the game. Clicked is raised only for a press that the tutorial and the navigation let
// through.
class TallowButton : public Larkhill::GameComponentOver<Engine::Button>,
                     public Engine::IDragWatcher,
                     public ITallowSelectable {
    INJECTABLE();

  public:
    TallowAudioEvent SoundOnPress;             // without it, the next is silent too
    TallowAudioEvent SoundOnDeactivatedPress;  // while it is not interactable
    std::vector<TallowAudioEvent> OptionalAudioEventsOnPress;
    Engine::EventList<> PointerDown,
        PointerUp;  // it comes to be, or ceases to be, pressed with the pointer inside

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        Button::Fields(f);
        f("SoundOnPress", &T::SoundOnPress)("SoundOnDeactivatedPress", &T::SoundOnDeactivatedPress);
        f("OptionalAudioEventsOnPress", &T::OptionalAudioEventsOnPress);
        f("_ignoreAllowDenyList", &T::_ignoreAllowDenyList)("_ignorePanelTransitions",
                                                            &T::_ignorePanelTransitions);
        f("_onPointerDown", &T::PointerDown)("_onPointerUp", &T::PointerUp);
        f("_delayActionAfterAnimation", &T::_delayActionAfterAnimation);
        f("_onUpAnimationComponent", &T::_onUpAnimationComponent);
    }

    bool CanInteract() const;

    void OnPointerClick(const Engine::PointerEvent& event) override;
    void OnSubmit(const Engine::PointerEvent& event) override;
    void OnBeginDrag(const Engine::PointerEvent&) override;
    void OnEndDrag(const Engine::PointerEvent&) override { _isDragging = false; }
    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnPointerUp(const Engine::PointerEvent& event) override;
    void OnPointerEnter(const Engine::PointerEvent& event) override;
    void OnPointerExit(const Engine::PointerEvent& event) override;

  private:
    void ExecuteInteraction(const Engine::PointerEvent& event);
    Engine::Routine ExecuteAfterAnimation(Engine::PointerEvent event);
    void PlayPressSound();
    void TrackPress(bool& flag, bool value);

    GameSoundManager* _soundManager = nullptr;
    InputGate* _inputGate = nullptr;
    InputBlockerController* _inputBlockerController = nullptr;

    bool _ignoreAllowDenyList = false;
    bool _ignorePanelTransitions = false;
    bool _delayActionAfterAnimation = false;
    Engine::Ref<Engine::ClipPlayer> _onUpAnimationComponent;
    bool _isDragging = false, _isDown = false, _isInside = false;
};

// Does something when the button on its object is clicked, unless somebody steps in, as a confirmation does.
class TallowBaseButton : public Larkhill::GameComponent {
  public:
    // True takes the click over: it then acts when `proceed` is called, if ever.
    using InterceptButtonActionDelegate = std::function<bool(Larkhill::Action<> proceed)>;
    std::vector<InterceptButtonActionDelegate> OnValidateButtonClick;

    void OnCreated() override;

  protected:
    virtual void DoButtonAction() = 0;

  private:
    void OnClick();
};

}  // namespace Tallow
