// Buttons that open a popup, or change the state of the game.

#include "client/content/localization/ILocalizationManager.h"
#include "client/ui/binders/LabelBinder.h"
#include "client/ui/buttons/TallowButton.h"
#include "client/ui/popups/IUIPopupService.h"
#include "client/ui/screens/IGameStateTransitions.h"
#include "client/ui/widgets/ActionSources.h"
#include "engine/core/SceneObject.h"
#include "engine/fields/NamedClass.h"
#include "engine/pointer/Pointers.h"

namespace Tallow {

// Supplies the values for "{0}", "{1}" and so on to the question of the ConfirmButtonBehavior on the same
// object.
class ConfirmedValues final : public UIBinderBase<PrimitiveModel> {};
AUTHORED(ConfirmedValues);

// Asks the player for confirmation before the TallowBaseButton on its object acts. Use it for buttons that
// cost something. While this component is disabled, the button acts without a question.
class ConfirmButtonBehavior final : public Larkhill::GameComponent {
    INJECTABLE(GameComponent, _popupService, _localization);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_title", &T::_title)("_body", &T::_body)("_isLoss", &T::_isLoss);
        f("_yesButtonText", &T::_yesButtonText)("_noButtonText", &T::_noButtonText);
    }

    void OnCreated() override {
        auto* button = Object().Get<TallowBaseButton>();
        if (!button) return;
        button->OnValidateButtonClick.push_back([self = Engine::Ref(this)](Larkhill::Action<> proceed) {
            const bool asks = self && self->Enabled();
            if (asks) self->Ask(std::move(proceed));
            return asks;
        });
    }

    // Closes the question when the button disappears, for example because a link has closed its screen.
    void OnDisabled() override {
        if (_question != IUIPopupService::INVALID_ID)
            _popupService->DeactivatePopup(UILayerType::GlobalPopupLayer, _question);
    }

  private:
    void Ask(Larkhill::Action<> proceed) {
        if (!_popupService) return;
        // Takes the keyboard focus from this button. Otherwise, the enter key would answer the question and
        // then press this button again.
        Engine::Pointers::Select(nullptr);
        GenericMessageBoxParameters question{.Title = _title, .Message = _body};
        if (const auto* values = Object().Get<ConfirmedValues>()) {
            question.Message = _localization->Translate(
                _body, LabelBinderUtils::CreateStringParamsFromBindables(*values, _localization));
            question.ShouldLocalizeMessage = false;
        }
        _question = _popupService->ActivateGenericMessageBox(question, {{.ButtonText = _yesButtonText,
                                                                         .ButtonCallback = std::move(proceed),
                                                                         .IsLoss = _isLoss,
                                                                         .IsPaid = true},
                                                                        {_noButtonText, {}, true}});
    }

    IUIPopupService* _popupService = nullptr;
    const ILocalizationManager* _localization = nullptr;
    std::string _title, _body, _yesButtonText, _noButtonText;
    bool _isLoss = false;  // see GenericMessageBoxOption
    int32_t _question = IUIPopupService::INVALID_ID;
};
AUTHORED(ConfirmButtonBehavior);

// Sends its action when its button is clicked. Unlike an ActionButton, it waits for the player's confirmation
// if the object has a ConfirmButtonBehavior.
class ConfirmedAction final : public TallowBaseButton {
  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_actionName", &T::_actionName);
    }

  private:
    void DoButtonAction() override { SendAction(_actionName); }

    std::string _actionName;
};
AUTHORED(ConfirmedAction);

// Opens a popup when the button on its object is clicked. The popup's default action closes it.
class SimplePopupButton final : public Larkhill::GameComponent {
    INJECTABLE(GameComponent, _popupService);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("_prefab", &T::_prefab);
    }

    void OnCreated() override {
        if (auto* button = Object().Get<Engine::Button>()) button->Clicked.Listen(*this, [this] { Open(); });
    }

  private:
    // Opens the popup. The popup's default action closes it, and must work even after this button has been
    // destroyed, so it doesn't refer to the button.
    void Open() {
        if (_prefab.empty()) return;
        auto instance = std::make_shared<int32_t>();
        auto details = std::make_shared<PopupInitializationDetails>();
        details->DefaultAction = [instance, popups = _popupService] {
            popups->DeactivatePopup(UILayerType::LocalPopupLayer, *instance);
        };
        *instance = _popupService->ActivatePopup(_prefab, UILayerType::LocalPopupLayer, details);
    }

    IUIPopupService* _popupService = nullptr;
    std::string _prefab;
};
AUTHORED(SimplePopupButton);

// Moves the whole game to another state, such as a battle, when its button is clicked.
class GameFlowButton final : public Larkhill::GameComponent {
    INJECTABLE(GameComponent, _gameStateController);

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        f("button", &T::_button)("transitionTarget", &T::_transitionTarget);
    }

    void OnCreated() override {
        if (_button)
            _button->Clicked.Listen(*this, [this] { _gameStateController->TransitionTo(_transitionTarget); });
    }

  private:
    Larkhill::Provider<IGameStateTransitions> _gameStateController;
    Engine::Ref<Engine::Button> _button;
    TallowGameStateId _transitionTarget = TallowGameStateId::Unknown;
};
AUTHORED(GameFlowButton);

}  // namespace Tallow
