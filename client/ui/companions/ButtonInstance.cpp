#include "client/content/localization/LocText.h"
#include "client/ui/binders/LabelBinder.h"
#include "client/ui/buttons/TallowButton.h"
#include "client/ui/companions/AutomationIdentifier.h"
#include "client/ui/containers/RelativeBindingContainer.h"
#include "client/ui/core/ActionDispatchers.h"
#include "client/ui/instances/BoundObjectInstance.h"
#include "client/ui/stately/INavigationService.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/fields/NamedClass.h"
#include "engine/text/Label.h"

namespace Tallow {

struct DataActionConfig {
    Engine::Ref<Engine::Component> Binder;  // a binder or a binding container
    std::string ActionName;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("Binder", &T::Binder)("ActionName", &T::ActionName);
    }
};

// Loads a template that contains a button, sets the button's label and sounds, and handles its presses.
class ButtonInstance final : public SoftBoundObjectInstance {
    INJECTABLE(SoftBoundObjectInstance, _dataProvidingService, _navigationService);

  public:
    Engine::EventList<> OnClick;  // raised before the actions are sent

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        SoftBoundObjectInstance::Fields(f);
        f("_labelOverride", &T::_labelOverride)("_localized", &T::_localized)("_automationIdOveride",
                                                                              &T::_automationIdOveride);
        f("_overrideOnPressAudio", &T::_overrideOnPressAudio)("_overrideOnDisabledPressAudio",
                                                              &T::_overrideOnDisabledPressAudio);
        f("_onClick", &T::OnClick)("_actions", &T::_actions)("_dataAction", &T::_dataAction);
        f("_navigationAction", &T::_navigationAction);
    }

    void OnCreated() override {
        Subscribe<&ButtonInstance::RefreshFrom>(PrefabInstantiated, this);
        SoftBoundObjectInstance::OnCreated();
    }

  private:
    // Stops listening to the old button, because the asset cache may use it elsewhere next.
    void UnloadPrefab() override {
        if (TallowButton* button = std::exchange(_tallowButton, nullptr))
            Unsubscribe<&ButtonInstance::OnPressed>(button->OnInteractSucceeded, this);
        SoftBoundObjectInstance::UnloadPrefab();
    }

    void RefreshFrom(Engine::SceneObject& instance) {
        _tallowButton = instance.GetBelow<TallowButton>(Engine::Include::Inactive);
        if (_tallowButton) {
            Subscribe<&ButtonInstance::OnPressed>(_tallowButton->OnInteractSucceeded, this);
            if (_overrideOnPressAudio.PlaySound) _tallowButton->SoundOnPress = _overrideOnPressAudio;
            if (_overrideOnDisabledPressAudio.PlaySound)
                _tallowButton->SoundOnDeactivatedPress = _overrideOnDisabledPressAudio;
        }
        if (!_labelOverride.empty()) OverrideLabel(instance);
        auto* identifier = instance.GetBelow<AutomationIdentifier>(Engine::Include::Inactive);
        if (identifier && !_automationIdOveride.empty()) identifier->AutomationId = _automationIdOveride;
    }

    void OverrideLabel(const Engine::SceneObject& instance) const {
        auto* binder = instance.GetBelow<LabelBinder>(Engine::Include::Inactive);
        auto* locText = instance.GetBelow<LocText>(Engine::Include::Inactive);
        if (binder && binder->Enabled()) {
            binder->IsBindingAParameter = true;
            return binder->SetStringId(_labelOverride);
        }
        if (locText) {
            locText->SetEnabled(_localized);
            locText->Override(_localized ? _labelOverride : "");
            if (_localized) return;
        }
        if (auto* label = instance.GetBelow<Engine::Label>(Engine::Include::Inactive))
            label->SetText(_labelOverride);
    }

    void OnPressed() {
        OnClick.Raise();
        for (ActionButton* actionButton : Object().GetAll<ActionButton>())
            actionButton->FireAction();
        for (const std::string& action : _actions)
            SendAction(action);
        const UIDataKeyRoot* key = RelativeBindingUtils::DataKeyOf(_dataAction.Binder);
        if (key && !_dataAction.ActionName.empty())
            DataActionDispatcher(*_dataProvidingService, _dataAction.ActionName, *key).TriggerAction();
        if (!_navigationAction.empty()) _navigationService->HandleNavigationRequest(_navigationAction);
    }

    IUIDataProvidingService* _dataProvidingService = nullptr;
    INavigationService* _navigationService = nullptr;

    std::string _labelOverride, _automationIdOveride, _navigationAction;
    bool _localized = true;
    TallowAudioEvent _overrideOnPressAudio, _overrideOnDisabledPressAudio;
    std::vector<std::string> _actions;
    DataActionConfig _dataAction;
    Engine::Ref<TallowButton> _tallowButton;
};
AUTHORED(ButtonInstance);

}  // namespace Tallow
