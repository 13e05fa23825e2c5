#include "client/ui/widgets/TallowToggle.h"

#include "client/content/audio/GameSoundManager.h"
#include "client/ui/interaction/InputGate.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

AUTHORED(TallowToggle);
INJECT_FIELDS(TallowToggle, GameComponentOver, _soundManager, _gate)

bool TallowToggle::Admits(const Engine::PointerEvent& event, bool isClick) {
    if (_gate) _gate->CheckIsOnDenyList(Object());
    OnInteractAttempted(&event);
    if (_gate && isClick) _gate->ReportTargetInteract(Object());
    if (!IsActive() || (_gate && !_gate->CanInteract(Object(), _ignoreAllowDenyList))) return false;
    if (SoundOnPress.PlaySound && _soundManager)
        _soundManager->PlayTallowAudioEvent((IsInteractable() ? SoundOnPress : SoundOnDeactivatedPress).Id);
    return IsInteractable();
}

void TallowToggle::OnPointerClick(const Engine::PointerEvent& event) {
    if (_gate && !_gate->TakesTap(Object(), event)) return;
    if (!Admits(event, true)) return;
    Toggle::OnPointerClick(event);
    FlippedByPlayer();
    OnInteractSucceeded(&event);
}

void TallowToggle::OnSubmit(const Engine::PointerEvent& event) {
    if ((_gate && !_gate->TakesKey(Object())) || !Admits(event, false)) return;
    OnInteractSucceeded(&event);
    Toggle::OnSubmit(event);
    FlippedByPlayer();
}

namespace {

// Returns whether a press counts. Switches the toggle on again if the player may not switch it off.
bool KeepsPress(TallowToggle& toggle, bool canDeselect) {
    if (toggle.IsOn() || canDeselect) return true;
    toggle.SetIsOn(true);
    return false;
}

}  // namespace

// Sends its action with the toggle's new state.
class ToggleAction final : public Larkhill::GameComponent, public IActionSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_actionName", &T::_actionName)("_tallowToggle", &T::_tallowToggle)("_canDeselect",
                                                                              &T::_canDeselect);
    }

    void OnCreated() override {
        if (!_tallowToggle) _tallowToggle = Object().Get<TallowToggle>();
        if (_tallowToggle) Subscribe<&ToggleAction::OnPressed>(_tallowToggle->FlippedByPlayer, this);
    }
    std::vector<std::string_view> RequestedActions() const override { return {_actionName}; }

  private:
    void OnPressed() {
        if (KeepsPress(*_tallowToggle, _canDeselect)) SendAction(_actionName, {_tallowToggle->IsOn()});
    }

    std::string _actionName;
    Engine::Ref<TallowToggle> _tallowToggle;
    bool _canDeselect = false;
};
AUTHORED(ToggleAction);

// Sends its action to a model, with the toggle's new state.
class DataActionToggle final : public DataActionSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        DataActionSource::Fields(f);
        f("_toggle", &T::_toggle)("_canDeselect", &T::_canDeselect);
    }

    void SetToggle(TallowToggle* toggle) {
        if (_toggle) Unsubscribe<&DataActionToggle::OnPressed>(_toggle->FlippedByPlayer, this);
        _toggle = toggle;
        if (_toggle) Subscribe<&DataActionToggle::OnPressed>(_toggle->FlippedByPlayer, this);
    }
    void OnCreated() override { SetToggle(_toggle ? _toggle.Get() : Object().Get<TallowToggle>()); }

  private:
    void OnPressed() {
        if (KeepsPress(*_toggle, _canDeselect)) FireAction();
    }
    std::vector<ActionParam> GetActionParams() const override { return {_toggle && _toggle->IsOn()}; }

    Engine::Ref<TallowToggle> _toggle;
    bool _canDeselect = false;
};
AUTHORED(DataActionToggle);

class ToggleBinder : public UIBinderBase<BoolModel> {
    void Refresh() override {
        if (auto* toggle = Object().Get<Engine::Toggle>()) toggle->SetIsOn(DataContext()->AsBool());
    }
};
AUTHORED(ToggleBinder);

class TwoWayToggleBinder final : public ToggleBinder {
  public:
    void OnCreated() override {
        if (auto* toggle = Object().Get<Engine::Toggle>())
            toggle->ValueChanged.Listen(*this, [this](bool isOn) {
                if (IsBound()) DataContext()->SetValue(isOn);
            });
    }
};
AUTHORED(TwoWayToggleBinder);

// Switches on only the toggle whose index is the model's number, or the first one if the number is negative.
// If there is no such toggle, all are off.
class TallowToggleGroupBinder final : public UIBinderBase<IntModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_toggles", &T::_toggles);
    }

  private:
    void Refresh() override {
        const int chosen = std::max(DataContext()->AsInt(), 0);
        for (int index = 0; index < std::ssize(_toggles); ++index)
            if (_toggles[index]) _toggles[index]->SetIsOn(index == chosen);
    }

    std::vector<Engine::Ref<TallowToggle>> _toggles;
};
AUTHORED(TallowToggleGroupBinder);

}  // namespace Tallow
