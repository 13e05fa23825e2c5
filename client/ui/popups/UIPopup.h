#pragma once

#include <stdexcept>
#include <vector>

#include "client/ui/buttons/TallowButton.h"
#include "client/ui/core/ModelBase.h"
#include "client/ui/popups/PopupBase.h"
#include "engine/core/TypeName.h"

namespace Tallow {

class GameEventManager;

// The base of the game's popups. A click on _defaultButton runs DefaultAction, and a click on _closeButton
// runs CloseAction. Closing the popup is up to the derived class. The back key presses the last button of
// `_answers` that is shown.
class UIPopup : public PopupBase {
  public:
    static constexpr float DefaultAnimationDuration = 0.2f;

    ScrimTypeId ScrimType = ScrimTypeId::None;

    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        PopupBase::Fields(f);
        f("ScrimType", &T::ScrimType)("_defaultButton", &T::_defaultButton)("_closeButton", &T::_closeButton);
    }

    void OnDisabled() override { _scrim.Release(); }
    bool HandleLayerEvent(int32_t eventId, ActionParams eventParameters) override;

  protected:
    void OnFirstInitialize() override;
    virtual void OnCloseButton() { CloseAction(); }

    void PreAnimateIn() override;
    void PreAnimateOut() override;

    Engine::Ref<TallowButton> _defaultButton, _closeButton;

  private:
    UIHold _scrim;
};

// Returns the details as the class that the popup needs. Throws if they are of another class.
template <class T>
const T& TryConvertInitObject(const PopupInitializationDetails& details) {
    if (auto* converted = dynamic_cast<const T*>(&details)) return *converted;
    throw std::invalid_argument(
        "Popup incorrectly initialized with an object of type: " + Engine::TypeName(typeid(details)) +
        " when type: " + Engine::TypeName(typeid(T)) + " was required");
}

class UIPopUpModel : public ModelBase {
  public:
    using ModelBase::ModelBase;
};

class PopUpDisplayedArgs {
  public:
    ModelRef<Tallow::UIPopUpModel> UIPopUpModel;
};

// A popup that creates a model from its details, and broadcasts the event OnPopUpDisplayed with this model.
class UIDataProvidedPopup : public PopupBase {
    INJECTABLE();

  public:
    template <class T>
    static void Fields(Engine::FieldList<T>& f) {
        PopupBase::Fields(f);
        f("_tapToContinueBtn", &T::_tapToContinueBtn);
    }

    bool Initialize(const PopupInitializationDetails& details) override;

  protected:
    virtual ModelRef<UIPopUpModel> GenerateModel(const PopupInitializationDetails& details) = 0;

    Engine::Ref<TallowButton> _tapToContinueBtn;

  private:
    GameEventManager* _gameEventManager = nullptr;
};

struct BasicFlagPopupInitData : PopupInitializationDetails {
    Larkhill::Action<> ClosePopupAction;
};

class BasicFlagPopupModel final : public UIPopUpModel {
  public:
    BasicFlagPopupModel() : UIPopUpModel("LevelUp") {}
};

// Announces a success, such as a new level. A tap calls ClosePopupAction, which must close the popup.
class BasicFlagPopup final : public UIDataProvidedPopup {
  public:
    bool Initialize(const PopupInitializationDetails& details) override;

  private:
    void OnFirstInitialize() override;
    ModelRef<UIPopUpModel> GenerateModel(const PopupInitializationDetails&) override;

    Larkhill::Action<> _closePopupAction;
};

}  // namespace Tallow
