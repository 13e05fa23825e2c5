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

// The game's button. By default, Clicked is raised only if the tutorial allows the press, and no navigation
// is going on.
class TallowButton : public Larkhill::GameComponentOver<Engine::Button>,
                     public Engine::IDragWatcher,
                     public ITallowSelectable {
    INJECTABLE();

  public:
    // The sounds of a press: SoundOnPress while the button can be used, and otherwise
    // SoundOnDeactivatedPress. If SoundOnPress.PlaySound is false, neither is played.
    TallowAudioEvent SoundOnPress;
    TallowAudioEvent SoundOnDeactivatedPress;
    std::vector<TallowAudioEvent> OptionalAudioEventsOnPress;
    // PointerDown is raised when a press begins, PointerUp when it ends. A press also ends when the pointer
    // leaves the button, and begins again when the pointer comes back.
    Engine::EventList<> PointerDown, PointerUp;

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

// Acts when the button on its object is clicked. An interceptor, such as a confirmation, can take over the
// click.
class TallowBaseButton : public Larkhill::GameComponent {
  public:
    // Returns true to take over the click. The button then acts only when `proceed` is called.
    using InterceptButtonActionDelegate = std::function<bool(Larkhill::Action<> proceed)>;
    std::vector<InterceptButtonActionDelegate> OnValidateButtonClick;

    void OnCreated() override;

  protected:
    virtual void OnClick();
    virtual void DoButtonAction() = 0;
};

}  // namespace Tallow
