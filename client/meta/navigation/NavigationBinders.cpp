// Components that navigate by themselves, or show where the player is.

#include "client/foundation/injection/Injector.h"
#include "client/foundation/lifecycle/TallowGameStateId.h"
#include "client/namedvalues/INamedValueService.h"
#include "client/persistence/records/PlayerDataManager.h"
#include "client/ui/binding/SmartBinder.h"
#include "client/ui/interaction/ITutorialScriptManager.h"
#include "client/ui/models/EnumModel.h"
#include "client/ui/screens/TallowNavigationManager.h"
#include "client/ui/widgets/NavigationEvaluator.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Requests a transition whenever an event that is authored in the assets calls NavigateTo.
class NavigationTrigger final : public Engine::Component, public ITransitionSource {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_navigationAction", &T::_navigationAction)("NavigateTo", &T::NavigateTo);
    }

    void NavigateTo() { TallowNavigationManager::HandleNavigation(_navigationAction); }
    std::string_view RequestedTransition() const override { return _navigationAction; }

  private:
    std::string _navigationAction;
};
AUTHORED(NavigationTrigger);

// Whenever the model changes, requests the transition of the first condition that the model meets.
class AdvancedNavigationBinder final : public UIBinderBase<PrimitiveModel> {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_navigationActions", &T::_navigationActions)("_elseNavigationAction", &T::_elseNavigationAction);
        f("EvaluateNavigation", &T::EvaluateNavigation);
    }

    void OnCreated() override { EvaluateNavigation(); }
    void EvaluateNavigation() {
        NavigationEvaluator::EvaluateNavigation(*_dataProvidingService, DataKey, _navigationActions,
                                                _elseNavigationAction);
    }

  private:
    void Refresh() override { EvaluateNavigation(); }

    std::vector<ConditionalNavigationAction> _navigationActions;
    std::string _elseNavigationAction;
};
AUTHORED(AdvancedNavigationBinder);

// A button in the bar of the older hub. It is highlighted while its menu is open. The buttons of the arena,
// the store and the clubs are locked until the tutorial has set their flags. Only tests use this binder.
class BottomNavigationButtonBinder final : public UIBinderBase<EnumModel<TallowGameStateId>> {
    INJECTABLE(SmartBinderBase, _playerDataManager);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        UIBinderBase::Fields(f);
        f("_state", &T::_state)("_container", &T::_bar)("_lockedIfFlagNotSet", &T::_lockedIfFlagNotSet);
        f("_activeBackground", &T::_activeBackground)("_inactiveBackground", &T::_inactiveBackground);
        f("_lockIcon", &T::_lockIcon)("_notificationBadge", &T::_notificationBadge);
    }

    void OnFrame(float) override {
        const bool isLocked = IsLocked();
        if (_lockIcon) _lockIcon->SetActive(isLocked);
        if (_notificationBadge) _notificationBadge->SetActive(!isLocked);
    }

  private:
    void Refresh() override {
        const bool isActive = DataContext() && DataContext()->Get() == _state;
        if (isActive) _bar->MoveToLast();
        _activeBackground->SetActive(isActive);
        _inactiveBackground->SetActive(!isActive);
    }

    bool IsLocked() const {
        using enum TallowGameStateId;
        if (_state != MenuArena && _state != MenuStore && _state != MenuSocial) return false;
        const auto* tutorial = Larkhill::FindService<ITutorialScriptManager>();
        return tutorial && tutorial->TutorialsEnabled() && !_lockedIfFlagNotSet.empty() &&
               !_playerDataManager->GetTutorialFlag(_lockedIfFlagNotSet);
    }

    const IPlayerDataManager* _playerDataManager = nullptr;

    TallowGameStateId _state = TallowGameStateId::Unknown;
    std::string _lockedIfFlagNotSet;
    Engine::Ref<Engine::SceneObject> _bar, _activeBackground, _inactiveBackground, _lockIcon,
        _notificationBadge;
};
AUTHORED(BottomNavigationButtonBinder);

}  // namespace Tallow
