// Behaviours that run when a state of the navigation is entered or left.

#include "client/gameflow/landing/GameLandingModel.h"
#include "client/ui/core/ActionDispatchers.h"
#include "client/ui/popups/IUIPopupService.h"
#include "client/ui/stately/INavigationService.h"
#include "client/ui/stately/StatelyState.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// When a navigation state is entered, chooses the view that the hub opens next time.
class ChangeGameLandingViewOnStateEnter final : public StatelyBehaviour {
    INJECTABLE(StatelyBehaviour, _gameLandingModel);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("view", &T::_view);
    }

    void OnStateEnter() override { _gameLandingModel->CurrentView = _view; }

  private:
    GameLandingModel* _gameLandingModel = nullptr;
    GameLandingViewType _view = GameLandingViewType::HomeScreen;
};
AUTHORED(ChangeGameLandingViewOnStateEnter);

// Triggers a UI action at a moment that the derived class chooses.
class StateAction : public StatelyBehaviour {
    INJECTABLE(StatelyBehaviour, _actionRegistry);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_actionName", &T::_actionName);
    }

  protected:
    void Trigger() {
        if (_actionRegistry && !_actionName.empty())
            ActionDispatcher(*_actionRegistry, _actionName).TriggerAction();
    }

  private:
    IUIActionRegistry* _actionRegistry = nullptr;
    std::string _actionName;
};

class ActionOnStateEnter final : public StateAction {
    void OnStateEnter() override { Trigger(); }
};
AUTHORED(ActionOnStateEnter);

class ActionOnStateExit final : public StateAction {
    void OnStateLeave() override { Trigger(); }
};
AUTHORED(ActionOnStateExit);

// When a navigation state is entered, opens the popup `_dialogPrefab`. The popup's default action closes the
// popup and triggers the transition `_closeTransitionName`.
class OnStateEnterPopup final : public StatelyBehaviour {
    INJECTABLE(StatelyBehaviour, _popupService, _navigationService);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_dialogPrefab", &T::_dialogPrefab)("_closeTransitionName", &T::_closeTransitionName);
    }

    void OnStateEnter() override {
        auto details = std::make_shared<PopupInitializationDetails>();
        details->DefaultAction = {this, &OnStateEnterPopup::Close};
        _popupInstanceId =
            _popupService->ActivatePopup(_dialogPrefab, UILayerType::GlobalPopupLayer, details);
    }

  private:
    void Close() {
        _popupService->DeactivatePopup(UILayerType::GlobalPopupLayer, std::exchange(_popupInstanceId, -1));
        _navigationService->HandleNavigationRequest(_closeTransitionName);
    }

    IUIPopupService* _popupService = nullptr;
    INavigationService* _navigationService = nullptr;
    std::string _dialogPrefab, _closeTransitionName;
    int32_t _popupInstanceId = -1;
};
AUTHORED(OnStateEnterPopup);

}  // namespace Tallow
