#include "client/ui/buttons/TallowButton.h"
#include "client/ui/overlays/FullScreenOverlayController.h"
#include "client/ui/widgets/Interactivity.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// While the model is true, the button looks busy and can't be pressed. The InputBlockerController blocks the
// rest of the screen, too, unless _allowInputWhileWaiting is true.
class WaitForNetworkBinder final : public UIBinderBase<PrimitiveModel>, public IIteractivitySettingBinder {
    INJECTABLE(SmartBinderBase, _inputBlockerController);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_button", &T::_button)("_buttonContents", &T::_buttonContents)("_waitingContents",
                                                                          &T::_waitingContents);
        f("_allowInputWhileWaiting", &T::_allowInputWhileWaiting);
    }

    bool WantsTargetInteractive() const override { return !_isWaiting; }

    void OnStart() override {
        if (_button) _conflictingBinder = _button->Object().Get<InteractivityBinder>();
        if (_conflictingBinder) _conflictingBinder->RegisterConflictingBinder(this);
        UIBinderBase::OnStart();
    }

    void OnDisabled() override {
        UIBinderBase::OnDisabled();
        if (_isWaiting) SetWaiting(false);
    }

  private:
    void Refresh() override { SetWaiting(DataContext()->AsBool()); }

    void SetWaiting(bool isWaiting) {
        _isWaiting = isWaiting;
        if (_button)
            InteractivitySettingBinderUtils::SetInteractivity(_button.Get(), this, _conflictingBinder.Get());
        if (_buttonContents) _buttonContents->SetActive(!isWaiting);
        if (_waitingContents) _waitingContents->SetActive(isWaiting);
        const bool blocks = isWaiting && !_allowInputWhileWaiting;
        _inputHold = blocks ? _inputBlockerController->Hold("WaitForNetworkBinder") : UIHold();
    }

    InputBlockerController* _inputBlockerController = nullptr;

    Engine::Ref<TallowButton> _button;
    Engine::Ref<Engine::SceneObject> _buttonContents, _waitingContents;
    bool _allowInputWhileWaiting = false;

    Engine::Ref<InteractivityBinder> _conflictingBinder;
    bool _isWaiting = false;
    UIHold _inputHold;
};
AUTHORED(WaitForNetworkBinder);

}  // namespace Tallow
