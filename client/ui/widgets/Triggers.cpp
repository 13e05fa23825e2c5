// Small components that send an action, navigate or raise an event when something happens to their object.

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/injection/Injector.h"
#include "client/ui/buttons/TallowButton.h"
#include "client/ui/stately/INavigationService.h"
#include "client/ui/widgets/ActionSources.h"
#include "client/ui/widgets/AutoFire.h"
#include "client/ui/widgets/NavigationButton.h"
#include "engine/core/DeviceClock.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

class AutoFireActionButton final : public AutoFire<ActionButton> {};
AUTHORED(AutoFireActionButton);

// Broadcasts the game event `_eventName` at each click. This works only if some code has already subscribed
// to the event or broadcast it, see GetGameEventByName.
class GameEventButton : public TallowBaseButton {
    INJECTABLE(TallowBaseButton, _gameEvents);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_eventName", &T::_eventName);
    }

  protected:
    void DoButtonAction() override {
        if (const GameEvent<>* event = _gameEvents->GetGameEventByName(_eventName))
            _gameEvents->Broadcast(*event);
    }

  private:
    GameEventManager* _gameEvents = nullptr;
    std::string _eventName;
};
AUTHORED(GameEventButton);

class AutoFireGameEventButton final : public AutoFire<GameEventButton> {};
AUTHORED(AutoFireGameEventButton);

// Sends its action together with the name of a navigation action, which the listener has to request when its
// work is done.
class ActionThenNavigateAfterActionCompleteButton final : public Larkhill::GameComponent,
                                                          public IActionSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_button", &T::_button)("_actionName", &T::_actionName);
        f("_navigationActionAfterComplete", &T::_navigationActionAfterComplete);
    }

    void OnCreated() override {
        if (_button)
            _button->Clicked.Listen(*this,
                                    [this] { SendAction(_actionName, {_navigationActionAfterComplete}); });
    }
    std::vector<std::string_view> RequestedActions() const override { return {_actionName}; }

  private:
    Engine::Ref<Engine::Button> _button;
    std::string _actionName, _navigationActionAfterComplete;
};
AUTHORED(ActionThenNavigateAfterActionCompleteButton);

AUTHORED(NavigationButton);

void NavigationButton::OnCreated() {
    if (auto* selectable = Object().Get<ITallowSelectable>())
        Subscribe<&NavigationButton::DoButtonAction>(selectable->OnInteractSucceeded, this);
}

void NavigationButton::DoButtonAction() {
    auto* navigation = _navigationAction.empty() ? nullptr : Larkhill::FindService<INavigationService>();
    if (navigation) navigation->HandleNavigationRequest(_navigationAction);
}

// The base of components whose only field is the name of an action.
class NamedAction : public Larkhill::GameComponent, public IActionSource {
  public:
    std::vector<std::string_view> RequestedActions() const override { return {_actionName}; }
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_actionName", &T::_actionName);
    }

  protected:
    std::string _actionName;
};

class EnableAction final : public NamedAction {
  public:
    void OnEnabled() override { SendAction(_actionName); }
};
AUTHORED(EnableAction);

class DisableAction final : public NamedAction {
  public:
    void OnDisabled() override { SendAction(_actionName); }
};
AUTHORED(DisableAction);

// Whenever it is enabled, waits for `_seconds` of game time and then sends its action.
class TimerAction final : public ActionSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ActionSource::Fields(f);
        f("_seconds", &T::_seconds);
    }

    void OnEnabled() override { StartRoutine(FireLater()); }

  private:
    Engine::Routine FireLater() {
        co_await Engine::Seconds(_seconds);
        FireAction();
    }

    float _seconds = 0;
};
AUTHORED(TimerAction);

// Sends its action every `_deltaTimeInMiliSeconds`. The time for which the device sleeps counts, too.
class LoopTimedActionDispatcher final : public ActionSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        ActionSource::Fields(f);
        f("_deltaTimeInMiliSeconds", &T::_deltaTimeInMiliSeconds);
    }

    void OnStart() override { _previousTime = Engine::DeviceClock::SecondsSinceStartup(); }
    void OnFrame(float) override {
        const double now = Engine::DeviceClock::SecondsSinceStartup();
        if ((now - _previousTime) * 1000 < _deltaTimeInMiliSeconds) return;
        _previousTime = now;
        if (!_actionName.empty()) FireAction();
    }

  private:
    float _deltaTimeInMiliSeconds = 0;
    double _previousTime = 0;
};
AUTHORED(LoopTimedActionDispatcher);

class TriggerEventOnEnable final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_onEnableEvent", &T::_onEnableEvent)("_onDisableEvent", &T::_onDisableEvent);
    }

    void OnEnabled() override { _onEnableEvent.Raise(); }
    void OnDisabled() override { _onDisableEvent.Raise(); }

  private:
    Engine::EventList<> _onEnableEvent, _onDisableEvent;
};
AUTHORED(TriggerEventOnEnable);

class SceneNodeEnableOnStart final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_target", &T::_target);
    }

    void OnStart() override {
        if (_target) _target->SetActive(true);
    }

  private:
    Engine::Ref<Engine::SceneObject> _target;
};
AUTHORED(SceneNodeEnableOnStart);

// Opens and closes a drawer. The events of buttons call its methods.
class NavDrawerViewController final : public Engine::Component {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_drawer", &T::_drawer)("AnimateDrawer", &T::AnimateDrawer)("SetDrawerState", &T::SetDrawerState);
    }

    void OnStart() override { SetOpen(false); }
    void AnimateDrawer() { SetOpen(!_drawerIsOpen); }
    // Call it after something else has opened or closed the drawer. It only stores the new state.
    void SetDrawerState() { _drawerIsOpen = !_drawerIsOpen; }

  private:
    void SetOpen(bool isOpen) {
        if (!_drawer) return;
        _drawerIsOpen = isOpen;
        _drawer->SetActive(isOpen);
    }

    Engine::Ref<Engine::SceneObject> _drawer;
    bool _drawerIsOpen = false;
};
AUTHORED(NavDrawerViewController);

}  // namespace Tallow
